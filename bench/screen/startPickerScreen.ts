import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  HSV_BAR_COLOR_WHEEL,
  WebSocketRequestMethod,
} from '../../src/common/protocol/deviceServiceTexts';
import { type Painter, startPainting } from '../../tests/desktop/startPainting';
import { startXvfb } from '../../tests/desktop/startXvfb';
import type { DeviceConnection } from '../../tests/device-service/DeviceConnection';

/** Somebody paints on a screen of their own, and all programs that are started now appear there. */
export async function startPickerScreen(): Promise<{ painter: Painter; folder: string }> {
  const folder = mkdtempSync(join(tmpdir(), 'morvane-bench-'));
  const screen = await startXvfb();
  Object.assign(process.env, {
    DISPLAY: screen.name,
    XDG_CONFIG_HOME: folder,
    XDG_DATA_HOME: folder,
  });
  return { painter: await startPainting(screen.name), folder };
}

export const deviceId = 'knob';
const CURSOR = { x: 200, y: 600 };
/** In the field of the wheel that opens beside that cursor, and all in colour. */
export const FIELD_POINT = { x: 415, y: 177 };

const tempModeConfig = {
  panelSize: 0,
  tabs: [{ height: -1, components: [HSV_BAR_COLOR_WHEEL, 'hsv-slider', 'color-slot'] }],
};

/** Opens a picker as the device service does, and answers its number once it is shown. */
export async function openPicker(service: DeviceConnection, painter: Painter): Promise<number> {
  painter.moveTo(CURSOR);
  const { windowId } = await service.request(WebSocketRequestMethod.WindowCreate, {
    windowType: 'color-pick',
    deviceId,
    data: { applicationKey: 'CSP', windowMode: 'temporary' },
  });
  await service.request(WebSocketRequestMethod.WindowShow, {
    windowId,
    windowType: 'color-pick',
    data: { windowMode: 'temporary', config: { tempModeConfig } },
  });
  return windowId;
}
