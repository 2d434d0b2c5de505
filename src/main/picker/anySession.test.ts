import { expect, test } from 'vitest';
import { createSeededRandom } from '../../common/createSeededRandom';
import { DEFAULT_THEME } from '../../common/picker/theme';
import type { ColorPickConfigPayload } from '../../common/picker/windowRecords';
import { SWATCH_CARDS_SIGNAL_KEY } from '../../common/protocol/swatchCardConfig';
import type { RecordedWindow } from '../../desktop/recording/recordedWindow';
import { getSignal } from '../shell/sharedValues';
import { createManagedColorPickWindow } from './life/createWindow';
import { destroyManagedColorPickWindow, hideManagedColorPickWindow } from './life/hideWindow';
import type { ShowRequestData } from './life/showData';
import { showManagedColorPickWindow } from './life/showWindow';
import { prepareFirstPicker, prepareNextPicker } from './life/waitingPicker';
import { connectDevice, startPickers } from './testPickers';

// Controllers open, show, hide and close pickers without waiting for anything, and pages crash. Whatever the
// order: once all is quiet, each picker is there for its own controller only, and its page shows what was
// said last, wherever the page has come from. SESSIONS=5000 plays for longer.

const SESSIONS = Number(process.env.SESSIONS ?? 100);
const STEPS = 20;
/** In milliseconds. The next window is prepared after 3000. */
const PAUSES = [0, 0, 30, 300, 1000, 5000];
/** After more of them a window is closed. */
const MAX_CRASHES = 5;

/** What pages make of their configurations. */
function playPages() {
  const pages = new Map<number, { tabs: string; theme: string; heard: number; revision: number }>();
  const blank = { tabs: 'own', theme: DEFAULT_THEME };

  function meet({ id, page }: RecordedWindow) {
    const known = pages.get(id);
    if (known) return known;
    const state = { ...blank, heard: 0, revision: 0 };
    pages.set(id, state);
    page.on('loadingStarted', () => Object.assign(state, blank));
    return state;
  }

  return {
    /** Takes in what has come since the last call. */
    listen(window: RecordedWindow) {
      const state = meet(window);
      const payloads = window.page.received<[ColorPickConfigPayload]>('ColorPickConfigChanged');
      for (const [payload] of payloads.slice(state.heard)) {
        const { tabConfig, config, revision } = payload;
        state.tabs = tabConfig?.[0]?.components[0] ?? state.tabs;
        state.theme = config.theme ?? DEFAULT_THEME;
        state.revision = revision;
      }
      state.heard = payloads.length;
      return state;
    },
  };
}

async function playSession(seed: number): Promise<void> {
  const random = createSeededRandom(seed);
  const pick = <Item>(items: readonly Item[]) => items[Math.floor(random() * items.length)] as Item;
  const { system, device, end } = startPickers({ pageLoadMs: 400 });
  const devices = [device.deviceId, connectDevice('second knob').deviceId];
  const pages = playPages();
  const listen = () => system.windows.all().map(pages.listen);
  const acknowledge = () => {
    for (const window of system.windows.all()) {
      window.page.sendOneWay('ColorPickConfigApplied', pages.listen(window).revision);
    }
  };
  prepareFirstPicker();

  /** What is to be true of each picker that there is. */
  const pickers = new Map<
    number,
    { owner: string; visible: boolean; tabs: string; theme: string }
  >();
  let cards: ShowRequestData['swatchCardConfigs'];
  let crashes = 0;
  const answers: Promise<unknown>[] = [];

  const actions = {
    create() {
      const deviceId = pick(devices);
      const application = pick(['PS', 'SAI'] as const);
      const { windowId, created } = createManagedColorPickWindow(deviceId, {
        application,
        windowMode: 'temporary',
      });
      const owner = `${deviceId} ${application}`;
      expect(created).toBe(![...pickers.values()].some(picker => picker.owner === owner));
      if (created) {
        expect(pickers.has(windowId)).toBe(false);
        pickers.set(windowId, { owner, visible: false, tabs: 'own', theme: DEFAULT_THEME });
      } else expect(pickers.get(windowId)?.owner).toBe(owner);
    },
    show() {
      const [windowId, picker] = pick([...pickers]) ?? [];
      if (!windowId || !picker) return;
      const [tabs, theme, title] = [
        pick([undefined, 'hsv-slider', 'rgb-slider']),
        pick([undefined, 0, 1]),
        pick([undefined, undefined, 'Skin', 'Leaves']),
      ];
      const data: ShowRequestData = {
        windowMode: 'temporary',
        config: { tempModeConfig: { theme, ...(tabs && { tabs: [{ components: [tabs] }] }) } },
        ...(title && { swatchCardConfigs: [{ id: 1, title, colors: [] }] }),
      };
      const deviceId = picker.owner.replace(/ \w+$/, '');
      const shown = showManagedColorPickWindow(deviceId, windowId, { data });
      answers.push(shown.then(() => prepareNextPicker(windowId)));
      picker.visible = true;
      picker.tabs = tabs ?? picker.tabs;
      if (theme !== undefined) picker.theme = theme === 1 ? 'light' : 'dark';
      cards = data.swatchCardConfigs ?? cards;
    },
    hide() {
      const [windowId, picker] = pick([...pickers]) ?? [];
      if (!windowId || !picker) return;
      hideManagedColorPickWindow(device.deviceId, windowId);
      picker.visible = false;
    },
    destroy() {
      const [windowId] = pick([...pickers]) ?? [];
      if (!windowId) return;
      destroyManagedColorPickWindow(device.deviceId, windowId);
      pickers.delete(windowId);
    },
    async showUnknown() {
      const windowId = pick(system.windows.all())?.id;
      if (!windowId || pickers.has(windowId)) return;
      await expect(showManagedColorPickWindow(device.deviceId, windowId, {})).rejects.toThrow();
    },
    crash() {
      crashes += 1;
      if (crashes <= MAX_CRASHES) pick(system.windows.all())?.page.lose();
    },
    acknowledge,
  };

  const steps: string[] = [];
  for (let step = 0; step < STEPS; step++) {
    const name = pick([
      'create',
      'show',
      'show',
      ...Object.keys(actions),
    ] as (keyof typeof actions)[]);
    const pause = pick(PAUSES);
    steps.push(`${name} ${pause}`);
    await actions[name]();
    listen();
    await system.clock.advance(pause);
    listen();
  }
  for (let moment = 0; moment < 5; moment++) {
    acknowledge();
    await system.clock.advance(1000);
  }
  await Promise.all(answers);

  const told = `seed ${seed}: ${steps.join(', ')}`;
  for (const [windowId, { visible, tabs, theme }] of pickers) {
    const window = system.windows.byId(windowId) as RecordedWindow;
    expect(window.isVisible(), told).toBe(visible);
    if (visible) expect(pages.listen(window), told).toMatchObject({ tabs, theme });
  }
  expect(getSignal(SWATCH_CARDS_SIGNAL_KEY)?.value, told).toEqual(cards);
  await end();
}

test('pickers are as they were told last, after anything in any order', async () => {
  for (let seed = 1; seed <= SESSIONS; seed++) await playSession(seed);
});
