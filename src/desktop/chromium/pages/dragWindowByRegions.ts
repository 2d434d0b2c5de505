import type { PageTransport } from '../../../common/pageTransport';

/** A press where the style says `app-region: drag` takes hold of the window. */
export function dragWindowByRegions(transport: PageTransport): void {
  addEventListener(
    'mousedown',
    event => {
      if (event.button !== 0 || !event.isTrusted) return;
      for (let element = event.target as Element | null; element; element = element.parentElement) {
        const region = getComputedStyle(element).getPropertyValue('app-region');
        if (region === 'drag') transport.send('desktop:drag', [event.clientX, event.clientY]);
        if (region === 'drag' || region === 'no-drag') return;
      }
    },
    { capture: true },
  );
}
