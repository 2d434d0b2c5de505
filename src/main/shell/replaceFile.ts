import { rename, rm, writeFile } from 'node:fs/promises';

/** The file holds either its old or its new content, whatever happens meanwhile. */
export async function replaceFile(path: string, content: string | Uint8Array): Promise<void> {
  const besidePath = `${path}.${process.pid}.tmp`;
  try {
    await writeFile(besidePath, content, { flush: true });
    await rename(besidePath, path);
  } catch (error) {
    await rm(besidePath, { force: true });
    throw error;
  }
}
