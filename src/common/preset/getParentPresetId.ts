/** A sub-preset's table id is its parent's followed by four digits; -1 for a preset of its own. */
export function getParentPresetId(tableId: number): number {
  const parentId = Math.trunc(tableId / 10_000);
  return parentId > 0 ? parentId : -1;
}
