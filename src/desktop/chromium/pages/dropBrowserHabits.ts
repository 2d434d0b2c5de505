import type { PageTransport } from '../../../common/pageTransport';

/**
 * Keeps Chromium from doing what it does for somebody who is browsing: its shortcuts, its context
 * menu, zooming with the wheel, showing a file that is dropped on a page. A page still sees all of
 * it, and a shortcut that it stops is not one of the application menu.
 */
export function dropBrowserHabits(transport: PageTransport): void {
  const isBrowserKey = ({ key, ctrlKey, metaKey, altKey, shiftKey }: KeyboardEvent) => {
    const isEditing =
      /^([vz]|Arrow.*|Home|End|Backspace)$/i.test(key) ||
      (!shiftKey && /^([acxy]|Delete|Insert)$/i.test(key));
    return (
      ((ctrlKey || metaKey) && !isEditing) ||
      (altKey && /^(ArrowLeft|ArrowRight|Home)$/.test(key)) ||
      (shiftKey && key === 'Escape') ||
      /^(F\d+|Browser.*|Zoom.*)$/.test(key)
    );
  };
  // Before the page, since Chromium also takes what the page has stopped on its way.
  addEventListener('keydown', event => isBrowserKey(event) && event.preventDefault(), {
    capture: true,
  });
  addEventListener('keydown', event => {
    const { key, ctrlKey, metaKey, shiftKey } = event;
    if (!(ctrlKey || metaKey) || !isBrowserKey(event)) return;
    transport.send('desktop:shortcut', [`${shiftKey ? 'Shift+' : ''}${key.toUpperCase()}`]);
  });
  addEventListener('contextmenu', event => event.preventDefault());
  addEventListener(
    'wheel',
    event => {
      if (event.ctrlKey) event.preventDefault();
    },
    { passive: false },
  );
  const refuseFiles = (event: DragEvent) => {
    if (event.defaultPrevented || !event.dataTransfer?.types.includes('Files')) return;
    event.preventDefault();
    event.dataTransfer.dropEffect = 'none';
  };
  addEventListener('dragover', refuseFiles);
  addEventListener('drop', refuseFiles);
}
