import { readFile } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import type { PageAddress } from './desktop';

const CONTENT_TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.gif': 'image/gif',
  '.html': 'text/html; charset=utf-8',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.map': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
};

export const EMPTY_PAGE =
  '<!doctype html><html lang="en"><head><title>Morvane Console</title></head><body></body></html>';

interface PageFile {
  content: Buffer | string;
  type: string;
  /** A page itself, and not what it loads. */
  isPage: boolean;
}

/** A built file by the path in its address; nothing for what does not lie in the folder. */
export async function readPageFile(folder: string, path: string): Promise<PageFile | undefined> {
  const name = normalize(decodeURIComponent(path));
  if (name.startsWith('..')) return undefined;
  const extension = extname(name);
  const content =
    name === 'blank.html' ? EMPTY_PAGE : await readFile(join(folder, name)).catch(() => undefined);
  if (content === undefined) return undefined;
  return {
    content,
    type: CONTENT_TYPES[extension] ?? 'application/octet-stream',
    isPage: extension === '.html',
  };
}

/** `base` is the address of the folder, with a slash at its end. */
export function formatPageAddress(base: string, { page, query }: PageAddress): string {
  const values = new URLSearchParams(query).toString();
  return `${base}${page}.html${values && `?${values}`}`;
}

/** Nothing for an address that is not one of our pages. */
export function parsePageAddress(base: string, address: string): PageAddress | undefined {
  if (!address.startsWith(base)) return undefined;
  const [, page, query] =
    /^(picker|console|portal|blank)\.html(?:\?([^#]*))?(?:#|$)/.exec(address.slice(base.length)) ??
    [];
  if (!page) return undefined;
  return {
    page: page as PageAddress['page'],
    query: Object.fromEntries(new URLSearchParams(query)),
  };
}
