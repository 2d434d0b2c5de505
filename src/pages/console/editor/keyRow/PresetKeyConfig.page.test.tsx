import '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import type { ReactNode } from 'react';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { keepAim } from '../../../kit/steadyAim';
import { render } from '../../../testing/render';
import { currentPreset } from '../../presets/currentPreset';
import {
  setPresetKeyConfigClearConfig,
  setPresetKeyConfigShortcut,
} from '../../presets/editKeyConfig';
import { presetHistory } from '../../presets/presetHistory';
import { setPresetTagsShortcutDesc } from '../../presets/shortcutRecords';
import { guardDoubleClicks } from '../../shell/guardDoubleClicks';
import { createSamplePreset, showSampleData } from '../../testing/sampleData';
import { TooltipProvider } from '../../ui/Tooltip';
import { CardKeyConfig } from './CardKeyConfig';
import type { CardKeyEditProps } from './CardKeyEdit';
import { PresetKeyConfig } from './PresetKeyConfig';

// Of the sample data: buttons with a function, with a named shortcut; a wheel with two shortcuts
const [BUTTON, NAMED_BUTTON, WHEEL] = [0, 16, 9];

beforeEach(async () => {
  await page.viewport(1200, 800);
  showSampleData();
  presetHistory.clearAll();
  onRowClick.mockClear();
});

const onRowClick = vi.fn();

function showRow({ keyId }: { keyId: number }): HTMLElement {
  return show('w-[720px]', <PresetKeyConfig keyId={keyId} />);
}

function showCardRow(props: CardKeyEditProps): HTMLElement {
  return show('w-72', <CardKeyConfig canEdit {...props} />);
}

function show(width: string, row: ReactNode): HTMLElement {
  return render(
    <TooltipProvider>
      {/* biome-ignore lint/a11y: stands for the row's host, which selects the key. */}
      <div className={`ml-20 pt-40 ${width}`} onClick={onRowClick}>
        {row}
      </div>
    </TooltipProvider>,
  );
}
const button = (name: string) => page.getByRole('button', { name, exact: true });
const entry = (name: string) => page.getByRole('menuitem', { name });
const menus = () => document.querySelectorAll('[role="menu"]').length;
const config = (keyId: number) => currentPreset.value.tableMapping?.keyConfigMap[keyId];
const areas = (row: HTMLElement) =>
  [...row.querySelectorAll('[data-key-action-area]')].map(area => area.textContent);

/** Each change is one step back. */
function expectOneStep(before: unknown): void {
  presetHistory.undo();
  expect(currentPreset.value).toEqual(before);
  expect(presetHistory.canUndo.value).toBe(false);
}

it('swaps the sides of a key, which the row does not take for a click on itself', async () => {
  const before = currentPreset.value;
  const row = showRow({ keyId: WHEEL });
  expect(areas(row)).toEqual(['[CTRL+Z]', '[CTRL+SHIFT+Z]']);
  await button('Swap directions').click();
  await expect.poll(() => areas(row)).toEqual(['[CTRL+SHIFT+Z]', '[CTRL+Z]']);
  expectOneStep(before);
  await expect.poll(() => areas(row)).toEqual(['[CTRL+Z]', '[CTRL+SHIFT+Z]']);
  expect(onRowClick).not.toHaveBeenCalled();
});

it.each([
  ['Layer opacity', false],
  ['Go to the previous layer', false],
  ['Go to the previous layer with the same name', true],
])(
  'shows "%s" in up to two lines beside an open panel, and cut names on hover',
  async (desc, isCut) => {
    setPresetTagsShortcutDesc([{ shortcut: 'X', desc }]);
    const row = show('w-[170px]', <CardKeyConfig canEdit keyId={NAMED_BUTTON} />);
    const name = row.querySelector('[data-key-action-name]') as HTMLElement;
    await expect.poll(() => name.textContent).toBe(`[X] ${desc}`);
    expect(name.scrollHeight > name.clientHeight).toBe(isCut);
    await userEvent.hover(name.parentElement as HTMLElement);
    await expect.element(page.getByRole('tooltip')).toHaveTextContent(isCut ? `[X] ${desc}` : 'X');
  },
);

/** There is no room beside the card, so that its buttons lie over the row. */
function showRowAtEdge(width: string, keyId: number): HTMLElement {
  return show(
    width,
    <div data-row-bar-margin="0">
      <CardKeyConfig canEdit keyId={keyId} />
    </div>,
  );
}

it('tells a name beside it that its own buttons cover', async () => {
  setPresetTagsShortcutDesc([{ shortcut: 'X', desc: 'Opacity' }]);
  const row = showRowAtEdge('w-[115px]', NAMED_BUTTON);
  const side = row.querySelector('[data-key-action-area]') as HTMLElement;
  await userEvent.hover(side, { position: { x: 8, y: 18 } });
  await expect.element(page.getByRole('tooltip')).toHaveTextContent('[X] Opacity');
});

it('is chosen by a click on its end also where its buttons lie over that', async () => {
  const row = showRowAtEdge('w-72', WHEEL);
  await userEvent.click(row, { position: { x: row.offsetWidth - 50, y: row.offsetHeight - 18 } });
  expect(onRowClick).toHaveBeenCalledOnce();
  await expect.element(button('More')).toBeVisible();
});

it('changes levels and direction in a menu that stays open', async () => {
  const before = currentPreset.value;
  showRow({ keyId: WHEEL });
  await button('More').click();
  const reverse = page.getByRole('menuitemcheckbox', { name: 'Reverse' });
  await reverse.click();
  await expect.element(reverse).toBeChecked();
  expect(config(WHEEL)?.rotate).toMatchObject({
    forward: { reverse: true },
    reverse: { reverse: true },
  });
  expectOneStep(before);

  await entry('Vibration').hover();
  await entry('Strong').click();
  expect(config(WHEEL)?.rotate?.vib).toBe(2);
  await expect.poll(() => entry('Strong').element().ariaCurrent).toBe('true');
  expectOneStep(before);
  expect(menus()).toBe(2);
  expect(onRowClick).not.toHaveBeenCalled();

  await userEvent.keyboard('{Escape}');
  await expect.poll(menus).toBe(0);
});

it('changes levels by the keyboard alone', async () => {
  showRow({ keyId: WHEEL });
  (button('More').element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(menus).toBe(1);
  for (const [key, reached] of [
    ['{End}', 'Speed'],
    ['{ArrowRight}', 'Fast'],
    ['{End}', 'Slow'],
  ] as const) {
    await userEvent.keyboard(key);
    await expect.poll(() => document.activeElement?.textContent).toBe(reached);
  }
  await userEvent.keyboard('{Enter}');
  expect(config(WHEEL)?.rotate?.speed).toBe(0);
  expect(menus()).toBe(2);
});

it('goes on from the same key after its shortcuts were named by the keyboard', async () => {
  showRow({ keyId: WHEEL });
  const more = button('More').element() as HTMLElement;
  more.focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Rename');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement).toHaveProperty('value', '[CTRL+Z]');
  await userEvent.keyboard('Undo{Enter}');
  await expect.poll(() => document.activeElement).toBe(more);
});

it('chooses how a button fires, explains each way, and closes the menu', async () => {
  const before = currentPreset.value;
  showRow({ keyId: BUTTON });
  await button('More').click();
  await entry('Button mode').hover();
  const modes = page.getByRole('menuitemradio');
  await modes.nth(2).hover();
  await expect.element(page.getByText('Acts again and again')).toBeVisible();
  await modes.nth(2).click();
  expect(config(BUTTON)?.button?.buttonMode).toBe(3);
  await expect.poll(menus).toBe(0);
  expectOneStep(before);
});

it('closes its menu with a second press on the button, and empties the key with the cross', async () => {
  showRow({ keyId: BUTTON });
  await button('More').click();
  await expect.poll(menus).toBe(1);
  await button('More').click();
  await expect.poll(menus).toBe(0);

  const before = currentPreset.value;
  await button('Clear').click();
  // A key that does nothing has nothing to edit.
  await expect.poll(() => document.querySelectorAll('button svg')).toHaveLength(0);
  expectOneStep(before);
});

it('names the shortcuts of both sides in a field that outlives the menu', async () => {
  const before = currentPreset.value;
  const row = showRow({ keyId: WHEEL });
  await button('More').click();
  await entry('Rename').click();
  await expect.poll(menus).toBe(0);
  await expect.poll(() => document.activeElement).toHaveProperty('value', '[CTRL+Z]');
  // The whole text is selected.
  await userEvent.keyboard('Undo');
  const [, second] = document.querySelectorAll('input');
  await userEvent.fill(second as HTMLElement, '');
  await userEvent.fill(second as HTMLElement, 'Redo');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => areas(row)).toEqual(['Undo', 'Redo']);
  expectOneStep(before);
  expect(onRowClick).not.toHaveBeenCalled();

  await button('More').click();
  await entry('Rename').click();
  await expect.poll(() => document.querySelectorAll('input')).toHaveLength(2);
  await userEvent.keyboard('Other{Escape}');
  await expect.poll(() => document.querySelectorAll('input')).toHaveLength(0);
  expect(currentPreset.value).toEqual(before);
});

it('leaves a name that is not touched as it is stored', async () => {
  const undo = { shortcut: 'CTRL+Z', desc: 'idUndo' };
  const redo = { shortcut: 'CTRL+SHIFT+Z', desc: 'idRedo' };
  showSampleData({ ...createSamplePreset(), tags: [undo, redo] });
  const row = showRow({ keyId: WHEEL });
  await expect.poll(() => areas(row)).toEqual(['Undo', 'Redo']);
  await button('More').click();
  await entry('Rename').click();
  await expect.poll(() => document.activeElement).toHaveProperty('value', 'Undo');
  await userEvent.keyboard('Back{Enter}');
  await expect.poll(() => areas(row)).toEqual(['Back', 'Redo']);
  expect(currentPreset.value.tags).toEqual([{ ...undo, desc: 'Back' }, redo]);
});

it('asks for a name once for each shortcut of the key', async () => {
  const row = showRow({ keyId: WHEEL });
  const rename = async () => {
    await button('More').click();
    await entry('Rename').click();
    await expect.poll(() => document.querySelectorAll('input')).toHaveLength(1);
    await expect.poll(() => document.activeElement?.localName).toBe('input');
  };
  setPresetKeyConfigShortcut(WHEEL, 'CTRL+Z', 'Reverse');
  await rename();
  await userEvent.keyboard('Undo{Enter}');
  await expect.poll(() => areas(row)).toEqual(['Undo', 'Undo']);

  setPresetKeyConfigClearConfig(WHEEL);
  setPresetKeyConfigShortcut(WHEEL, 'CTRL+Y', 'Reverse');
  await rename();
  await userEvent.keyboard('Redo{Enter}');
  await expect.poll(() => areas(row)).toEqual(['Not set', 'Redo']);
});

it('opens its menu on a card at the pointer or beside the row, and tells to which side it belongs', async () => {
  const onCompactActiveActionAreaChange = vi.fn();
  const row = showCardRow({ keyId: WHEEL, onCompactActiveActionAreaChange }).querySelector(
    '[data-preset-key-config-row]',
  ) as HTMLElement;
  const rect = row.getBoundingClientRect();
  const menuCorner = () => {
    const { left, top } = document.querySelector('[role="menu"]')?.getBoundingClientRect() ?? {};
    return [Math.round(left ?? 0), Math.round(top ?? 0)];
  };

  const rightClick = new Promise<MouseEvent>(resolve => {
    document.addEventListener('contextmenu', resolve, { capture: true, once: true });
  });
  await userEvent.click(row, { button: 'right', position: { x: 60, y: 18 } });
  const { clientX, clientY, defaultPrevented } = await rightClick;
  expect(defaultPrevented).toBe(true);
  await expect.poll(menuCorner).toEqual([clientX + 8, clientY]);
  expect(onCompactActiveActionAreaChange).toHaveBeenLastCalledWith('Forward');
  await userEvent.keyboard('{Escape}');
  await expect.poll(menus).toBe(0);
  expect(onCompactActiveActionAreaChange).toHaveBeenLastCalledWith(null);

  await userEvent.hover(row);
  await button('More').click();
  await expect.poll(menuCorner).toEqual([rect.right + 16, rect.top]);
  expect(onCompactActiveActionAreaChange).toHaveBeenLastCalledWith('Reverse');
  await entry('Clear').click();
  await expect.poll(() => areas(row)).toEqual(['Not set', 'Not set']);
  expect(onCompactActiveActionAreaChange).toHaveBeenLastCalledWith(null);
});

it('shows the whole menu also after a right-click near the bottom of the window', async () => {
  await page.viewport(1200, 400);
  const row = showCardRow({ keyId: WHEEL });
  (row.firstElementChild as HTMLElement).style.paddingTop = '350px';
  await userEvent.click(row.querySelector('[data-key-action-area]') as HTMLElement, {
    button: 'right',
  });
  const hidden = () => {
    const menu = document.querySelector('[role="menu"]') as HTMLElement;
    return [menu.scrollHeight - menu.clientHeight, Math.round(menu.getBoundingClientRect().bottom)];
  };
  await expect.poll(hidden).toEqual([0, 400 - 24]);
});

it('leaves the focus in the row only to those who work with the keyboard', async () => {
  const row = showCardRow({ keyId: WHEEL });
  await userEvent.keyboard('{Escape}');
  await userEvent.hover(row.querySelector('[data-preset-key-config-row]') as HTMLElement);
  await button('More').click();
  await expect.poll(menus).toBe(1);
  await userEvent.keyboard('{Escape}');
  await expect.poll(menus).toBe(0);
  expect(document.querySelector('button:focus-visible')).toBe(null);

  await userEvent.keyboard('{Tab}{Tab}{Tab}{Enter}');
  await expect.poll(menus).toBe(1);
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => document.activeElement?.ariaLabel).toBe('More');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Rename');
  await userEvent.keyboard('{ArrowDown}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Clear');
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement?.textContent).toBe('Not set');
});

it('keeps the menu of levels while the pointer is on its icon or in it', async () => {
  showCardRow({ keyId: WHEEL });
  const icon = (index: number) =>
    document.querySelectorAll('[data-compact-action-bar] button')[index] as HTMLElement;
  const bar = document.querySelector('[data-compact-action-bar]') as HTMLElement;
  expect(getComputedStyle(bar).opacity).toBe('0');

  await userEvent.hover(document.querySelector('[data-preset-key-config-row]') as HTMLElement);
  await userEvent.hover(icon(0));
  await button('Off').click();
  expect(config(WHEEL)?.rotate?.vib).toBe(0);
  await expect.poll(() => button('Off').element().ariaCurrent).toBe('true');
  expect(getComputedStyle(bar).opacity).toBe('1');

  await userEvent.hover(icon(1));
  await expect.poll(() => button('Fast').query()).toBeTruthy();
  expect(button('Off').query()).toBe(null);
  await userEvent.hover(document.body, { position: { x: 5, y: 5 } });
  await expect.poll(() => button('Fast').query()).toBe(null);
});

it('opens a menu of levels for a pointer that stays on its icon, at once beside an open one', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  showCardRow({ keyId: WHEEL });
  const [vibration, speed] = document.querySelectorAll('[data-compact-action-bar] button');
  const move = (type: string, icon?: Element, more?: PointerEventInit) =>
    icon?.dispatchEvent(new PointerEvent(type, { bubbles: true, ...more }));
  const enter = (icon?: Element, movementX = 1) => {
    move('pointerover', icon);
    move('pointermove', icon, { movementX });
  };
  const leave = (icon?: Element) => move('pointerout', icon, { relatedTarget: document.body });
  const nextFrame = () => new Promise(requestAnimationFrame);
  const expectNone = async () => {
    await nextFrame();
    await nextFrame();
    expect(button('Off').query()).toBe(null);
  };
  /** Polls would let the time pass. */
  const untilOpen = async (level: string) => {
    while (!button(level).query()) await nextFrame();
  };
  enter(vibration);
  vi.advanceTimersByTime(90);
  await expectNone();
  leave(vibration);
  vi.advanceTimersByTime(1000);
  // The icon has scrolled below the pointer, which moves only then.
  enter(vibration, 0);
  vi.advanceTimersByTime(1000);
  await expectNone();
  move('pointermove', vibration, { movementX: 1 });
  vi.advanceTimersByTime(100);
  await untilOpen('Off');
  leave(vibration);
  enter(speed);
  await untilOpen('Fast');
});

it('chooses its key also where it has just moved below the pointer, but changes nothing there', async () => {
  onTestFinished(guardDoubleClicks());
  // However busy the machine is, the hand is quick.
  vi.spyOn(performance, 'now').mockReturnValue(1000);
  vi.spyOn(Event.prototype, 'timeStamp', 'get').mockReturnValue(1000);
  onTestFinished(() => void vi.restoreAllMocks());
  const row = showRow({ keyId: WHEEL });
  const before = currentPreset.value;
  keepAim();
  row.style.marginTop = '60px';
  await button('Clear').click();
  expect(currentPreset.value).toBe(before);
  await userEvent.click(row.querySelector('[data-key-action-area]') as HTMLElement);
  expect(onRowClick).toHaveBeenCalledOnce();
});

it('shows a named shortcut by its name, and the keys above it', async () => {
  const row = showRow({ keyId: NAMED_BUTTON });
  expect(areas(row)).toEqual(['[X] Swap colours']);
  await userEvent.hover(row.querySelector('[data-key-action-area]') as HTMLElement);
  await expect.poll(() => document.querySelector('[role="tooltip"]')?.textContent).toBe('X');
});
