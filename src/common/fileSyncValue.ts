/**
 * A shared value that is stored in a JSON file of the user-data folder. With `isLoaded` its content
 * is to be saved; without, it asks for the content of the file, and `content` is only the default.
 */
export interface FileSyncValue<Content = unknown> {
  /** Without ending. */
  saveFileName: string;
  /** A folder below the user-data folder. */
  saveFilePath?: string;
  content: Content;
  isLoaded?: boolean;
}

/** A value whose file name is not chosen yet, for example, lives in memory only. */
export function isFileSyncValue(value: unknown): value is FileSyncValue {
  if (typeof value !== 'object' || value === null || !('content' in value)) return false;
  const { saveFileName, saveFilePath = '' } = value as Partial<FileSyncValue>;
  return typeof saveFileName === 'string' && typeof saveFilePath === 'string';
}
