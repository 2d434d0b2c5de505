import type { BrowserWindowConstructorOptions } from 'electron';
import type { WindowOptions } from '../desktop';

/** Always hidden: a window appears once somebody can listen to it. */
export function toBrowserWindowOptions(
  options: WindowOptions,
  preload: string,
): BrowserWindowConstructorOptions {
  const isPlaced = options.x !== undefined && options.y !== undefined;
  return withoutGaps({
    show: false,
    width: Math.round(options.width),
    height: Math.round(options.height),
    x: isPlaced ? Math.round(options.x as number) : undefined,
    y: isPlaced ? Math.round(options.y as number) : undefined,
    frame: options.frame,
    transparent: options.transparent,
    ...backdrop(options.backgroundMaterial),
    hasShadow: options.shadow,
    roundedCorners: options.roundedCorners,
    resizable: options.resizable,
    minimizable: options.minimizable,
    maximizable: options.maximizable,
    fullscreenable: options.fullScreenable,
    alwaysOnTop: options.alwaysOnTop,
    focusable: options.focusable,
    skipTaskbar: options.skipTaskbar,
    type: options.panel ? 'panel' : undefined,
    acceptFirstMouse: options.acceptFirstMouse,
    enableLargerThanScreen: options.enableLargerThanScreen,
    paintWhenInitiallyHidden: options.paintWhenInitiallyHidden,
    webPreferences: withoutGaps({
      preload,
      sandbox: true,
      contextIsolation: true,
      nodeIntegration: false,
      backgroundThrottling: options.backgroundThrottling,
      spellcheck: false,
    }),
  });
}

function backdrop(material: WindowOptions['backgroundMaterial']): BrowserWindowConstructorOptions {
  if (!material || material === 'none') return {};
  // A panel is never the active window, which alone is blurred otherwise.
  if (material === 'vibrancy') return { vibrancy: 'popover', visualEffectState: 'active' };
  return { backgroundMaterial: material, backgroundColor: '#00000000' };
}

/** Electron takes an option that is there, but undefined, for false. */
function withoutGaps<Options extends object>(options: Options): Options {
  return Object.fromEntries(
    Object.entries(options).filter(([, value]) => value !== undefined),
  ) as Options;
}
