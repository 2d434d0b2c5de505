import { perDesktop } from '../../../desktop/current';

/** The picker windows whose pages are editing a number, in the order in which they began. */
const editingWindowIds = perDesktop(() => new Set<number>());

export const colorPickNumericEditRegistry = {
  /** Answers whether anything changed. */
  setEditing(windowId: number, editing: boolean): boolean {
    if (!editing) return editingWindowIds.delete(windowId);
    const isNew = !editingWindowIds.has(windowId);
    editingWindowIds.add(windowId);
    return isNew;
  },
  removeWindow: (windowId: number): boolean => editingWindowIds.delete(windowId),
  getEditingWindowIds: (): number[] => [...editingWindowIds],
};

/** Who gets a typed key: the window it arrived at, else the one under the pointer. */
export function resolveColorPickNumericEditTargetWindowId(keys: {
  windows: { windowId: number; isDestroyed: boolean; isVisible: boolean }[];
  editingWindowIds: number[];
  nativeTargetWindowId: number | null;
  hoverWindowId: number | null;
  cursorHitWindowIds: number[];
}): number | null {
  const candidates = [keys.nativeTargetWindowId, keys.hoverWindowId, ...keys.cursorHitWindowIds];
  const canReceive = (id: number | null) =>
    id !== null &&
    keys.editingWindowIds.includes(id) &&
    keys.windows.some(window => window.windowId === id && !window.isDestroyed && window.isVisible);
  return candidates.find(canReceive) ?? null;
}
