/** `next`, or `list` itself when it holds the same elements: identity tells that nothing changed. */
export function keepIfSame<T>(list: readonly T[], next: readonly T[]): readonly T[] {
  const isSame = next.length === list.length && next.every((item, index) => item === list[index]);
  return isSame ? list : next;
}
