import type { PageTransport } from '../../../common/pageTransport';
import type { KeyPress } from '../../desktop';

/** Shows each key to the main process before the page sees it, once that has asked for it. */
export function filterKeys(transport: PageTransport): void {
  let isFiltering = false;
  transport.on('desktop:filterKeys', () => {
    isFiltering = true;
  });
  const filter = (event: KeyboardEvent) => {
    if (!isFiltering || !event.isTrusted) return;
    const key: KeyPress = {
      type: event.type === 'keydown' ? 'keyDown' : 'keyUp',
      key: event.key,
      code: event.code,
      control: event.ctrlKey,
      shift: event.shiftKey,
      alt: event.altKey,
      meta: event.metaKey,
    };
    if (!transport.sendSync('desktop:key', [key])) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  addEventListener('keydown', filter, { capture: true });
  addEventListener('keyup', filter, { capture: true });
}
