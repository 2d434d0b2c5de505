/** The picker windows whose pages are editing a number, in the order in which they began. */
class ColorPickNumericEditRegistry {
  readonly #editingWindowIds = new Set<number>();

  /** Answers whether anything changed. */
  setEditing(windowId: number, editing: boolean): boolean {
    if (!editing) return this.removeWindow(windowId);
    const isNew = !this.#editingWindowIds.has(windowId);
    this.#editingWindowIds.add(windowId);
    return isNew;
  }

  removeWindow(windowId: number): boolean {
    return this.#editingWindowIds.delete(windowId);
  }

  getEditingWindowIds(): number[] {
    return [...this.#editingWindowIds];
  }
}

export const colorPickNumericEditRegistry = new ColorPickNumericEditRegistry();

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
