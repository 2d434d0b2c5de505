const panels = new WeakMap<Element, HTMLElement>();

/** The panel of the picker around `element`, or of the page's first picker. */
export function resolvePickerPanelBoundary(element?: Element | null): HTMLElement | undefined {
  if (typeof document === 'undefined') return undefined;
  const selector = '[data-color-picker-theme]';
  const root = element?.closest(selector) ?? document.querySelector(selector);
  if (!root) return undefined;
  const known = panels.get(root);
  if (known?.isConnected) return known;

  const panel = [...root.querySelectorAll('section')].find(section => section.offsetWidth > 0);
  if (panel) panels.set(root, panel);
  return panel;
}
