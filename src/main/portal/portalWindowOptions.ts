import { portalWindowFrameNamePrefix } from '../../common/portalKeys';
import { desktop } from '../../desktop/current';
import type { WindowOpenRequest, WindowOptions } from '../../desktop/desktop';
import { supportsWindowVisualEffect } from './supportsWindowVisualEffect';

export const DEFAULT_PORTAL_WINDOW_WIDTH = 400;
export const DEFAULT_PORTAL_WINDOW_HEIGHT = 200;

/**
 * The answer to `window.open` in pages that use portal windows. Only a portal frame that shows our own
 * portal page is allowed.
 */
export function getPortalWindowOpenHandlerResponse({
  frameName,
  address,
  features,
}: WindowOpenRequest): WindowOptions | undefined {
  if (!frameName.startsWith(portalWindowFrameNamePrefix) || address?.page !== 'portal') {
    return undefined;
  }
  const { os, app } = desktop;
  const { width, height, transparent, hasShadow, focusable, blurring, squareCorners } =
    parseWindowOpenFeatures(features);
  const blurred = blurring && supportsWindowVisualEffect(os, app.systemVersion);
  const panel = os === 'darwin' && !focusable;
  const options: WindowOptions = {
    width,
    height,
    show: false,
    frame: false,
    resizable: false,
    minimizable: false,
    maximizable: false,
    fullScreenable: false,
    shadow: hasShadow,
    transparent,
    focusable,
    skipTaskbar: os === 'win32' && !focusable,
    roundedCorners: !squareCorners && (!panel || blurred),
    panel,
    acceptFirstMouse: panel,
    backgroundThrottling: false,
  };
  // Windows draws its blurred backdrop only behind windows that are not transparent themselves.
  if (blurred && os === 'win32') {
    return { ...options, transparent: false, backgroundMaterial: 'acrylic' };
  }
  if (blurred && panel) return { ...options, backgroundMaterial: 'vibrancy' };
  return options;
}

interface PortalWindowFeatures {
  width: number;
  height: number;
  transparent: boolean;
  hasShadow: boolean;
  focusable: boolean;
  blurring: boolean;
  squareCorners: boolean;
}

/** Reads "width=300,transparent=true"; what is unknown or has no value is skipped. */
function parseWindowOpenFeatures(features = ''): PortalWindowFeatures {
  const values = new Map<string, string>();
  for (const item of features.split(',')) {
    const equals = item.indexOf('=');
    if (equals >= 0) values.set(item.slice(0, equals).trim(), item.slice(equals + 1).trim());
  }
  const size = (name: string, fallback: number) =>
    Number.parseInt(values.get(name) ?? '', 10) || fallback;
  return {
    width: size('width', DEFAULT_PORTAL_WINDOW_WIDTH),
    height: size('height', DEFAULT_PORTAL_WINDOW_HEIGHT),
    transparent: values.get('transparent') === 'true',
    hasShadow: values.get('hasShadow') !== 'false',
    focusable: values.get('focusable') !== 'false',
    blurring: values.get('blurring') === 'true',
    squareCorners: values.get('squareCorners') === 'true',
  };
}
