type Box = Pick<DOMRect, 'left' | 'top' | 'width' | 'height'>;

/** What a dialog darkens, in client coordinates. */
export interface ModalShape {
  panel: Box;
  rail?: { rect: Box; side: 'left' | 'right' };
}

/** The panel and the tab rail of its picker; the whole page while there is no panel. */
export function computeModalShape(panelElement: Element | null): ModalShape {
  const panel = measureShown(panelElement);
  if (!panel) return { panel: { left: 0, top: 0, width: innerWidth, height: innerHeight } };
  const picker = panelElement?.closest('[data-color-picker-theme]');
  const rail = measureShown(picker?.querySelector('nav'));
  return { panel, rail: rail && { rect: rail, side: rail.left >= panel.left ? 'right' : 'left' } };
}

function measureShown(element: Element | null | undefined): Box | undefined {
  const rect = element?.getBoundingClientRect();
  return rect && rect.width > 0 && rect.height > 0 ? rect : undefined;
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
