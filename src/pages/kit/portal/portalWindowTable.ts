import { keepPortalWindowKeyPrefix, portalWindowFrameNamePrefix } from '../../../common/portalKeys';
import { whenAtRest } from '../whenAtRest';

// The windows that this page has opened to draw into. They show nothing until the main process is asked
// to show them.

export const defaultPortalWindowKey = `${keepPortalWindowKeyPrefix}default`;

/** The portal page's element that takes the content. */
export const portalWindowRootId = 'portal-root';

export interface PortalWindowOptions {
  windowKey: string;
  transparent?: boolean;
  hasShadow?: boolean;
  focusable?: boolean;
  blurring?: boolean;
  squareCorners?: boolean;
}

const FEATURE_NAMES = [
  'transparent',
  'hasShadow',
  'focusable',
  'blurring',
  'squareCorners',
] as const;

export const portalWindowMap = new Map<string, Window>();
/** What each window was opened with. */
const portalWindowFeatureMap = new Map<string, string>();

/** Nothing where the page may open no windows. A window with other features is replaced. */
export function createPortalWindow(options: PortalWindowOptions): Window | undefined {
  const { windowKey } = options;
  const features = describeFeatures(options);
  const known = portalWindowMap.get(windowKey);
  if (known && !known.closed && portalWindowFeatureMap.get(windowKey) === features) return known;
  destroyPortalWindow(windowKey);
  const address = new URL('portal.html', location.href);
  address.searchParams.set('windowKey', windowKey);
  const opened = window.open(address, portalWindowFrameNamePrefix + windowKey, features);
  if (!opened) return undefined;
  portalWindowMap.set(windowKey, opened);
  portalWindowFeatureMap.set(windowKey, features);
  return opened;
}

/** Opens a window that will be needed soon. The page stands still meanwhile. Answers how to call that off. */
export function preparePortalWindow(options: PortalWindowOptions): () => void {
  return whenAtRest(() => createPortalWindow(options));
}

/** The key's window, whatever its features, once its page can take content. Nothing if it closes first. */
export async function ensurePortalWindow(
  options: PortalWindowOptions,
): Promise<Window | undefined> {
  const known = portalWindowMap.get(options.windowKey);
  const opened = known && !known.closed ? known : createPortalWindow(options);
  while (opened && !opened.closed) {
    if (readPortalRoot(opened)) return opened;
    await new Promise(requestAnimationFrame);
  }
  return undefined;
}

export function destroyPortalWindow(windowKey: string): void {
  portalWindowMap.get(windowKey)?.close();
  portalWindowMap.delete(windowKey);
  portalWindowFeatureMap.delete(windowKey);
}

/** Nothing until the window's page has loaded. */
export function findPortalRoot(windowKey: string): HTMLElement | undefined {
  const opened = portalWindowMap.get(windowKey);
  return opened && !opened.closed ? readPortalRoot(opened) : undefined;
}

function readPortalRoot(opened: Window): HTMLElement | undefined {
  try {
    return opened.document.getElementById(portalWindowRootId) ?? undefined;
  } catch {
    // For a moment, or after a failure, the window shows a page of the browser's own.
    return undefined;
  }
}

function describeFeatures(options: PortalWindowOptions): string {
  const chosen = FEATURE_NAMES.filter(name => options[name] !== undefined);
  return ['popup', ...chosen.map(name => `${name}=${options[name]}`)].join(',');
}
