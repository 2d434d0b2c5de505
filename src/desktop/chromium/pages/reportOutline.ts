import type { PageTransport } from '../../../common/pageTransport';
import type { PaintedArea } from '../windowSystem';
import type { PageScriptSettings } from './installPageTransport';

/** Missing in TypeScript's own list. */
interface PerformanceElementTiming extends PerformanceEntry {
  element: Element | null;
  /** The value of its attribute "elementtiming". */
  identifier: string;
}

/**
 * Chromium's windows are opaque on X11, so the transparent parts of a page have to be cut away from
 * its window. This tells the main process what remains, as soon as it changes. Of other pages it tells only
 * that they have painted themselves, before which no window is to be seen.
 */
export function reportOutline(
  transport: PageTransport,
  { isTransparent, isOnScreen }: PageScriptSettings,
): void {
  let lastReport = '';
  /** There is nothing to see, so that no picture of it need be kept. */
  let isBlank = true;
  /** While this lasts, the main process shows a still picture in place of the page. */
  let isHeld = false;
  let framesLeft = 0;
  let quietFrames = 0;
  const FRAMES_TO_PAINT = 3;
  let changedAt = 0;
  /** What changes again sooner is moving. */
  const SERIES_MS = 150;
  let isScheduled = false;
  /** The page has changed since its last mark (`tellOnceShown`). */
  let isOutdated = true;
  /** The last question of the main process whether the page has painted itself. */
  let lastQuestion = 0;

  const isClear = (color: string) => /^transparent$|[,/] 0\)$/.test(color);
  const isPainted = (element: Element, style: CSSStyleDeclaration) =>
    !isClear(style.backgroundColor) ||
    style.backgroundImage !== 'none' ||
    (Number.parseFloat(style.borderTopWidth) > 0 && !isClear(style.borderTopColor)) ||
    /^(canvas|img|input|svg|textarea|video)$/i.test(element.tagName);

  const silhouettes = new WeakMap<Element, { key: string; rows: PaintedArea[] }>();
  /** The pixel rows that the shapes of a drawing fill, seen from its corner. */
  const findSilhouette = (drawing: Element, width: number, height: number): PaintedArea[] => {
    const key = [width, height, drawing.innerHTML].join();
    const known = silhouettes.get(drawing);
    if (known?.key === key) return known.rows;

    const corner = drawing.getBoundingClientRect();
    const [columns, lines] = [Math.floor(width), Math.ceil(height)];
    const canvas = new OffscreenCanvas(Math.max(1, columns), Math.max(1, lines));
    const context = canvas.getContext('2d', { willReadFrequently: true });
    if (!context) return [];
    for (const shape of drawing.querySelectorAll('path')) {
      const { a, b, c, d, e, f } = shape.getScreenCTM() ?? new DOMMatrix();
      const { stroke, strokeWidth } = getComputedStyle(shape);
      const path = new Path2D(shape.getAttribute('d') ?? '');
      context.setTransform(a, b, c, d, e - corner.x, f - corner.y);
      context.fill(path);
      context.lineWidth = Number.parseFloat(strokeWidth);
      if (stroke !== 'none') context.stroke(path);
    }
    const pixels = context.getImageData(0, 0, canvas.width, canvas.height).data;
    /** Two thirds of the pixel: where fill and line meet, both count for its half. */
    const isCovered = (x: number, y: number) => (pixels[(y * canvas.width + x) * 4 + 3] ?? 0) > 170;
    const rows: PaintedArea[] = [];
    for (let y = 0; y < lines; y += 1) {
      let x = 0;
      let end = columns;
      while (x < end && !isCovered(x, y)) x += 1;
      while (end > x && !isCovered(end - 1, y)) end -= 1;
      const above = rows.at(-1);
      if (above?.x === x && above.width === end - x) above.height += 1;
      else rows.push({ x, y, width: end - x, height: 1, radius: 0 });
    }
    silhouettes.set(drawing, { key, rows });
    return rows;
  };

  /** The surfaces that make the outline, and where they stood. What changes inside them leaves it alone. */
  const places = new Map<Element, string>();
  const describePlace = ({ x, y, width, height }: DOMRect) => [x, y, width, height].join();
  const isInside = (node: Node) => {
    for (let outer = node.parentElement; outer; outer = outer.parentElement) {
      if (places.has(outer)) return true;
    }
    return false;
  };
  const haveMoved = () =>
    [...places].some(
      ([element, place]) => describePlace(element.getBoundingClientRect()) !== place,
    );
  let isOutlineOutdated = true;

  let surface: CSSStyleDeclaration | undefined;
  /**
   * What is half transparent, or comes into view before it is painted, shows the window behind the page.
   * That is white, and would flash; the look of the first surface does not.
   */
  const paintBack = () => {
    if (!isOnScreen || !surface) return;
    const { style } = document.documentElement;
    style.backgroundColor = `rgb(from ${surface.backgroundColor} r g b)`;
    style.backgroundImage = surface.backgroundImage;
    // A picture is as large as the element.
    style.height = '100%';
  };

  const addPainted = (element: Element, areas: PaintedArea[]) => {
    const style = getComputedStyle(element);
    if (style.display === 'none' || style.opacity === '0') return;
    // Words for screen readers only.
    if (element.clientWidth <= 1 && element.clientHeight <= 1 && style.overflow === 'hidden')
      return;
    // Shadows, which need what lies behind them.
    if (element.hasAttribute('data-half-transparent')) return;
    const place = element.getBoundingClientRect();
    const { x, y, width, height } = place;
    const isVisible = style.visibility === 'visible';
    if (width > 0 && height > 0 && isVisible && isPainted(element, style)) {
      if (element.localName === 'svg') {
        for (const row of findSilhouette(element, width, height)) {
          if (row.width > 0) areas.push({ ...row, x: x + row.x, y: y + row.y });
        }
        return;
      }
      places.set(element, describePlace(place));
      areas.push({
        x,
        y,
        width,
        height,
        radius: Number.parseFloat(style.borderTopLeftRadius) || 0,
      });
      if (!isClear(style.backgroundColor)) surface ??= style;
      // What lies inside a panel needs no look, and that keeps this cheap.
      return;
    }
    for (const child of element.childNodes) {
      if (child instanceof Element) addPainted(child, areas);
      else if (isVisible && child.nodeType === 3 && child.textContent?.trim())
        addText(child, areas);
    }
  };
  const addText = (text: Node, areas: PaintedArea[]) => {
    const range = document.createRange();
    range.selectNodeContents(text);
    const { x, y, width, height } = range.getBoundingClientRect();
    areas.push({ x, y, width, height, radius: 0 });
  };

  const hold = (mostFrames: number) => {
    isHeld = true;
    framesLeft = mostFrames;
    quietFrames = 0;
  };

  const hasAnimations = () =>
    document.getAnimations().some(({ playState, effect }) => {
      const iterations = effect?.getTiming().iterations;
      return playState === 'running' && iterations !== Number.POSITIVE_INFINITY;
    });

  /**
   * On a busy machine, frames reach the screen long after they were drawn. Chromium tells when it shows an
   * element for the first time: the text of this one is as good as clear. Unseen, the element
   * covers the whole page, which is painted once more for it: of what Chromium painted before its window was on
   * the screen, parts are lost.
   */
  const tellOnceShown = () => {
    const mark = document.createElement('i');
    mark.textContent = '.';
    mark.setAttribute('elementtiming', `${innerWidth} ${innerHeight} ${lastQuestion}`);
    mark.setAttribute('data-half-transparent', '');
    mark.style.cssText =
      'position: fixed; inset: 0; font-size: 2px; line-height: 1; pointer-events: none; background: rgb(255 255 255 / 0.001); color: rgb(0 0 0 / 0.01)';
    document.body.append(mark);
    isOutdated = false;
  };
  const isMark = (node: Node) => node instanceof Element && node.hasAttribute('elementtiming');
  const concernsMarks = ({ type, addedNodes, removedNodes }: MutationRecord) =>
    type === 'childList' && [...addedNodes, ...removedNodes].every(isMark);
  new PerformanceObserver(list => {
    for (const entry of list.getEntries() as PerformanceElementTiming[]) {
      entry.element?.remove();
      // Else the layout has changed again, and will be told of, too.
      const painted = entry.identifier.split(' ').map(Number);
      // What changes in opaque pages is not followed.
      const isCurrent = isTransparent && !isOutdated;
      if (!isHeld) transport.send('desktop:painted', [...painted, isCurrent]);
    }
  }).observe({ type: 'element' });

  if (!isTransparent) {
    const tell = () => lastQuestion > 0 && requestAnimationFrame(tellOnceShown);
    transport.on('desktop:await-paint', question => {
      lastQuestion = question as number;
      tell();
    });
    // Its window may have got its size only now.
    addEventListener('resize', tell);
    return;
  }

  const report = () => {
    isScheduled = false;
    if (!isHeld && !isOutlineOutdated && !haveMoved()) return;
    isOutlineOutdated = false;
    const areas: PaintedArea[] = [];
    places.clear();
    surface = undefined;
    addPainted(document.body, areas);
    paintBack();
    const text = JSON.stringify(areas);
    quietFrames += 1;
    framesLeft -= 1;
    if (text !== lastReport) {
      // What changes all at once would be cut wrongly for a moment; what moves cannot be held.
      const isMoving = performance.now() - changedAt < SERIES_MS;
      if (!isHeld && !isMoving && !isBlank) {
        transport.send('desktop:hold-picture', []);
        hold(FRAMES_TO_PAINT + 1);
      }
      // The screen shows this frame later, too.
      requestAnimationFrame(() => transport.send('desktop:outline', [areas]));
      quietFrames = 0;
      changedAt = performance.now();
    }
    lastReport = text;
    isBlank = areas.length === 0;
    if (isHeld && (quietFrames >= FRAMES_TO_PAINT || framesLeft <= 0)) {
      isHeld = false;
      tellOnceShown();
    }
    if (isHeld || hasAnimations()) schedule();
  };
  const schedule = () => {
    isOutlineOutdated = true;
    look();
  };
  const look = () => {
    if (isScheduled || !document.body) return;
    isScheduled = true;
    requestAnimationFrame(report);
  };

  new MutationObserver(changes => {
    if (!isOutdated && !changes.every(concernsMarks)) {
      isOutdated = true;
      transport.send('desktop:outdated', []);
    }
    if (changes.every(({ target }) => isInside(target))) look();
    else schedule();
  }).observe(document, {
    subtree: true,
    childList: true,
    attributeFilter: ['class', 'hidden', 'style'],
  });
  addEventListener('resize', () => {
    // The layout follows its window in several steps.
    if (!isBlank) hold(8);
    schedule();
  });
  transport.on('desktop:await-paint', question => {
    if (question === lastQuestion) return;
    lastQuestion = question as number;
    // The first frame on the screen can lack its content.
    if (!isHeld) hold(2);
    schedule();
  });
  addEventListener('load', schedule);
  for (const event of ['transitionrun', 'animationstart']) addEventListener(event, schedule);
}
