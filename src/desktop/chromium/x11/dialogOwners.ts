import type { X11 } from './connectX11';

/**
 * The window, then the one that it is a dialog of, and so on. Programs name these themselves, and some name
 * the dialog itself.
 */
export async function readDialogOwners(
  { root, getNumbers }: Pick<X11, 'root' | 'getNumbers'>,
  window: number,
): Promise<number[]> {
  const windows: number[] = [];
  let next: number | undefined = window;
  while (next && next !== root && !windows.includes(next)) {
    windows.push(next);
    [next] = await getNumbers(next, 'WM_TRANSIENT_FOR');
  }
  return windows;
}
