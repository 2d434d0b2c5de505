import {
  mkdir,
  mkdtemp,
  readdir,
  readFile,
  rename,
  rm,
  symlink,
  writeFile,
} from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { setImmediate as nextTurn } from 'node:timers/promises';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { SceneListEntry } from '../../../common/preset/sceneList';
import { installDesktop } from '../../../desktop/current';
import type { OperatingSystem } from '../../../desktop/desktop';
import { createRecordingDesktop } from '../../../desktop/recording/createRecordingDesktop';
import { flushSignalFiles, setupIpcSignals } from '../signalStore';
import { getAllPresets } from './addMissingPresets';
import { getSceneListFilePath } from './defaultSceneList';
import { setupBuildIn } from './setupBuildIn';
import { setupPreset } from './setupPreset';

const replaceFile = vi.hoisted(() => vi.fn());
vi.mock('../replaceFile', async importActual => {
  const actual = await importActual<typeof import('../replaceFile')>();
  return { ...actual, replaceFile: replaceFile.mockImplementation(actual.replaceFile) };
});

const { replaceFile: replace } =
  await vi.importActual<typeof import('../replaceFile')>('../replaceFile');

let folder: string;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'console-data-'));
  replaceFile.mockImplementation(replace);
});
afterEach(() => rm(folder, { recursive: true }));

async function ship(files: Record<string, unknown>) {
  await rm(join(folder, 'resources'), { recursive: true, force: true });
  for (const [name, content] of Object.entries(files)) {
    const path = join(folder, 'resources', `${name}.json`);
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, JSON.stringify(content));
  }
}
const pathOf = (name: string) => join(folder, '.mv-tmp', `${name}.json`);
const stored = async (name: string) => JSON.parse(await readFile(pathOf(name), 'utf8'));

async function start(os: OperatingSystem = 'win32') {
  const resources = join(folder, 'resources');
  const system = createRecordingDesktop({
    os,
    app: { folders: { perUser: folder, applicationData: folder, resources } },
  });
  installDesktop(system);
  setupIpcSignals();
  setupPreset();
  setupBuildIn();
  const { page } = system.windows.create({ width: 200, height: 200 });
  page.load({ page: 'picker' });
  await system.clock.advance(20);
  return page;
}

const preset = (tableId: number, name = `${tableId}`) => ({ tableId, name, tableMapping: {} });
/** In a later release. */
const newer = (tableId: number, name?: string) => ({ ...preset(tableId, name), tags: [] });

describe('the presets', () => {
  it('are there after the first start', async () => {
    await ship({ 'presets/0': preset(0), 'presets/1': preset(1) });
    const page = await start();
    await Promise.all([page.request('PresetUpdateData'), page.request('PresetUpdateData')]);
    expect(await stored('presets/1')).toEqual(preset(1));
    // What the signal store has made in place of a damaged file.
    await writeFile(pathOf('presets/1'), JSON.stringify({ tableId: 1, name: 'Mine' }));
    await page.request('PresetUpdateData');
    expect(await stored('presets/1')).toEqual(preset(1, 'Mine'));
    expect(
      (await stored('presets/scene-list')).map((scene: SceneListEntry) => scene.processName),
    ).toEqual(['', 'Adobe Photoshop', 'CLIP STUDIO PAINT']);
  });

  it('of a new release replace only what the user has not edited', async () => {
    await ship({ 'presets/0': preset(0), 'presets/1': preset(1), 'presets/13': preset(13) });
    await (await start()).request('PresetUpdateData');
    const scenes: SceneListEntry[] = await stored('presets/scene-list');
    const own = scenes.reverse().map(scene => ({ ...scene, selected: scene.sceneId === 2 }));
    (own[0]?.presets ?? [])[0] = { ...preset(13, 'My photos'), pluginId: 16 };
    await writeFile(pathOf('presets/scene-list'), JSON.stringify(own));
    await writeFile(pathOf('presets/0'), JSON.stringify({ ...preset(0), macros: [] }));
    // As the signal store writes what the user has only renamed.
    await writeFile(pathOf('presets/1'), JSON.stringify(preset(1, 'Mine'), null, 2));

    await ship({
      'presets/0': preset(0, 'new'),
      'presets/1': newer(1, 'new'),
      'presets/2': preset(2, 'new'),
      'presets/5': preset(5, 'new'),
      'presets/13': preset(13),
      'presets/130401': preset(130401, 'new'),
    });
    await (await start()).request('PresetUpdateData');
    expect(await stored('presets/0')).toEqual({ ...preset(0), macros: [] });
    expect(await stored('presets/1')).toEqual(newer(1, 'Mine'));
    expect(await stored('presets/130401')).toEqual(preset(130401, 'new'));
    const merged: SceneListEntry[] = await stored('presets/scene-list');
    expect(
      merged.map(({ sceneId, selected, selectedTableId, presets }) => [
        sceneId,
        selected,
        selectedTableId,
        presets?.map(({ name, subPresets }) => [name, subPresets?.map(sub => sub.tableId)]),
      ]),
    ).toEqual([
      [3, false, 13, [['My photos', [130401]]]],
      [
        2,
        true,
        1,
        [
          ['1', undefined],
          ['new', undefined],
        ],
      ],
      [1, false, 0, [['0', undefined]]],
      [0, false, -1, undefined],
      [4, false, 2, [['new', undefined]]],
    ]);
  });

  it('are whole when one of them cannot be written, and the next try ends it', async () => {
    await ship({ 'presets/0': preset(0), 'presets/1': preset(1) });
    await (await start()).request('PresetUpdateData');
    await ship({ 'presets/0': newer(0), 'presets/1': newer(1) });
    const page = await start();
    replaceFile.mockImplementation((path: string, content: string) =>
      path.endsWith('0.json') ? Promise.reject(new Error('disk full')) : replace(path, content),
    );
    await expect(page.request('PresetUpdateData')).rejects.toThrow('disk full');
    expect([await stored('presets/0'), await stored('presets/1')]).toEqual([preset(0), newer(1)]);
    replaceFile.mockImplementation(replace);
    await page.request('PresetUpdateData');
    expect(await stored('presets/0')).toEqual(newer(0));
  });

  it('of a new release come whatever has happened to single files', async () => {
    await ship({ 'presets/0': preset(0), 'presets/1': preset(1), 'presets/13': preset(13) });
    await (await start()).request('PresetUpdateData');
    await writeFile(pathOf('presets/shipped-presets'), '{ "0.json": null, "13.json": 5 }');
    // As unreadable as a file can be for every user.
    await rm(pathOf('presets/1'));
    await mkdir(pathOf('presets/1'));
    const scenes: SceneListEntry[] = await stored('presets/scene-list');
    const damaged = [null, ...scenes.map(scene => ({ ...scene, presets: null }))];
    await writeFile(pathOf('presets/scene-list'), JSON.stringify(damaged));

    await ship({ 'presets/0': preset(0), 'presets/1': preset(1), 'presets/2': preset(2) });
    await (await start()).request('PresetUpdateData');
    expect(await stored('presets/2')).toEqual(preset(2));
    const merged: SceneListEntry[] = await stored('presets/scene-list');
    expect(merged.flatMap(({ presets = [] }) => presets.map(({ tableId }) => tableId))).toEqual([
      0, 1, 2,
    ]);
  });

  it('keep the names that the user gave them when the list is lost, also after a new release', async () => {
    await ship({ 'presets/13': preset(13), 'presets/130401': preset(130401) });
    const page = await start();
    await page.request('PresetUpdateData');
    const file = { saveFileName: 'scene-list', saveFilePath: 'presets', isLoaded: true };
    const nameAll = async (getName: (tableId: number) => string) => {
      const content: SceneListEntry[] = await stored('presets/scene-list');
      for (const entry of getAllPresets(content)) entry.name = getName(entry.tableId);
      await page.request('IpcSignalSet', 'file.scene-list', { ...file, content });
      await flushSignalFiles();
    };
    await nameAll(tableId => `Mine ${tableId}`);
    // As pages read a list without them.
    await nameAll(() => '');

    await ship({ 'presets/13': newer(13), 'presets/130401': preset(130401) });
    await page.request('PresetUpdateData');
    expect(await stored('presets/13')).toEqual(newer(13, 'Mine 13'));
    const named: SceneListEntry[] = await stored('presets/scene-list');
    expect(getAllPresets(named).map(({ name }) => name)).toEqual(['Mine 13', 'Mine 130401']);
    await rm(pathOf('presets/scene-list'));
    await (await start()).request('PresetUpdateData');
    const [, { presets }] = await stored('presets/scene-list');
    expect(presets).toEqual([
      expect.objectContaining({
        name: 'Mine 13',
        subPresets: [expect.objectContaining({ name: 'Mine 130401' })],
      }),
    ]);
  });

  it.each([
    ['at the start', false],
    ['later', true],
  ])('stay as the user has made them when their folder is out of reach %s', async (_, isLater) => {
    await ship({ 'presets/0': preset(0), 'presets/1': preset(1), 'presets/13': preset(13) });
    await (await start()).request('PresetUpdateData');
    const own = { ...preset(1, 'Mine'), macros: [] };
    await writeFile(pathOf('presets/1'), JSON.stringify(own));
    const list = (await readFile(getSceneListFilePath(), 'utf8')).replace(
      '"name": "1"',
      '"name": "Mine"',
    );
    await writeFile(getSceneListFilePath(), list);

    await ship({ 'presets/0': newer(0), 'presets/1': newer(1), 'presets/13': newer(13) });
    let page = await start();
    const open = (fileName: string, content: unknown) => {
      const file = { saveFileName: fileName, saveFilePath: 'presets', content, isLoaded: false };
      return page.request('IpcSignalSet', `file.${fileName}`, file);
    };
    if (isLater) await open('scene-list', []);
    const presets = dirname(pathOf('presets/0'));
    await rename(presets, join(folder, 'away'));
    await symlink(join(folder, 'drive'), presets);
    if (!isLater) page = await start();
    await open('scene-list', []);
    await open('1', { tableId: 1 });
    await expect(page.request('PresetUpdateData')).rejects.toThrow('ENOENT');

    await rename(join(folder, 'away'), join(folder, 'drive'));
    await flushSignalFiles();
    await page.request('PresetUpdateData');
    expect(await stored('presets/1')).toEqual(own);
    expect(await stored('presets/13')).toEqual(newer(13));
    expect(await readFile(getSceneListFilePath(), 'utf8')).toBe(list);
  });

  it('come with their scenes also while the user chooses another one', async () => {
    await ship({ 'presets/0': preset(0), 'presets/1': preset(1) });
    await (await start()).request('PresetUpdateData');
    // Some editors put a byte-order mark first.
    const list = await readFile(getSceneListFilePath(), 'utf8');
    await writeFile(getSceneListFilePath(), `\uFEFF${list}`);

    await ship({ 'presets/0': preset(0), 'presets/1': preset(1), 'presets/2': preset(2) });
    const page = await start();
    const set = (content: unknown, isLoaded: boolean) =>
      page.request('IpcSignalSet', 'file.scene-list', {
        ...{ saveFileName: 'scene-list', saveFilePath: 'presets' },
        ...{ content, isLoaded },
      }) as Promise<{ content: SceneListEntry[] }>;
    const { content: scenes } = await set([], false);
    const select = (sceneId: number) =>
      set(
        scenes.map(scene => ({ ...scene, selected: scene.sceneId === sceneId })),
        true,
      );
    replaceFile.mockImplementationOnce(async (path: string, content: string) => {
      await select(0);
      // So soon after the other change, this one waits for its write.
      await select(2);
      await writeFile(path, content);
    });
    await page.request('PresetUpdateData');
    const { content } = await set([], false);
    expect(content.map(({ processName, selected }) => [processName, selected])).toEqual([
      ['', false],
      ['Adobe Photoshop', false],
      ['CLIP STUDIO PAINT', true],
      ['DaVinci Resolve', false],
    ]);
    expect(await stored('presets/scene-list')).toEqual(content);
  });

  it('keep an edit that is made while a refresh writes them', async () => {
    await ship({ 'presets/0': preset(0) });
    const page = await start();
    await page.request('PresetUpdateData');
    const set = (content: unknown, isLoaded: boolean) => {
      const file = { saveFileName: '0', saveFilePath: 'presets', content, isLoaded };
      return page.request('IpcSignalSet', 'file.preset', file);
    };
    await set({}, false);
    await ship({ 'presets/0': newer(0) });
    replaceFile.mockImplementation(async (path: string, content: string) => {
      if (path.endsWith('0.json') && !content.includes('macros')) {
        await set({ ...preset(0), macros: [1] }, true);
        // Time enough for another writer, if there were one.
        for (let turn = 0; turn < 500; turn += 1) await nextTurn();
      }
      await replace(path, content);
    });
    await page.request('PresetUpdateData');
    await flushSignalFiles();
    expect(await stored('presets/0')).toMatchObject({ macros: [1] });
  });

  it('wait for changes that are not written yet', async () => {
    await ship({ 'presets/0': preset(0) });
    const page = await start();
    const set = (content: unknown, isLoaded: boolean) =>
      page.request('IpcSignalSet', 'file.preset', {
        saveFileName: '0',
        saveFilePath: 'presets',
        content,
        isLoaded,
      });
    await page.request('PresetUpdateData');
    await set({}, false);
    await set({ ...preset(0), macros: [1] }, true);
    await set({ ...preset(0), macros: [2] }, true);
    await ship({ 'presets/0': newer(0) });
    await page.request('PresetUpdateData');
    expect(await stored('presets/0')).toEqual({ ...preset(0), macros: [2] });
  });
});

it.each([
  ['win32', 'Ctrl+Z'],
  ['darwin', 'Cmd+Z'],
] as const)('built-in functions are those of the system: %s', async (os, shortcut) => {
  await ship({ 'build-in/win/photoshop': 'Ctrl+Z', 'build-in/mac/photoshop': 'Cmd+Z' });
  await mkdir(dirname(pathOf('build-in/photoshop')), { recursive: true });
  await writeFile(pathOf('build-in/photoshop'), '{ "old": true }');
  await (await start(os)).request('BuildInUpdateData');
  expect(await stored('build-in/photoshop')).toBe(shortcut);
  expect(await readdir(dirname(pathOf('build-in/photoshop')))).toEqual(['photoshop.json']);
});

it.each([
  ['PresetUpdateData', 'presets/0', 'presets/1'],
  ['PresetUpdateData', 'presets/shipped-presets', 'presets/1'],
  ['BuildInUpdateData', 'build-in/capcut', 'build-in/photoshop'],
] as const)('%s: while %s cannot be read, %s comes all the same', async (request, bad, good) => {
  const names = ['build-in/win/capcut', 'build-in/win/photoshop', 'presets/0', 'presets/1'];
  await ship(Object.fromEntries(names.map(name => [name, { name }])));
  await mkdir(dirname(pathOf(bad)), { recursive: true });
  // Nobody can follow a link to itself.
  await symlink(pathOf(bad), pathOf(bad));
  const page = await start();
  await expect(page.request(request)).rejects.toThrow('ELOOP');
  expect(Object.keys(await stored(good))).toEqual(['name']);
  await rm(pathOf(bad));
  await page.request(request);
  expect(Object.keys(await stored(bad))).not.toEqual([]);
});
