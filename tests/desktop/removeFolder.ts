import { rmSync } from 'node:fs';
import { vi } from 'vitest';

/** Of a program that has ended: parts of Chromium can still write there for a moment. */
export const removeFolder = (folder: string) =>
  vi.waitFor(() => rmSync(folder, { recursive: true, force: true }), 60_000);
