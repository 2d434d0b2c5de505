type Box = Pick<DOMRect, 'left' | 'top' | 'width' | 'height'>;

/** What a dialog darkens, in client coordinates. */
export interface ModalShape {
  panel: Box;
  rail?: { rect: Box; side: 'left' | 'right' };
}

/** The panel around the anchor and the tab rail beside it; the whole page where there is no panel. */
export function computeModalShape(anchor: Element | null): ModalShape {
  const shell = anchor?.closest('[data-color-picker-theme]');
  const shown = [...(shell?.children ?? [])]
    .map(element => ({ tagName: element.tagName, rect: element.getBoundingClientRect() }))
    .filter(({ rect }) => rect.width > 0 && rect.height > 0);
  const panel = shown.find(({ tagName }) => tagName === 'SECTION')?.rect;
  if (!panel) return { panel: { left: 0, top: 0, width: innerWidth, height: innerHeight } };
  const rail = shown.find(({ tagName }) => tagName === 'NAV')?.rect;
  return { panel, rail: rail && { rect: rail, side: rail.left >= panel.left ? 'right' : 'left' } };
}

/** The part of the rail that stands out from the panel; nothing when the panel covers it. */
export function getRailOutside({
  panel,
  rail,
}: ModalShape): { left: number; width: number } | undefined {
  if (!rail) return undefined;
  const { rect, side } = rail;
  const left = side === 'right' ? Math.max(rect.left, panel.left + panel.width) : rect.left;
  const railRight = rect.left + rect.width;
  const right = side === 'right' ? railRight : Math.min(railRight, panel.left);
  return right > left ? { left, width: right - left } : undefined;
}
