import { execFileSync } from 'node:child_process';
import { mkdir, mkdtemp, readdir, readFile, rm, truncate, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { NO_FILE_DIALOG, type SwatchBatchExportReply } from '../../../common/picker/windowRecords';
import type { NativeModule } from '../../../desktop/nativeModule';
import { hideManagedColorPickWindow } from '../life/hideWindow';
import { startPickers, type TestPicker } from '../testPickers';

let isHostLost = false;
let mustOwnerStay = false;
const native = {
  beginFileDialogHosting: vi.fn(() => true),
  endFileDialogHosting: vi.fn(),
  isFileDialogHostLost: () => isHostLost,
  restoreFileDialogHost: vi.fn(),
  fileDialogShouldKeepOwnerVisible: () => mustOwnerStay,
  cancelFileDialog: vi.fn(),
} satisfies NativeModule;

const { system, device, open, end } = startPickers({ os: 'win32', nativeModule: native });
const { clock, dialogs, clipboard } = system;
let folder: string;
let picker: TestPicker;

beforeEach(async () => {
  isHostLost = false;
  mustOwnerStay = false;
  vi.clearAllMocks();
  folder = await mkdtemp(join(tmpdir(), 'swatch-files-'));
  picker = await open('temporary');
  await picker.show();
});
afterEach(async () => {
  await end();
  await rm(folder, { recursive: true });
});

/** Asks on behalf of the page and answers the dialog that opens. */
async function askWithDialog<Reply>(
  channel: string,
  chosen: string | string[] | undefined,
  ...args: unknown[]
): Promise<Reply> {
  const reply = picker.page.request<Reply>(channel, ...args);
  await clock.advanceUntil(() => dialogs.open.length > 0);
  dialogs.open[0]?.answer(chosen);
  return reply;
}

it('a single card is saved where the user says, in the format that fits the name', async () => {
  const exports = { ase: 'ASE', aco: 'ACO', cls: 'CLS', swatches: 'SWATCHES', gpl: 'GPL' };
  const save = (path: string | undefined) =>
    askWithDialog('ColorPickSwatchExportSave', path, { defaultName: 'Sea/Sky.ase', exports });
  expect(await save(undefined)).toEqual({ canceled: true });

  const filePath = join(folder, 'Sky.gpl');
  expect(await save(filePath)).toEqual({ canceled: false, filePath, format: 'gpl' });
  expect(await readFile(filePath, 'utf8')).toBe('GPL');

  const lost = join(folder, 'missing', 'Sky.ase');
  expect(await save(lost)).toEqual({
    canceled: false,
    filePath: lost,
    format: 'ase',
    error: 'write-failed',
  });
});

it('a card that the page has in some formats only can be saved in those', async () => {
  const request = { defaultName: 'Sky.ase', exports: { gpl: 'GPL', aco: null } };
  const save = (name: string) =>
    askWithDialog('ColorPickSwatchExportSave', join(folder, name), request);
  expect(await save('Sky.gpl')).toMatchObject({ canceled: false, format: 'gpl' });
  expect(await save('Sky.aco')).toMatchObject({ canceled: false, error: 'write-failed' });
  expect(await readdir(folder)).toEqual(['Sky.gpl']);
});

describe('a batch of swatch cards', () => {
  const chooseFolder = () => askWithDialog('ColorPickSwatchBatchExportChooseDirectory', folder);
  const save = (directoryPath = folder, format = 'gpl') =>
    picker.page.request<SwatchBatchExportReply>('ColorPickSwatchBatchExportSave', {
      directoryPath,
      format,
      cards: [{ title: 'Sky', data: 'colours' }],
    });
  const openFolder = (path: string) => picker.page.request('ColorPickSwatchExportOpenFolder', path);
  const refused = { canceled: true, succeeded: [], failures: [], error: 'directory-not-selected' };

  it('goes into the folder that the user chose, once for each choice', async () => {
    expect(await save()).toEqual(refused);
    await chooseFolder();
    expect(await openFolder(folder)).toBe(false);
    expect(await save()).toEqual({
      canceled: false,
      directoryPath: folder,
      succeeded: ['Sky.gpl'],
      failures: [],
    });
    expect(await save()).toEqual(refused);
    expect(await openFolder(tmpdir())).toBe(false);
    expect(await openFolder(folder)).toBe(true);
    expect(dialogs.openedFolders).toEqual([folder]);
    expect(await readdir(folder)).toEqual(['Sky.gpl']);
  });

  it.each([
    ['another folder', tmpdir(), 'gpl'],
    ['an unknown format', undefined, 'exe'],
  ])('does not go to %s, and the choice is used up', async (_, directoryPath, format) => {
    await chooseFolder();
    expect(await save(directoryPath, format)).toEqual(refused);
    expect(await save()).toEqual(refused);
  });

  it('tells when the folder has gone', async () => {
    await chooseFolder();
    await rm(folder, { recursive: true });
    expect(await save()).toMatchObject({ canceled: false, error: 'directory-read-failed' });
    await mkdir(folder);
  });
});

describe('files for import', () => {
  it('come without what cannot be read or is far too large, which is named', async () => {
    const path = (name: string) => join(folder, name);
    const [a, b, huge, pipe] = [path('a.gpl'), path('b.ase'), path('huge.gpl'), path('pipe.gpl')];
    await writeFile(a, 'A');
    await writeFile(b, 'B');
    await writeFile(huge, '');
    await truncate(huge, 256 * 1024 * 1024 + 1);
    execFileSync('mkfifo', [pipe]);
    const chosen = [a, path('missing.gpl'), huge, pipe, folder, b];
    const reply = await askWithDialog('ColorPickSwatchImportOpen', chosen);
    expect(reply).toEqual({
      canceled: false,
      files: [
        { fileName: 'a.gpl', data: new Uint8Array([65]) },
        { fileName: 'b.ase', data: new Uint8Array([66]) },
      ],
      unreadable: ['missing.gpl', 'huge.gpl', 'pipe.gpl', basename(folder)],
    });
    const picture = await askWithDialog('ColorPickSwatchImageImportOpen', [huge]);
    expect(picture).toEqual({ canceled: false, error: 'read-failed' });
  });

  it('come from a dialog that the picker hosts; it hides when it has lost its place', async () => {
    isHostLost = true;
    expect(await askWithDialog('ColorPickSwatchImageImportOpen', undefined)).toEqual({
      canceled: true,
    });
    expect(native.beginFileDialogHosting).toHaveBeenCalledWith(picker.window.getNativeHandle());
    expect(native.endFileDialogHosting).toHaveBeenCalledOnce();
    expect(picker.window.isVisible()).toBe(false);
    await clock.advance(10);
    expect(native.restoreFileDialogHost).toHaveBeenCalledOnce();
  });

  it('keep the picker on the screen while its dialog needs that', async () => {
    const hide = () => hideManagedColorPickWindow(device.deviceId, picker.windowId);
    mustOwnerStay = true;
    hide();
    expect(picker.window.isVisible()).toBe(true);
    mustOwnerStay = false;
    hide();
    expect(picker.window.isVisible()).toBe(false);
    expect(native.cancelFileDialog).toHaveBeenCalledOnce();
  });

  it('come without that help when the native module fails', async () => {
    native.beginFileDialogHosting.mockImplementationOnce(() => {
      throw new Error('no host');
    });
    await writeFile(join(folder, 'a.png'), 'A');
    const reply = await askWithDialog('ColorPickSwatchImageImportOpen', [join(folder, 'a.png')]);
    expect(reply).toMatchObject({ canceled: false, file: { fileName: 'a.png' } });
    expect(native.endFileDialogHosting).not.toHaveBeenCalled();
  });
});

it.each([
  'ColorPickSwatchExportSave',
  'ColorPickSwatchBatchExportChooseDirectory',
  'ColorPickSwatchImportOpen',
  'ColorPickSwatchImageImportOpen',
])('%s tells when the desktop has no file dialogs', async channel => {
  vi.spyOn(dialogs, 'areMissing').mockReturnValueOnce(true);
  const request = { defaultName: 'Sky.ase', exports: {} };
  const reply = await askWithDialog(channel, undefined, request);
  expect(reply).toMatchObject({ canceled: true, error: NO_FILE_DIALOG });
});

it('the clipboard’s picture is for pickers and the windows that they open', async () => {
  clipboard.image = new Uint8Array([1, 2, 3]);
  const channel = 'ColorPickSwatchClipboardImageRead';
  const file = { fileName: 'clipboard.png', data: clipboard.image };
  expect(await picker.page.request(channel)).toEqual({ canceled: false, file });

  const dialog = picker.page.openWindow('portal-window-dialog', { page: 'portal' });
  await clock.advance(50);
  expect(await dialog?.page.request(channel)).toEqual({ canceled: false, file });

  const stranger = system.windows.create({ width: 10, height: 10 });
  expect(await stranger.page.request(channel)).toEqual({ canceled: true });
  clipboard.image = undefined;
  expect(await picker.page.request(channel)).toEqual({ canceled: true });
  vi.spyOn(clipboard, 'readImage').mockRejectedValueOnce(new Error('no picture'));
  expect(await picker.page.request(channel)).toEqual({ canceled: true });
});
