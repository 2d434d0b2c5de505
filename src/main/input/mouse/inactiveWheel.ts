import { win32 } from 'node:path';
import { desktop, perDesktop } from '../../../desktop/current';
import type { WheelInput } from '../../../desktop/desktop';
import { isShown } from '../../../desktop/visibleWindows';
import { colorPickWindows } from '../../registry/pickers';
import { isColorPickIgnoringMouseEvents } from '../clickThrough/clickThrough';
import { isColorPickMorvaneMousePassForced } from '../clickThrough/mousePass';
import { safeInputHookOn } from '../native/safeInputHookOn';
import { getCurrentColorPickPointerHoverWindowId } from '../pointer/pointerReports';

// Windows can be set to give the wheel to the focused window only, which a picker never is. Then the wheel
// over a picker is passed on to it.

const WINDOWS_MOUSE_WHEEL_ROUTING_FOCUS = 0;
const REGISTRY_CACHE_MS = 5000;
const REGISTRY_TIMEOUT_MS = 1000;
const WHEEL_PIXELS_PER_LINE = 100 / 3;

export function setupColorPickInactiveWheel(): void {
  if (desktop.os !== 'win32') return;
  safeInputHookOn('wheel', async input => {
    const routing = await getWindowsMouseWheelRouting();
    if (routing === WINDOWS_MOUSE_WHEEL_ROUTING_FOCUS) forwardWheel(input);
  });
}

function forwardWheel(input: WheelInput): void {
  const window = findWindowForWheel();
  if (!window) return;
  const bounds = window.getBounds();
  const cursor = desktop.displays.physicalToLogical(input);
  const x = Math.round(cursor.x - bounds.x);
  const y = Math.round(cursor.y - bounds.y);
  if (x < 0 || y < 0 || x > bounds.width || y > bounds.height) return;
  const delta = input.rotation * Math.max(1, input.linesPerNotch) * WHEEL_PIXELS_PER_LINE;
  if (delta === 0) return;
  const [deltaX, deltaY] = input.direction === 'horizontal' ? [delta, 0] : [0, delta];
  window.page.sendWheel({ x, y }, deltaX, deltaY, input.modifiers);
}

/** The picker under the pointer, unless the painting application is to get the wheel there. */
function findWindowForWheel() {
  const windowId = getCurrentColorPickPointerHoverWindowId();
  if (windowId === null || isColorPickIgnoringMouseEvents(windowId)) return undefined;
  if (isColorPickMorvaneMousePassForced()) return undefined;
  const window = colorPickWindows.get(windowId)?.window;
  return window && isShown(window) && !window.page.isDestroyed() ? window : undefined;
}

const cache = perDesktop(() => ({
  routing: undefined as Promise<number | null> | undefined,
  readAt: 0,
}));

/** The user may change the setting at any time; asking for it is slow. */
function getWindowsMouseWheelRouting(): Promise<number | null> {
  const now = desktop.clock.now();
  if (!cache.routing || now - cache.readAt >= REGISTRY_CACHE_MS) {
    cache.routing = readWindowsMouseWheelRoutingFromRegistry();
    cache.readAt = now;
  }
  return cache.routing;
}

async function readWindowsMouseWheelRoutingFromRegistry(): Promise<number | null> {
  const systemFolder = win32.join(process.env.SystemRoot ?? 'C:\\Windows', 'System32');
  const query = ['query', 'HKCU\\Control Panel\\Desktop', '/v', 'MouseWheelRouting'];
  try {
    const output = await desktop.input.runSystemTool(
      win32.join(systemFolder, 'reg.exe'),
      query,
      REGISTRY_TIMEOUT_MS,
    );
    const [, digits] = /MouseWheelRouting\s+REG_DWORD\s+0x([\da-f]+)/i.exec(output) ?? [];
    return digits ? Number.parseInt(digits, 16) : null;
  } catch {
    // Without an answer, Windows gives the wheel to the window under the cursor.
    return null;
  }
}
