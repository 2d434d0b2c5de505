import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, test } from 'vitest';
import type { Point, Rectangle } from '../src/common/geometry';
import {
  colorPickMouseInType,
  colorPickResidentMoveType,
  WebSocketRequestMethod,
} from '../src/common/protocol/deviceServiceTexts';
import { type Painter, startPainting } from './desktop/startPainting';
import { canStartXvfb, startXvfb, type VirtualScreen } from './desktop/startXvfb';
import { connectController } from './device-service/connectController';
import { type RunningProgram, startProgram } from './device-service/startProgram';

describe.skipIf(!canStartXvfb())('a picker on a fine screen', () => {
  const folder = mkdtempSync(join(tmpdir(), 'morvane-displays-'));
  let screen: VirtualScreen;
  let painter: Painter;
  let program: RunningProgram;

  beforeAll(async () => {
    screen = await startXvfb('1600x1200');
    painter = await startPainting(screen.name);
    const env = { DISPLAY: screen.name, XDG_CONFIG_HOME: folder, XDG_DATA_HOME: folder };
    program = await startProgram(env);
  });

  afterAll(async () => {
    await program?.stop();
    painter?.leave();
    screen?.stop();
    rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
  });

  // The program runs on, and takes each scale with the next picker.
  test.each([1, 1.25, 1.5, 1.75, 2])(
    'at %d it is where the hand left it, and only there',
    async scale => {
      const { client, root, atom } = painter.x11;
      const settings = `Xft.dpi: ${96 * scale}`;
      client.ChangeProperty(
        0,
        root,
        atom('RESOURCE_MANAGER'),
        client.atoms.STRING as number,
        8,
        settings,
      );

      const deviceId = `at ${scale}`;
      const service = await connectController(program, { deviceId });
      const { windowId } = await service.request(WebSocketRequestMethod.WindowCreate, {
        windowType: 'color-pick',
        deviceId,
        data: { windowMode: 'resident' },
      });
      const relativeLoc = { x: 40, y: 40 };
      const location = { monitorCount: 1, index: 0, isPrimary: true, extraFlag: 0, relativeLoc };
      const config = {
        panelSize: 0,
        // As high as makes no whole pixels at a fractional scale.
        tabs: [{ height: 301, components: ['hsv-slider', 'lab-slider', 'rgb-slider'] }],
        locations: { 1: location },
      };
      await service.request(WebSocketRequestMethod.WindowShow, {
        windowId,
        windowType: 'color-pick',
        data: { windowMode: 'resident', config: { residentModeConfig: config } },
      });
      const pixels = (length: number) => Math.round(length * scale);
      /** To a logical pixel. */
      async function findAt({ x, y }: Point): Promise<Rectangle> {
        let places: Rectangle[] = [];
        const isNear = (found: number, wanted: number) => Math.abs(found - wanted) <= scale;
        await expect
          .poll(async () => {
            places = await painter.findOtherWindows();
            return places.map(found => isNear(found.x, x) && isNear(found.y, y));
          })
          .toEqual([true]);
        return places[0] as Rectangle;
      }
      let place = await findAt({ x: pixels(relativeLoc.x), y: pixels(relativeLoc.y) });
      const titleOf = ({ x, y }: Point) => ({ x: x + pixels(100), y: y + pixels(36) });
      painter.moveTo(titleOf(place));
      await service.waitForType(colorPickMouseInType);

      for (let drag = 0; drag < 10; drag += 1) {
        const step = drag % 2 === 0 ? { x: 51 + drag, y: 14 } : { x: -50, y: -4 - drag };
        const by = ({ x, y }: Point) => ({ x: x + step.x, y: y + step.y });
        const title = titleOf(place);
        const dragged = await painter.pressAbove(title, () => {
          painter.moveTo(by(title));
          return findAt(by(place));
        });
        painter.release();
        await service.waitForType(colorPickResidentMoveType);
        await painter.untilPointerIsFree();
        place = await findAt(dragged);
      }
      await service.request(WebSocketRequestMethod.WindowDestroy, { windowId });
      await expect.poll(() => painter.findOtherWindows()).toEqual([]);
    },
  );
});
