import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { effect } from '@preact/signals-react';
import { useRef } from 'react';
import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import type { KeyConfig } from '../../../../common/preset/keyConfig';
import { useDndDraggable } from '../../../kit/snapSwap/useDndDraggable';
import { render } from '../../../testing/render';
import { getBuiltInFunctionDragData, getShortcutRecordDragData } from '../../assign/dragPayloads';
import { currentPreset } from '../../presets/currentPreset';
import { getPresetKeyConfigShortcutByKeyId } from '../../presets/keyConfigReads';
import { presetHistory } from '../../presets/presetHistory';
import {
  selectedPresetKeyActionArea,
  selectedPresetKeyId,
  setSelectedPresetKey,
  UNSELECTED_PRESET_KEY_ID,
} from '../../presets/selectedKey';
import { builtInFunctionAnchorRequestSignal } from '../../resources/builtInFunctionAnchor';
import { activeResourceKey, setActiveResourceKey } from '../../resources/resources';
import { createSamplePreset, showSampleData } from '../../testing/sampleData';
import { TooltipProvider } from '../../ui/Tooltip';
import { ListModeContainer } from './ListModeContainer';
import { triggerPresetListKeyScrollIntoView } from './presetListKeyScroll';

// Of the sample data: a knob and a button with functions, a wheel with two shortcuts, a macro
const [KNOB, BUTTON, WHEEL, MACRO_BUTTON, FREE_BUTTON, FREE_DIAL] = [4, 0, 9, 17, 18, 15];

const row = (keyId: number) =>
  document.querySelector(`[data-preset-list-key="${keyId}"]`) as HTMLElement;
const side = (keyId: number, area: 'Forward' | 'Reverse') =>
  row(keyId).querySelector(`[data-key-action-area="${area}"]`) as HTMLElement;
const list = () => document.querySelector('[data-preset-list-scroll]') as HTMLElement;
const selected = () => [selectedPresetKeyId.value, selectedPresetKeyActionArea.value];

beforeEach(async () => {
  await page.viewport(1200, 800);
  showSampleData();
  presetHistory.clearAll();
  setSelectedPresetKey(UNSELECTED_PRESET_KEY_ID);
  setActiveResourceKey(null);
});

async function showList(): Promise<void> {
  render(
    <TooltipProvider>
      <DragSource name="function" getData={() => getBuiltInFunctionDragData(3, 'undo', 'key')} />
      <DragSource name="shortcut" getData={() => getShortcutRecordDragData('ctrl+k', 'Keep')} />
      <div className="h-[500px]">
        <ListModeContainer />
      </div>
    </TooltipProvider>,
  );
  await expect.poll(() => row(KNOB)).toBeTruthy();
}

function DragSource({ name, getData }: { name: string; getData: () => Record<string, unknown> }) {
  const elementRef = useRef<HTMLDivElement>(null);
  useDndDraggable({ elementRef, getInitialData: getData });
  return (
    <div ref={elementRef} id={name} className="h-6 w-24">
      {name}
    </div>
  );
}
const drag = (name: string, target: HTMLElement) =>
  userEvent.dragAndDrop(document.getElementById(name) as HTMLElement, target);

/** The keys that show during a drag that they would not take it. */
async function getRefusingKeys(name: string): Promise<number[]> {
  const source = document.getElementById(name);
  const fire = (type: string) =>
    source?.dispatchEvent(
      new DragEvent(type, { bubbles: true, cancelable: true, dataTransfer: new DataTransfer() }),
    );
  const rows = [...document.querySelectorAll<HTMLElement>('[data-preset-list-key]')];
  const refusing = () => rows.filter(key => getComputedStyle(key).opacity !== '1');
  fire('dragstart');
  await expect.poll(refusing).not.toEqual([]);
  const keys = refusing().map(key => Number(key.dataset.presetListKey));
  fire('dragend');
  await expect.poll(refusing).toEqual([]);
  return keys;
}

it('selects a key or one side of it, and opens the panel of what it does', async () => {
  await showList();
  await userEvent.click(side(WHEEL, 'Reverse'));
  expect([...selected(), activeResourceKey.value]).toEqual([WHEEL, 'Reverse', 'Shortcut']);

  await userEvent.click(row(BUTTON), { position: { x: 60, y: 20 } });
  expect([...selected(), activeResourceKey.value]).toEqual([BUTTON, 'Forward', 'Function']);
  expect(builtInFunctionAnchorRequestSignal.value?.keyId).toBe(BUTTON);

  // A macro has no panel yet.
  await userEvent.click(side(MACRO_BUTTON, 'Forward'));
  expect([...selected(), activeResourceKey.value]).toEqual([MACRO_BUTTON, 'Forward', 'Function']);
});

it('gives a dropped function to the key, while all others show whether they would take it', async () => {
  await showList();
  const before = currentPreset.value;
  expect(await getRefusingKeys('function')).toEqual([KNOB, WHEEL, FREE_DIAL, 5]);
  await drag('function', row(FREE_BUTTON));
  await expect.poll(() => row(FREE_BUTTON).textContent).toContain('[Ps] Undo');
  expect([...selected(), activeResourceKey.value]).toEqual([FREE_BUTTON, 'Forward', 'Function']);

  // From then on the selected key alone takes anything.
  expect(await getRefusingKeys('shortcut')).toHaveLength(14);
  await drag('function', row(BUTTON));
  expect(row(BUTTON).textContent).toContain('Brush tool');

  presetHistory.undo();
  expect(currentPreset.value).toEqual(before);
  await expect.poll(() => row(FREE_BUTTON).textContent).toContain('Not set');
});

it('gives a dropped shortcut to the side under the pointer', async () => {
  await showList();
  const seen: string[] = [];
  const stop = effect(() => {
    const [keyId, area] = [selectedPresetKeyId.value, selectedPresetKeyActionArea.value];
    if (keyId === FREE_DIAL) seen.push(getPresetKeyConfigShortcutByKeyId(keyId, area));
  });
  await drag('shortcut', side(FREE_DIAL, 'Reverse'));
  await expect.poll(() => side(FREE_DIAL, 'Reverse').textContent).toBe('[CTRL+K]');
  // The panel would forget a recorded shortcut for a key that is selected before it has that.
  expect(seen).toEqual(['CTRL+K']);
  stop();
  expect(side(FREE_DIAL, 'Forward').textContent).toBe('Not set');
  expect([...selected(), activeResourceKey.value]).toEqual([FREE_DIAL, 'Reverse', 'Shortcut']);
  presetHistory.undo();
  await expect.poll(() => side(FREE_DIAL, 'Reverse').textContent).toBe('Not set');

  // Between the sides nobody knows which one is meant.
  await drag(
    'shortcut',
    row(FREE_DIAL).querySelector('[aria-label="Swap directions"]') as HTMLElement,
  );
  expect(presetHistory.canUndo.value).toBe(false);
});

it('gives a dropped shortcut to one press of a button whose presses take turns', async () => {
  const preset = createSamplePreset();
  const config = preset.tableMapping?.keyConfigMap[FREE_BUTTON] as KeyConfig;
  const action = { kind: 1, id: -1, reverse: false } as const;
  const [forward, reverse] = [
    { ...action, shortcut: 'B' },
    { ...action, shortcut: 'E' },
  ];
  Object.assign(config, { configMode: 3, button: { buttonMode: 4, forward, reverse } });
  showSampleData(preset);
  await showList();
  await drag('shortcut', side(FREE_BUTTON, 'Reverse'));
  await expect.poll(() => side(FREE_BUTTON, 'Reverse').textContent).toBe('[CTRL+K]');
  expect(side(FREE_BUTTON, 'Forward').textContent).toBe('[B]');
});

it('brings a key into its middle on request, as often as it is asked', async () => {
  await showList();
  const middle = (element: HTMLElement) => {
    const { top, height } = element.getBoundingClientRect();
    return Math.round(top + height / 2);
  };
  for (let time = 0; time < 2; time++) {
    list().scrollTop = list().scrollHeight;
    triggerPresetListKeyScrollIntoView(FREE_BUTTON);
    await expect.poll(() => Math.abs(middle(row(FREE_BUTTON)) - middle(list()))).toBeLessThan(2);
  }
  triggerPresetListKeyScrollIntoView(KNOB);
  await expect.poll(() => list().scrollTop).toBe(0);
});

it('begins at the top of another preset', async () => {
  await showList();
  list().scrollTop = 100;
  presetHistory.update(({ content }) => {
    content.name = 'Renamed';
  });
  await new Promise(requestAnimationFrame);
  expect(list().scrollTop).toBe(100);
  showSampleData({ ...createSamplePreset(), tableId: 20 });
  await expect.poll(() => list().scrollTop).toBe(0);
});

it('continues a category without a name in the look of the one before', async () => {
  const preset = createSamplePreset();
  showSampleData({
    ...preset,
    presetConf: {
      categories: [
        { name: 'id822', items: [0], foldItems: [3] },
        { name: '', items: [16], foldItems: [] },
        { name: 'id821', items: [], foldItems: [] },
      ],
    },
  });
  render(
    <TooltipProvider>
      <ListModeContainer />
    </TooltipProvider>,
  );
  await expect.poll(() => document.querySelectorAll('h2')).toHaveLength(2);
  const boxes = [...document.querySelectorAll('.list-box')];
  expect(boxes.map(box => box.children.length)).toEqual([2, 1]);
  expect(boxes.map(box => getComputedStyle(box).backgroundColor)[1]).toBe(
    getComputedStyle(boxes[0] as Element).backgroundColor,
  );
  expect(document.querySelectorAll('nav button')).toHaveLength(2);
});
