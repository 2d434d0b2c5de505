import type { Rectangle } from '../../src/common/geometry';
import { answer, type X11 } from '../../src/desktop/chromium/x11/connectX11';

const SET_MONITOR = 43;
const DELETE_MONITOR = 44;

export interface Monitors {
  plug(name: string, area: Rectangle, isPrimary?: boolean): Promise<void>;
  unplug(name: string): Promise<void>;
}

/** Parts of one virtual screen that count as monitors, for every program that looks. */
export async function plugMonitors({ client, randr, root }: X11): Promise<Monitors> {
  const atomOf = (name: string) => answer<number>(done => client.InternAtom(false, name, done));
  // While one of these has the screen's only output, the screen itself is no monitor.
  let { outputs } = await answer<{ outputs: number[] }>(done => {
    randr.GetScreenResourcesCurrent(root, done);
  });

  /** Missing in the package. */
  function send(request: number, words: number[]): void {
    const data = Buffer.alloc(4 + words.length * 4);
    data.writeUInt8(randr.majorOpcode, 0);
    data.writeUInt8(request, 1);
    data.writeUInt16LE(data.length / 4, 2);
    for (const [index, word] of words.entries()) data.writeUInt32LE(word, 4 + index * 4);
    client.seq_num += 1;
    client.pack_stream.put(data);
    client.pack_stream.submit(false);
  }
  const pair = (low: number, high: number) => low + high * 0x10000;

  return {
    async plug(name, { x, y, width, height }, isPrimary = false) {
      const flags = pair(Number(isPrimary), outputs.length);
      const area = [pair(x, y), pair(width, height), width >> 2, height >> 2];
      send(SET_MONITOR, [root, await atomOf(name), flags, ...area, ...outputs]);
      outputs = [];
    },
    async unplug(name) {
      send(DELETE_MONITOR, [root, await atomOf(name)]);
    },
  };
}
