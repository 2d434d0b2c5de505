import type { PageTransport } from '../../../common/pageTransport';
import type { PageScriptSettings } from './installPageTransport';

/** A window without a frame has no edges to pull at, so the page's own outermost pixels take their place. */
export function resizeWindowByEdges(
  transport: PageTransport,
  { hasEdges }: PageScriptSettings,
): void {
  if (!hasEdges) return;
  const REACH = 5;
  const cursor = new CSSStyleSheet();
  document.adoptedStyleSheets.push(cursor);
  let edge = '';
  /** Named as cursors are: "n", "se". */
  const findEdge = ({ clientX: x, clientY: y }: MouseEvent) => {
    const vertical = y < REACH ? 'n' : y >= innerHeight - REACH ? 's' : '';
    return vertical + (x < REACH ? 'w' : x >= innerWidth - REACH ? 'e' : '');
  };
  addEventListener('pointermove', event => {
    const found = event.buttons ? edge : findEdge(event);
    if (found === edge) return;
    edge = found;
    cursor.replaceSync(edge && `* { cursor: ${edge}-resize !important }`);
  });
  addEventListener(
    'pointerdown',
    event => {
      const pressed = findEdge(event);
      if (!pressed || event.button !== 0 || !event.isTrusted) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      transport.send('desktop:resize', [event.clientX, event.clientY, pressed]);
    },
    { capture: true },
  );
}
