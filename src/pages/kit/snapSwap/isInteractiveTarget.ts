const INTERACTIVE = [
  'a',
  'button',
  'input',
  'select',
  'textarea',
  '[contenteditable="true"]',
  '[role="button"]',
  '[role="checkbox"]',
  '[role="switch"]',
  '[data-snap-drag-ignore]',
].join();

/** Whether a press there is meant for a control and not for the item that holds it. */
export function isInteractiveTarget(target: unknown): boolean {
  // By its kind, not by its class: it may belong to the document of another window.
  const element = target as Partial<Element> | null | undefined;
  const isHtml = element?.namespaceURI === 'http://www.w3.org/1999/xhtml';
  return isHtml && element.closest?.(INTERACTIVE) != null;
}
