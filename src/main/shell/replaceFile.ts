import { rename, rm, writeFile } from 'node:fs/promises';

/** The file holds either its old or its new text, whatever happens meanwhile. */
export async function replaceFile(path: string, text: string): Promise<void> {
  const besidePath = `${path}.${process.pid}.tmp`;
  try {
    await writeFile(besidePath, text, { flush: true });
    await rename(besidePath, path);
  } catch (error) {
    await rm(besidePath, { force: true });
    throw error;
  }
}
