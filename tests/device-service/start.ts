import { mkdtempSync, rmdirSync, watch } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  colorPickDragOutsideType,
  WebSocketNotificationMethod,
  WebSocketRequestMethod,
} from '../../src/common/protocol/deviceServiceTexts';
import type { WebSocketMessage } from '../../src/common/protocol/envelope';
import { connectController } from './connectController';
import { type RunningProgram, startProgram } from './startProgram';

/** Morvane Console at its job: a controller is there and asks for a picker beside the cursor. */

const DEVICE_ID = 'demo-controller';

/** Answers carry no method, so the words of a request wait here for its answer. */
const openRequests = new Map<string, string>();

let program: RunningProgram | undefined;
try {
  program = await startProgram(process.env.DISPLAY ? {} : drawPictures());
  console.log(`Morvane Console runs and listens on port ${program.port}. Ctrl-C ends it.`);
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, program.stop);
  void program.stopped.then(code => {
    console.log('Morvane Console has ended.');
    process.exit(process.exitCode ?? code ?? 1);
  });
  await askForPicker(program);
} catch (error) {
  console.error((error as Error).message);
  process.exitCode = 1;
  await program?.stop();
}

/** The settings with which the program draws its windows without a display. */
function drawPictures(): NodeJS.ProcessEnv {
  console.log('There is no display (DISPLAY is not set): the windows are drawn as pictures.');
  const folder = mkdtempSync(join(tmpdir(), 'morvane-pictures-'));
  watch(folder, { persistent: false }, (_event, name) => {
    if (name?.endsWith('.png')) console.log(`Picture of the picker: ${join(folder, name)}`);
  });
  process.once('exit', () => {
    try {
      rmdirSync(folder);
    } catch {
      // There are pictures in it, and they are for the user.
    }
  });
  return { MORVANE_PICTURE_FOLDER: folder };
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
          tabs: [{ height: -1, components: ['hsv-ring-color-wheel', 'hsv-slider', 'history'] }],
        },
      },
    },
  });
}

type Direction = 'sent' | 'received';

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
  const words = describe(message.method, message.params as { type?: string } | undefined);
  if (!words) return;
  if (message.type === 'request') openRequests.set(message.id, words);
  console.log(`${speaker} ${message.type === 'request' ? 'asks' : 'tells'} ${words}`);
}

/** Heartbeats go unmentioned, and what comes many times a second. */
function describe(method: string, params: { type?: string } | undefined): string | undefined {
  switch (method) {
    case WebSocketRequestMethod.HandshakeInit:
      return 'to be let in with its token';
    case WebSocketRequestMethod.DeviceUpdateInfo:
      return `to serve the controller ${DEVICE_ID}`;
    case WebSocketRequestMethod.HeartbeatPing:
      return undefined;
    case WebSocketRequestMethod.WindowCreate:
      return 'for a picker window';
    case WebSocketRequestMethod.WindowShow:
      return 'to show the picker beside the cursor';
    case WebSocketNotificationMethod.WindowElectronNotification:
      return params?.type === colorPickDragOutsideType ? undefined : `of "${params?.type}"`;
    default:
      return `"${method}"`;
  }
}
