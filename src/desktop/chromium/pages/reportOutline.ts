import type { PageTransport } from '../../../common/pageTransport';
import type { PaintedArea } from '../windowSystem';
import type { PageScriptSettings } from './installPageTransport';

/**
 * Chromium's windows are opaque on X11, so the transparent parts of a page have to be cut away from
 * its window. This tells the main process what remains, as soon as it changes.
 */
export function reportOutline(
  transport: PageTransport,
  { isTransparent }: PageScriptSettings,
): void {
  if (!isTransparent) return;
  let lastReport = '';
  let lastAreas: PaintedArea[] = [];
  let isScheduled = false;

  const isClear = (color: string) => /^transparent$|[,/] 0\)$/.test(color);
  const isPainted = (element: Element, style: CSSStyleDeclaration) =>
    !isClear(style.backgroundColor) ||
    style.backgroundImage !== 'none' ||
    (Number.parseFloat(style.borderTopWidth) > 0 && !isClear(style.borderTopColor)) ||
    /^(canvas|img|input|svg|textarea|video)$/i.test(element.tagName) ||
    [...element.childNodes].some(node => node.nodeType === 3 && node.textContent?.trim());

  const addPainted = (element: Element, areas: PaintedArea[]) => {
    const style = getComputedStyle(element);
    if (style.display === 'none' || style.opacity === '0') return;
    const { x, y, width, height } = element.getBoundingClientRect();
    if (width > 0 && height > 0 && style.visibility === 'visible' && isPainted(element, style)) {
      areas.push({
        x,
        y,
        width,
        height,
        radius: Number.parseFloat(style.borderTopLeftRadius) || 0,
      });
      // What lies inside a panel needs no look, and that keeps this cheap.
      return;
    }
    for (const child of element.children) addPainted(child, areas);
  };

  const holds = (outer: PaintedArea, inner: PaintedArea) =>
    inner.x >= outer.x &&
    inner.y >= outer.y &&
    inner.x + inner.width <= outer.x + outer.width &&
    inner.y + inner.height <= outer.y + outer.height;

  const report = () => {
    isScheduled = false;
    const areas: PaintedArea[] = [];
    addPainted(document.body, areas);
    const text = JSON.stringify(areas);
    if (text !== lastReport) {
      const tell = () => transport.send('desktop:outline', [areas]);
      const before = lastAreas;
      const grows = !areas.every(area => before.some(other => holds(other, area)));
      // What comes into view has to be painted before the window may show it.
      if (grows && before.length > 0) requestAnimationFrame(tell);
      else tell();
    }
    lastReport = text;
    lastAreas = areas;
    const isMoving = document.getAnimations().some(({ playState, effect }) => {
      const iterations = effect?.getTiming().iterations;
      return playState === 'running' && iterations !== Number.POSITIVE_INFINITY;
    });
    if (isMoving) schedule();
  };
  const schedule = () => {
    if (isScheduled || !document.body) return;
    isScheduled = true;
    requestAnimationFrame(report);
  };

  new MutationObserver(schedule).observe(document, {
    subtree: true,
    childList: true,
    attributeFilter: ['class', 'hidden', 'style'],
  });
  addEventListener('resize', schedule);
  addEventListener('load', schedule);
  for (const event of ['transitionrun', 'animationstart']) addEventListener(event, schedule);
}
