import { mkdirSync, mkdtempSync, rmdirSync, watch } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { colorInfoToHex } from '../../src/common/color/colorInfoConversions';
import {
  colorPickColorSelectedType,
  colorPickDragOutsideType,
  colorPickLayoutEditSaveType,
  colorPickMorvaneOperateType,
  colorPickMouseInType,
  colorPickMouseOutType,
  colorPickResidentMoveType,
  colorPickSettingClickType,
  colorPickTargetChangeType,
  colorPickTempWindowResidentElectronType,
  HSV_BAR_COLOR_WHEEL,
  HSV_RING_COLOR_WHEEL,
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../../src/common/protocol/deviceServiceTexts';
import type { WebSocketMessage } from '../../src/common/protocol/envelope';
import type {
  ColorPickColorSelectedData,
  ColorPickMorvaneOperateData,
} from '../../src/common/protocol/pickerMessages';
import { connectController } from './connectController';
import { type RunningProgram, startProgram } from './startProgram';

/** Morvane Console at its job: a controller is there and asks for a picker beside the cursor. */

const DEVICE_ID = 'demo-controller';
const LONGEST_WAIT_MS = 2 ** 31 - 1;
const KNOB_DELAY_MS = 1500;
const KNOB_STEPS = 20;
const KNOB_STEP_MS = 40;
/** Of a colour that changes all the time, only where it comes to rest is told. */
const COLOR_REST_MS = 300;

/** Answers carry no method, so the words of a request wait here for its answer. */
const openRequests = new Map<string, string>();

/** What the program tells of, in plain words; null for what comes many times a second. */
const NEWS: Record<string, string | null> = {
  [colorPickDragOutsideType]: null,
  [colorPickLayoutEditSaveType]: 'of the new layout, for the device service to keep',
  [colorPickMouseInType]: 'that the pointer has come to the picker',
  [colorPickMouseOutType]: 'that the pointer has left the picker',
  [colorPickResidentMoveType]: 'where the picker stands now',
  [colorPickSettingClickType]: 'that the user wants the settings, which the device service shows',
  [colorPickTargetChangeType]: 'which colour slot is chosen',
  [colorPickTempWindowResidentElectronType]: 'whether the picker is pinned',
};

let program: RunningProgram | undefined;
let isToldToEnd = false;
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
  process.on(signal, () => {
    isToldToEnd = true;
    if (program) void program.stop();
    else process.exit(0);
  });
}
try {
  program = await startProgram(process.env.DISPLAY ? {} : drawPictures());
  console.log(`Morvane Console runs and listens on port ${program.port}. Ctrl-C ends it.`);
  void program.stopped.then(code => {
    console.log('Morvane Console has ended.');
    process.exit(process.exitCode ?? code ?? 1);
  });
  await askForPicker(program);
} catch (error) {
  // Whoever ends the program in mid-sentence knows why it says no more.
  if (!isToldToEnd) {
    console.error((error as Error).message);
    process.exitCode = 1;
    await program?.stop();
  }
}

/** The settings with which the program draws its windows without a display. */
function drawPictures(): NodeJS.ProcessEnv {
  console.log('There is no display (DISPLAY is not set): the windows are drawn as pictures.');
  const folder = process.env.MORVANE_PICTURE_FOLDER || makePictureFolder();
  mkdirSync(folder, { recursive: true });
  watch(folder, { persistent: false }, (_event, name) => {
    if (name?.endsWith('.png')) console.log(`Picture of the picker: ${resolve(folder, name)}`);
  });
  return { MORVANE_PICTURE_FOLDER: folder };
}

function makePictureFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'morvane-pictures-'));
  process.once('exit', () => {
    try {
      rmdirSync(folder);
    } catch {
      // There are pictures in it, and they are for the user.
    }
  });
  return folder;
}

async function askForPicker(program: RunningProgram): Promise<void> {
  const connection = await connectController(
    program,
    { deviceId: DEVICE_ID, sku: 'demo', modelName: 'Demonstration controller' },
    tellInPlainWords,
  );
  const { windowId } = await connection.request(WebSocketRequestMethod.WindowCreate, {
    windowType: 'color-pick',
    deviceId: DEVICE_ID,
    data: { applicationKey: 'CSP', windowMode: 'temporary' },
  });
  // Fails when the program ends before.
  turnKnobUnderPointer(connection, windowId).catch(() => {});
  await connection.request(WebSocketRequestMethod.WindowShow, {
    windowId,
    windowType: 'color-pick',
    deviceId: DEVICE_ID,
    data: {
      windowMode: 'temporary',
      config: {
        tempModeConfig: {
          panelSize: 1,
          openDirection: 5,
          tabs: [
            {
              height: -1,
              components: [HSV_RING_COLOR_WHEEL, 'hsv-slider', 'history', 'color-slot'],
            },
            { height: -1, components: [HSV_BAR_COLOR_WHEEL, 'rgb-slider', 'color-slot'] },
          ],
        },
      },
    },
  });
}

/** The first time the pointer comes over the picker, the controller's knob turns the hue there. */
async function turnKnobUnderPointer(
  connection: Awaited<ReturnType<typeof connectController>>,
  windowId: number,
): Promise<void> {
  await connection.waitForType(colorPickMouseInType, LONGEST_WAIT_MS);
  // The pointer finds its way to the wheel.
  await setTimeout(KNOB_DELAY_MS);
  console.log('Device service turns the knob of the controller');
  const operate = (data: ColorPickMorvaneOperateData) =>
    connection.notify(WebSocketNotificationMethod.WindowJavaNotification, {
      deviceId: DEVICE_ID,
      windowId,
      type: colorPickMorvaneOperateType,
      data,
    });
  for (let step = 0; step < KNOB_STEPS; step += 1) {
    operate({ rotate: true, step: 3 });
    await setTimeout(KNOB_STEP_MS);
  }
  operate({ up: true });
}

type Direction = 'sent' | 'received';

let restingColor: NodeJS.Timeout | undefined;

function tellColor({ originalValue }: ColorPickColorSelectedData): void {
  clearTimeout(restingColor);
  restingColor = globalThis.setTimeout(() => {
    console.log(`Morvane Console tells of the colour ${colorInfoToHex(originalValue)}`);
  }, COLOR_REST_MS);
}

function tellInPlainWords(direction: Direction, message: WebSocketMessage): void {
  const speaker = direction === 'sent' ? 'Device service' : 'Morvane Console';
  if (message.type === 'response' || message.type === 'error') {
    const asked = openRequests.get(message.id);
    openRequests.delete(message.id);
    if (!asked) return;
    const outcome =
      message.type === 'error' ? `no: ${message.error.message}` : JSON.stringify(message.result);
    console.log(`${speaker}, asked ${asked}: ${outcome}`);
    return;
  }
  const { type, data } = (message.params ?? {}) as { type?: string; data?: unknown };
  if (type === colorPickColorSelectedType) {
    tellColor(data as ColorPickColorSelectedData);
    return;
  }
  const words = describe(message.method, message.params as { type?: string } | undefined);
  if (!words) return;
  if (message.type === 'request') openRequests.set(message.id, words);
  console.log(`${speaker} ${message.type === 'request' ? 'asks' : 'tells'} ${words}`);
}

/** Heartbeats go unmentioned. */
function describe(method: string, params: { type?: string } | undefined): string | null {
  switch (method) {
    case WebSocketRequestMethod.HandshakeInit:
      return 'to be let in with its token';
    case WebSocketRequestMethod.DeviceUpdateInfo:
      return `to serve the controller ${DEVICE_ID}`;
    case WebSocketRequestMethod.HeartbeatPing:
      return null;
    case WebSocketRequestMethod.WindowCreate:
      return 'for a picker window';
    case WebSocketRequestMethod.WindowShow:
      return 'to show the picker beside the cursor';
    case WebSocketNotificationMethod.WindowElectronNotification:
      return tellNews(params?.type);
    case WebSocketNotificationMethod.WindowJavaNotification:
      return null;
    default:
      return `"${method}"`;
  }
}

function tellNews(type = ''): string | null {
  return type in NEWS ? (NEWS[type] ?? null) : `of "${type}"`;
}
