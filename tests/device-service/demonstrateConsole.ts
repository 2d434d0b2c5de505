import { setTimeout } from 'node:timers/promises';
import { connectController } from './connectController';
import { tellInPlainWords } from './plainWords';
import { type ControllerKeys, playKeys } from './playKeys';
import type { ServerAddress } from './startProgram';

const DEVICE_ID = 'demo-controller';
const PAUSE_MS = 6000;

/** What somebody does who tries out the controller, with the ids of its keys. */
const MOVES: [words: string, keyId: number, use: (keys: ControllerKeys, keyId: number) => void][] =
  [
    ['turns the knob to the right', 4, (keys, id) => keys.turn(id)],
    ['presses the tall button', 0, (keys, id) => keys.press(id)],
    ['turns the scroll wheel', 9, (keys, id) => keys.turn(id)],
    ['presses the arrow that points up', 16, (keys, id) => keys.press(id)],
    ['turns the knob while the side button is down', 8, (keys, id) => keys.turn(id, true)],
    ['presses the short button', 3, (keys, id) => keys.press(id)],
  ];

/** The controller is there, and now and then one of its keys is used: the console selects it. */
export async function demonstrateConsole(program: ServerAddress): Promise<void> {
  const connection = await connectController(
    program,
    { deviceId: DEVICE_ID, sku: 'demo', modelName: 'Demonstration controller' },
    tellInPlainWords,
  );
  const keys = playKeys(connection, DEVICE_ID);
  for (;;) {
    for (const [words, keyId, use] of MOVES) {
      await keys.untilWanted(keyId);
      await setTimeout(PAUSE_MS);
      console.log(`The user ${words}: the console selects that key`);
      use(keys, keyId);
    }
  }
}
