import { expect, it, vi } from 'vitest';
import { createSeededRandom } from '../../common/createSeededRandom';
import type { Point, Rectangle } from '../../common/geometry';
import type { OperatingSystem } from '../../desktop/desktop';
import { onElectron } from '../../desktop/recording/onElectron';
import { isResidentActive } from '../registry/lookups';
import { hideManagedColorPickWindow } from './life/hideWindow';
import { pressPanelEdge, startPickers } from './testPickers';

// The user, the page, the device service and the displays act on a picker window without waiting for each
// other. In whatever order they do: once all is quiet, the window has the size of its last layout and
// stands where it is pinned.

vi.mock('electron', () => import('../../desktop/recording/electronStandIn'));

const systems: [name: string, os: OperatingSystem, through?: typeof onElectron][] = [
  ['Windows', 'win32'],
  ['Windows, through Electron', 'win32', onElectron],
  ['macOS', 'darwin'],
  ['macOS, through Electron', 'darwin', onElectron],
  ['Linux', 'linux'],
];

const SEQUENCES = 100;
const STEPS = 14;
/** In milliseconds; a layout's animation takes 240. */
const PAUSES = [0, 4, 16, 60, 150, 300];

/** After more of them the window is closed. */
const MAX_CRASHES = 10;

const laptop = { bounds: { x: 0, y: 0, width: 1920, height: 1080 } };
const tablet = { bounds: { x: 1920, y: 0, width: 1280, height: 720 } };
const wide = { bounds: { x: 0, y: -1200, width: 1920, height: 1200 } };

it.each(systems)(
  'a picker window comes to rest after anything in any order on %s',
  async (_name, os, through) => {
    const { system, device, open, end } = startPickers({ os, displays: [laptop] }, through);
    const { clock, displays, input } = system;

    for (let seed = 1; seed <= SEQUENCES; seed++) {
      const random = createSeededRandom(seed);
      const pick = <Item>(items: readonly Item[]) =>
        items[Math.floor(random() * items.length)] as Item;
      const somewhere = (): Point => {
        const { x, y, width, height } = pick(displays.all()).bounds;
        return { x: x + random() * width - 100, y: y + random() * height - 50 };
      };

      displays.setCursor({ x: 900, y: 700 });
      const { page, window, entry, show } = await open(pick(['temporary', 'resident']));
      await show();

      /** What the page draws for. */
      let planned: Rectangle | undefined;
      let crashes = 0;
      let drop: (() => void) | undefined;
      const plan = (options?: object) => {
        const layoutMode = pick(['work', 'work', 'edit']);
        const metrics = { contentWidth: 220, contentHeight: 200 + random() * 500, layoutMode };
        return page.request<Rectangle>('ColorPickWindowSetLayoutMetrics', metrics, options);
      };
      const actions = {
        show,
        hide: () => hideManagedColorPickWindow(device.deviceId, window.id),
        async planLayout() {
          planned = await plan();
        },
        async applyLayout() {
          const options = pick([{}, { animate: false }, { immediate: true }]);
          if (planned) await page.request('ColorPickWindowApplyLayoutBounds', planned, options);
          planned = undefined;
        },
        async layOutAtOnce() {
          await plan({ applyBounds: true });
          planned = undefined;
        },
        async pin() {
          if (entry.windowMode === 'resident') return;
          const patch = { isResident: !entry.config.isResident };
          await page.request('ColorPickWindowUpdateConfig', patch);
        },
        grab() {
          if (drop || !window.isVisible() || !window.isMovable()) return;
          input.press();
          page.sendOneWay('ColorPickWindowStartMove');
          drop = () => {
            input.release();
            page.sendOneWay('ColorPickWindowFinishMove');
          };
        },
        drag() {
          if (!drop || !window.isVisible()) return;
          page.sendOneWay('ColorPickWindowSetPosition', { ...somewhere(), dragging: true });
        },
        drop() {
          drop?.();
          drop = undefined;
        },
        async crash() {
          crashes += 1;
          if (crashes > MAX_CRASHES) return;
          page.lose();
          await clock.advance(pick(PAUSES));
          // As every page does when it starts.
          await actions.layOutAtOnce();
        },
        changeDisplays() {
          const [, second] = displays.all();
          if (second && !drop) displays.remove(second.id);
          else if (!drop) displays.add(tablet);
        },
      };

      const steps: string[] = [];
      for (let step = 0; step < STEPS; step++) {
        const name = pick(Object.keys(actions) as (keyof typeof actions)[]);
        const pause = pick(PAUSES);
        steps.push(`${name} ${pause}`);
        await actions[name]();
        await clock.advance(pause);
      }
      actions.drop();
      await actions.applyLayout();
      await clock.advance(3000);

      const { x, width, height } = window.getBounds();
      const { residentX = x } = entry.config;
      // A window whose display is gone waits elsewhere.
      const isAtItsPlace =
        !isResidentActive(entry) || entry.pin.state === 'displaced' || Math.abs(residentX - x) <= 8;
      expect(
        { size: { width, height }, smallestSize: window.getMinimumSize(), isAtItsPlace },
        `seed ${seed}: ${steps.join(', ')}`,
      ).toEqual({
        size: entry.layout.size ?? { width: 220, height: 312 },
        smallestSize: { width, height },
        isAtItsPlace: true,
      });

      await end();
      for (const { id } of displays.all().slice(1)) displays.remove(id);
      await clock.advance(5000);
    }
  },
);

// What keeps a pinned window away from its place may begin and end at any time. When all of it is over and
// the displays are those of the beginning, the window stands where the user has put it.
it.each(systems)(
  'a pinned window returns to its place after anything in any order on %s',
  async (_name, os, through) => {
    const { system, device, open, end } = startPickers(
      { os, displays: [laptop, tablet, wide] },
      through,
    );
    const { clock, displays, input } = system;
    const others = [tablet, wide];

    for (let seed = 1; seed <= SEQUENCES; seed++) {
      const random = createSeededRandom(seed);
      const pick = <Item>(items: readonly Item[]) =>
        items[Math.floor(random() * items.length)] as Item;
      displays.setCursor({ x: 900, y: 700 });
      const windowMode = pick(['temporary', 'resident'] as const);
      const { page, window, show } = await open(windowMode);
      await show();
      await page.request('ColorPickWindowUpdateConfig', { isResident: true });

      await clock.advance(300);

      const { x, y } = pick(displays.all()).bounds;
      const place = { x: x + 100 + Math.round(random() * 800), y: y + 100 };
      const drag = window.grab();
      drag.moveTo({ x: place.x, y: place.y + 10 });
      await clock.advance(20);
      drag.moveTo(place);
      await clock.advance(20);
      drag.drop();
      await clock.advance(1000);

      /** The device service sends what it has heard last. */
      const showAgain = () => {
        const locations = device.notices.at(-1)?.data.locations as never;
        return show(
          windowMode === 'resident' ? { config: { residentModeConfig: { locations } } } : undefined,
        );
      };
      const hold = (isHeld: boolean) =>
        page.request('ColorPickWindowSetResidentMode', { isResident: !isHeld });
      /** Displays are remembered by their order, so the last one goes first. */
      const plugIn = async () => {
        const next = others[displays.all().length - 1];
        if (next) displays.add(next);
        await clock.advance(20);
      };
      const unplug = async () => {
        const last = displays.all().slice(1).at(-1);
        if (last) displays.remove(last.id);
        await clock.advance(20);
      };
      let isResizing = false;
      let isEditing = false;
      /** Editing takes more room than there may be beside the window. */
      const edit = (begins: boolean) => {
        if (isResizing) return;
        isEditing = begins;
        const metrics = begins
          ? { contentWidth: 560, contentHeight: 700, layoutMode: 'edit' }
          : { contentWidth: 212, contentHeight: 312, layoutMode: 'work' };
        return page.request('ColorPickWindowSetLayoutMetrics', metrics, { applyBounds: true });
      };
      let crashes = 0;
      const actions = {
        edit: () => edit(true),
        endEdit: () => edit(false),
        crash() {
          crashes += 1;
          if (crashes <= MAX_CRASHES) page.lose();
        },
        show: showAgain,
        hide: () => hideManagedColorPickWindow(device.deviceId, window.id),
        hold: () => hold(true),
        release: () => hold(false),
        moveCursor: () => displays.setCursor({ x: random() * 1900, y: random() * 1000 }),
        pressEdge() {
          if (isResizing || isEditing || !window.isVisible()) return;
          isResizing = true;
          const { y: top } = window.getBounds();
          displays.setCursor({ x: 0, y: top });
          input.press();
          pressPanelEdge({ page }, { edge: 'top', pointerScreenY: top });
        },
        letGoOfEdge() {
          if (isResizing) input.release();
          isResizing = false;
        },
        plugIn,
        unplug,
      };

      const steps: string[] = [];
      for (let step = 0; step < STEPS; step++) {
        const name = pick(Object.keys(actions) as (keyof typeof actions)[]);
        const pause = pick([...PAUSES, 3000]);
        steps.push(`${name} ${pause}`);
        await actions[name]();
        await clock.advance(pause);
      }
      actions.letGoOfEdge();
      await clock.advance(1000);
      while (displays.all().length <= others.length) await plugIn();
      await clock.advance(5000);
      await hold(false);
      await edit(false);
      await showAgain();
      await clock.advance(1000);
      expect(window.getBounds(), `seed ${seed}, ${windowMode}: ${steps.join(', ')}`).toMatchObject(
        place,
      );
      await end();
    }
  },
);
