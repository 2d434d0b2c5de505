import type {
  ColorPickConfigPayload,
  ColorPickUserResizeRequest,
  ColorPickUserResizeStart,
} from '../../common/picker/windowRecords';
import { colorPickDragOutsideType } from '../../common/protocol/deviceServiceTexts';
import { installDesktop } from '../../desktop/current';
import type { Desktop } from '../../desktop/desktop';
import {
  createRecordingDesktop,
  type RecordingDesktop,
  type RecordingDesktopOptions,
} from '../../desktop/recording/createRecordingDesktop';
import type { RecordedWindow } from '../../desktop/recording/recordedWindow';
import {
  addConnection,
  getConnectionInfo,
  registerDevice,
  removeConnection,
} from '../hub/connections';
import { type ColorPickWindowEntry, colorPickWindows } from '../registry/pickers';
import { createManagedColorPickWindow } from './life/createWindow';
import type { ShowRequestData } from './life/showData';
import { showManagedColorPickWindow } from './life/showWindow';
import { setupColorPick } from './setupColorPick';

/** The device service as the window manager sees it. */
interface TestDevice {
  deviceId: string;
  /** `params` of the notices so far, oldest first; without those that come all the time. */
  notices: { type: string; windowId: number; data: Record<string, unknown> }[];
  noticesOf(type: string): TestDevice['notices'];
  connect(): void;
  disconnect(): void;
}

export function connectDevice(deviceId: string): TestDevice {
  const notices: TestDevice['notices'] = [];
  const createClient = () => ({
    OPEN: 1,
    readyState: 1,
    send(text: string) {
      const { params } = JSON.parse(text);
      if (params.type !== colorPickDragOutsideType) notices.push(params);
    },
    terminate() {},
  });
  let client: ReturnType<typeof createClient>;
  const device: TestDevice = {
    deviceId,
    notices,
    noticesOf: type => notices.filter(notice => notice.type === type),
    connect() {
      client = createClient();
      addConnection(client as never, 'test');
      const connection = getConnectionInfo(client as never);
      if (connection) registerDevice(client as never, connection, { deviceId });
    },
    disconnect: () => removeConnection(client as never),
  };
  device.connect();
  return device;
}

export interface TestPicker {
  windowId: number;
  entry: ColorPickWindowEntry;
  window: RecordedWindow;
  page: RecordedWindow['page'];
  /** Shows the picker; its page acknowledges at once. */
  show(data?: ShowRequestData): Promise<ColorPickConfigPayload>;
}

/** The user takes hold of an edge of the panel. */
export function pressPanelEdge(
  { page }: Pick<TestPicker, 'page'>,
  request: Partial<ColorPickUserResizeRequest> = {},
) {
  return page.sendSync<ColorPickUserResizeStart | null>('ColorPickWindowUserResizeBegin', {
    edge: 'bottom',
    pointerType: 'mouse',
    pointerScreenY: 600,
    minHeight: 200,
    naturalHeight: 400,
    tabId: 'wheel',
    outerVerticalInset: 20,
    ...request,
  });
}

/**
 * The window manager on a recording desktop, with one connected device. `through` puts another desktop
 * between the two.
 */
export function startPickers(
  options: RecordingDesktopOptions = {},
  through: (system: RecordingDesktop) => Desktop = system => system,
) {
  const system = createRecordingDesktop(options);
  installDesktop(through(system));
  setupColorPick();
  const device = connectDevice('knob');

  /** A picker whose page has loaded. */
  async function open(windowMode: 'temporary' | 'resident'): Promise<TestPicker> {
    const { deviceId } = device;
    const { windowId } = createManagedColorPickWindow(deviceId, { windowMode });
    const window = system.windows.byId(windowId) as RecordedWindow;
    const { page } = window;
    await page.next('ColorPickConfigChanged');
    const entry = colorPickWindows.get(windowId) as ColorPickWindowEntry;
    return {
      windowId,
      entry,
      window,
      page,
      async show(data) {
        const shown = showManagedColorPickWindow(deviceId, windowId, {
          data: { windowMode, ...data },
        });
        const { revision } = entry.handOver;
        const nextPayload = () => page.next<[ColorPickConfigPayload]>('ColorPickConfigChanged');
        let [payload] = await nextPayload();
        // A page that has crashed was sent others before.
        while (payload.revision < revision) [payload] = await nextPayload();
        page.sendOneWay('ColorPickConfigApplied', payload.revision);
        await shown;
        return payload;
      },
    };
  }
  /** After each test: closes every window, so that nothing reaches the next one. */
  async function end(): Promise<void> {
    system.input.release();
    for (const window of system.windows.all()) window.destroy();
    await system.clock.advance(20_000);
    device.notices.length = 0;
  }
  return { system, device, open, end };
}
