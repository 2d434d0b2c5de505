import type { PageTransport } from '../../../common/pageTransport';

/**
 * Keeps Chromium from doing what it does for somebody who is browsing: its shortcuts, its context
 * menu, zooming with the wheel, showing a file that is dropped on a page. Pages come first: what
 * they handle themselves never gets here.
 */
export function dropBrowserHabits(transport: PageTransport): void {
  addEventListener('keydown', event => {
    const { key, ctrlKey, metaKey, altKey } = event;
    const isEditing = /^([acvxyz]|Arrow.*|Home|End|Backspace|Delete|Insert)$/i.test(key);
    const isShortcut =
      ((ctrlKey || metaKey) && !isEditing) ||
      (altKey && key.startsWith('Arrow')) ||
      /^F\d+$/.test(key);
    if (!isShortcut || event.defaultPrevented) return;
    event.preventDefault();
    if (ctrlKey || metaKey) {
      transport.send('desktop:shortcut', [`${event.shiftKey ? 'Shift+' : ''}${key.toUpperCase()}`]);
    }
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
