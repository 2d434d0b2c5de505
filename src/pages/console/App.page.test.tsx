import '../kit/kit.css';
import './console.css';
import { beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { testTransport } from '../../bridge/testTransport';
import { LanguageSync } from '../kit/LanguageSync';
import { playPortalWindows } from '../kit/portal/testPortalWindows';
import { render } from '../testing/render';
import { App } from './App';
import { currentPresetDezuder, currentPresetName } from './presets/currentPreset';
import { setRenamePreset, setSelectedSceneAndPreset } from './presets/sceneList';
import {
  activeResourceKey,
  mappingModulesEditModeEnabled,
  setMappingModulesEditModeEnabled,
} from './resources/resources';
import { MainSync } from './shell/MainSync';
import { MainWindowSkeleton } from './shell/MainWindowSkeleton';
import { Providers } from './shell/Providers';
import { selectUsedKey } from './shell/selectUsedKey';
import { showSampleData } from './testing/sampleData';

beforeEach(async () => {
  await page.viewport(1280, 800);
  playPortalWindows();
  showSampleData();
  render(
    <div className="console h-screen">
      <LanguageSync />
      <Providers>
        <MainWindowSkeleton>
          <App />
        </MainWindowSkeleton>
      </Providers>
    </div>,
  );
});

const signalOf = (shapeId: number) => ({
  deviceId: 'knob',
  sn: '',
  shapeId,
  up: false,
  reverse: false,
  timestamp_us: 0,
});
const button = (name: string) => page.getByRole('button', { name, exact: true });

it('slides to the list and back, and keeps that in the settings', async () => {
  const topOf = (index: number) =>
    document.querySelectorAll('main section')[index]?.getBoundingClientRect().top;
  await expect.poll(() => [topOf(0), topOf(1)]).toEqual([56, 800]);
  await button('List').click();
  await expect.poll(() => [topOf(0), topOf(1)]).toEqual([56 - 744, 56]);
  expect(testTransport.signals.get('file.user-config')).toMatchObject({
    content: { consoleViewMode: 'List' },
  });
  await button('Cards').click();
  await expect.poll(() => topOf(0)).toBe(56);
});

it('shows the used key in the list, though that was out of sight when it was used', async () => {
  await page.viewport(1280, 360);
  const row = () => document.querySelector('[data-preset-list-key="26"]')?.getBoundingClientRect();
  await expect.poll(() => row()?.bottom).toBeGreaterThan(1000);
  selectUsedKey({ ...signalOf(26), up: true });
  // Cards stand above the list.
  await expect.poll(() => Math.round(row()?.bottom ?? Infinity)).toBeLessThan(360 + 304);
  await button('List').click();
  await expect.poll(() => Math.round(row()?.bottom ?? Infinity)).toBeLessThan(360);
});

it('opens and closes a panel by its tab; while cards are arranged, both make room', async () => {
  const widthOfBar = () => document.querySelector('aside')?.getBoundingClientRect().width;
  await button('Macros').click();
  await expect.poll(widthOfBar).toBe(505);
  expect(document.elementFromPoint(1253, 90)?.closest('aside')).toBeTruthy();
  await expect
    .poll(() => {
      // The cards may only now be drawn, and nobody edits them then.
      setMappingModulesEditModeEnabled(true);
      return widthOfBar();
    })
    .toBe(0);
  expect(document.elementFromPoint(1253, 90)?.closest('aside')).toBe(null);
  expect(activeResourceKey.value).toBe('Macro');
  setMappingModulesEditModeEnabled(false);
  await expect.poll(widthOfBar).toBe(505);
  await button('Macros').click();
  await expect.poll(widthOfBar).toBe(0);
});

it('begins and ends to edit the cards also with a double-click', async () => {
  await button('Cards').click();
  await button('Edit cards').dblClick();
  expect(mappingModulesEditModeEnabled.value).toBe(true);
  // It stands where the other was: sooner, its first press would count as one more of the double-click.
  await new Promise(resolve => setTimeout(resolve, 500));
  await button('Cancel').dblClick({ position: { x: 12, y: 12 } });
  expect(mappingModulesEditModeEnabled.value).toBe(false);
});

it('changes its language in the settings, which stay open', async () => {
  await button('Settings').click();
  await page.getByRole('menuitem', { name: 'Settings' }).click();
  await page.getByRole('combobox').click();
  await page.getByRole('option', { name: 'Deutsch' }).click();
  await expect.element(page.getByRole('dialog', { name: 'Sprache' })).toBeVisible();
  await page.getByRole('combobox').click();
  await page.getByRole('option', { name: 'English' }).click();
  await expect.element(page.getByRole('dialog', { name: 'Language' })).toBeVisible();
});

it('logs a refresh of its data that fails', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  testTransport.answer('PresetUpdateData', () => Promise.reject(new Error('No room on the disk')));
  testTransport.answer('BuildInUpdateData', () => {});
  render(<MainSync />);
  await expect.poll(() => log.mock.calls.join()).toContain('No room on the disk');
});

it('keeps the open preset in step with the list of applications', async () => {
  testTransport.answer('PresetUpdateData', () => {});
  testTransport.answer('BuildInUpdateData', () => {});
  render(<MainSync />);
  setRenamePreset(0, 'Sketching');
  await expect.poll(() => currentPresetName.value).toBe('Sketching');
  setSelectedSceneAndPreset(1, 20);
  await expect.poll(() => currentPresetName.value).toBe('Retouching');
  // The first ones of a new preset.
  await expect.poll(() => currentPresetDezuder.value).toHaveLength(8);
});
