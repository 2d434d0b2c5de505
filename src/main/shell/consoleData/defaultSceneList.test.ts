import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { installDesktop } from '../../../desktop/current';
import { createRecordingDesktop } from '../../../desktop/recording/createRecordingDesktop';
import { generateDefaultSceneList } from './defaultSceneList';

let folder: string;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'presets-'));
  await mkdir(join(folder, 'presets'));
  installDesktop(
    createRecordingDesktop({
      app: { folders: { perUser: folder, applicationData: folder, resources: folder } },
    }),
  );
});

afterEach(() => rm(folder, { recursive: true }));

it('sorts the shipped presets into scenes', async () => {
  const presets = [
    ...[13, 130402, 130401, 1, 5, 6, 160602].map(tableId => ({ tableId })),
    { tableId: 2, name: 'Grading', plugin: { pluginId: 5 } },
  ];
  for (const preset of presets) {
    await writeFile(join(folder, 'presets', `${preset.tableId}.json`), JSON.stringify(preset));
  }

  const entry = (tableId: number, name: string, more = {}) => ({
    tableId,
    name,
    pluginId: -1,
    ...more,
  });
  const scene = (
    sceneId: number,
    selectedTableId: number,
    processName: string,
    entries: unknown,
  ) => ({
    sceneId,
    selectedTableId,
    selected: sceneId === 1,
    processName,
    processFullPath: '',
    processFriendlyName: '',
    presets: entries,
  });
  expect(await generateDefaultSceneList()).toEqual([
    // No scene for preset 6, no parent for preset 160602.
    scene(0, -1, '', [entry(6, ''), entry(160602, '')]),
    scene(1, 1, 'CLIP STUDIO PAINT', [
      entry(1, 'CLIP STUDIO PAINT 02'),
      entry(5, 'CLIP STUDIO PAINT'),
    ]),
    scene(2, 2, 'DaVinci Resolve', [entry(2, 'Grading', { pluginId: 5 })]),
    scene(3, 130401, 'Adobe Lightroom Classic', [
      entry(13, 'Lightroom Classic', { subPresets: [entry(130401, ''), entry(130402, '')] }),
    ]),
  ]);
});

it('fails as a whole when one preset is broken', async () => {
  await writeFile(join(folder, 'presets', '1.json'), '{ "tableId": 1 }');
  await writeFile(join(folder, 'presets', '2.json'), '{');
  await expect(generateDefaultSceneList()).rejects.toThrow(SyntaxError);
});
