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
import { installDesktop } from '../../desktop/current';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../desktop/recording/createRecordingDesktop';
import { getSignal, setSignalValue } from './sharedValues';
import { writeAllChangesNow } from './signalFile';
import {
  changeFileSignal,
  flushSignalFiles,
  loadFileSignal,
  setupIpcSignals,
  updateFileSignal,
} from './signalStore';

const replaceFile = vi.hoisted(() => vi.fn());
vi.mock('./replaceFile', async importActual => {
  const actual = await importActual<typeof import('./replaceFile')>();
  return { ...actual, replaceFile: replaceFile.mockImplementation(actual.replaceFile) };
});

let folder: string;
let system: RecordingDesktop;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'signal-store-'));
  system = createRecordingDesktop({
    app: { folders: { perUser: folder, applicationData: folder, resources: folder } },
  });
  installDesktop(system);
  setupIpcSignals();
  replaceFile.mockClear();
});

afterEach(async () => {
  await flushSignalFiles();
  await rm(folder, { recursive: true });
});

async function openPage() {
  const { page } = system.windows.create({ width: 200, height: 200 });
  page.load({ page: 'picker' });
  await system.clock.advance(20);
  return {
    page,
    subscribe: (key: string) => page.request('IpcSignalSubscribe', key),
    set: (key: string, value: unknown, before?: unknown) =>
      page.request('IpcSignalSet', key, value, before),
    /** The values that the page was told since the last call. */
    told: () => page.events.splice(0).map(({ args }) => (args[0] as { value: unknown }).value),
  };
}

const pathOf = (name: string) => join(folder, '.mv-tmp', `${name}.json`);
const stored = async (name: string) => JSON.parse(await readFile(pathOf(name), 'utf8'));
async function put(name: string, text: string) {
  await mkdir(dirname(pathOf(name)), { recursive: true });
  await writeFile(pathOf(name), text);
}
const writesUnderWay = () => Promise.allSettled(replaceFile.mock.results.map(({ value }) => value));
const storageState = () => getSignal('store.storage-state')?.value;
const writeCount = () => replaceFile.mock.calls.length;

describe('values in memory', () => {
  it('answer the first value that a page sends after it has subscribed', async () => {
    const first = await openPage();
    const second = await openPage();
    await first.subscribe('target');
    expect(await first.set('target', 'FORE')).toBe('FORE');
    expect(first.told()).toEqual([]);

    await second.subscribe('target');
    expect(await second.set('target', 'initial')).toBe('FORE');
    expect([first.told(), second.told()]).toEqual([['FORE'], ['FORE']]);

    expect(await second.set('target', 'BACK')).toBe('BACK');
    expect([first.told(), second.told()]).toEqual([['BACK'], []]);
    expect(getSignal('target')).toEqual({ value: 'BACK' });

    const set = second.set('target', 'FORE');
    expect(await second.page.request('IpcSignalGet', 'target')).toBe('FORE');
    await set;
  });

  it('are asked for again after a reload, also by a page that has unsubscribed since', async () => {
    setSignalValue('target', 'BACK');
    const page = await openPage();
    await page.subscribe('target');
    await page.set('target', 'initial');
    await page.set('target', 'FORE');

    await page.subscribe('target');
    page.page.sendOneWay('IpcSignalUnsubscribe', 'target');
    expect(await page.set('target', 'initial')).toBe('FORE');
  });

  it('reach the pages that are subscribed and alive', async () => {
    const [leaving, closing, staying] = [await openPage(), await openPage(), await openPage()];
    for (const page of [leaving, closing, staying]) await page.subscribe('port');
    leaving.page.sendOneWay('IpcSignalCleanup');
    system.windows.ofPage(closing.page)?.destroy();

    setSignalValue('port', 19810);
    expect([leaving.told(), closing.told(), staying.told()]).toEqual([[], [], [19810]]);
    expect(await leaving.page.request('IpcSignalGet', 'port')).toBe(19810);
    expect(await leaving.page.request('IpcSignalGet', 'other')).toBeUndefined();
  });
});

describe('values in files', () => {
  const history = (content: unknown, isLoaded?: boolean, saveFileName = 'history') => ({
    saveFileName,
    saveFilePath: 'color-picker',
    content,
    isLoaded,
  });

  it('come from their file, which is created when there is none', async () => {
    await put('user-config', '{ "language": "fr" }');
    const page = await openPage();
    await page.subscribe('file.user-config');
    const config = { saveFileName: 'user-config', content: {} };
    const loaded = { ...config, content: { language: 'fr' }, isLoaded: true };
    expect(await page.set('file.user-config', config)).toEqual(loaded);
    expect(page.told()).toEqual([loaded]);

    expect(await page.set('file.history', history(['#fff']))).toEqual(history(['#fff'], true));
    expect(await stored('color-picker/history')).toEqual(['#fff']);

    // A value whose file is not chosen yet stays in memory.
    expect(await page.set('file.preset', { content: 1 })).toEqual({ content: 1 });
    expect(await readdir(join(folder, '.mv-tmp'))).toEqual(['color-picker', 'user-config.json']);
  });

  it('are written at once, then at most every 500 ms with the newest content', async () => {
    const page = await openPage();
    await page.set('file.history', history([]));
    replaceFile.mockClear();

    await page.set('file.history', history([1], true));
    await expect.poll(writeCount).toBe(1);
    await system.clock.advance(100);
    for (const change of [2, 3, 4]) {
      await page.set('file.history', history([change], true));
      await system.clock.advance(50);
    }
    await writesUnderWay();
    await system.clock.advance(249);
    expect(await stored('color-picker/history')).toEqual([1]);
    await system.clock.advance(1);
    await expect.poll(() => stored('color-picker/history')).toEqual([4]);
    await system.clock.advance(1000);
    expect(writeCount()).toBe(2);
  });

  it('are not written for each change that a slow disk has missed', async () => {
    const page = await openPage();
    await page.set('file.history', history([]));
    replaceFile.mockClear();
    let finishWrite = () => {};
    replaceFile.mockReturnValueOnce(
      new Promise<void>(resolve => {
        finishWrite = resolve;
      }),
    );
    for (const change of [1, 2, 3, 4]) {
      await page.set('file.history', history([change], true));
      await system.clock.advance(500);
    }
    finishWrite();
    await flushSignalFiles();
    expect(await stored('color-picker/history')).toEqual([4]);
    expect(replaceFile).toHaveBeenCalledTimes(2);
  });

  it('lose no waiting change when they are loaded again, change their file, or at the end', async () => {
    const page = await openPage();
    const change = async (name: string, content: unknown) => {
      await page.set('file.history', history([], true, name));
      await page.set('file.history', history('written at once', true, name));
      await page.set('file.history', history(content, true, name));
    };

    await change('a', 'loaded again');
    expect(await page.set('file.history', history([], false, 'a'))).toEqual(
      history('loaded again', true, 'a'),
    );

    await page.set('file.history', history('other file', true, 'a'));
    await change('b', 'at the end');
    expect(await stored('color-picker/a')).toBe('other file');

    await flushSignalFiles();
    expect(await stored('color-picker/b')).toBe('at the end');

    const changeLanguages = async () => {
      for (const language of ['fr', 'de', 'ja']) {
        const config = await loadFileSignal('file.config', { saveFileName: 'config' });
        await updateFileSignal('file.config', { ...config, content: { language } });
      }
    };
    const changed = changeLanguages();
    await flushSignalFiles();
    expect(await stored('config')).toEqual({ language: 'ja' });
    await changed;
  });

  it('keep the order of their sets and of the answers while a file is read', async () => {
    await put('color-picker/history', '["stored"]');
    const [first, second] = [await openPage(), await openPage()];
    await first.subscribe('file.history');
    const stored = first.set('file.history', history([]));
    const edited = second.set('file.history', history(['edited'], true));
    expect(await stored).toEqual(history(['stored'], true));
    expect(first.told()).toEqual([history(['stored'], true)]);
    expect(await edited).toEqual(history(['edited'], true));
    expect(first.told()).toEqual([history(['edited'], true)]);
    expect(getSignal('file.history')?.value).toEqual(history(['edited'], true));
  });

  it('see what another program has written', async () => {
    const config = { saveFileName: 'config', content: {} };
    await loadFileSignal('file.config', config);
    await put('config', '{ "language": "ja" }');
    const loaded = await loadFileSignal('file.config', config);
    expect(loaded.content).toEqual({ language: 'ja' });

    const page = await openPage();
    await page.subscribe('file.config');
    await updateFileSignal('file.config', { ...loaded, content: { language: 'de' } });
    expect(page.told()).toMatchObject([{ content: { language: 'de' }, isLoaded: true }]);
    await expect.poll(() => stored('config')).toEqual({ language: 'de' });
  });

  it('keep a change that is made at any moment while another key reads their file', async () => {
    const page = await openPage();
    await page.set('file.preset', history('old', false, '0'));
    for (let turns = 0; turns < 10; turns += 1) {
      const read = page.set('file.renamed-preset', history('default', false, '0'));
      for (let turn = 0; turn < turns; turn += 1) await nextTurn();
      await page.set('file.preset', history(`edit ${turns}`, true, '0'));
      await read;
      await flushSignalFiles();
      expect(await stored('color-picker/0')).toBe(`edit ${turns}`);
    }
  });

  it.each<[string, (page: Awaited<ReturnType<typeof openPage>>) => Promise<unknown>]>([
    ['is read again', page => page.set('file.renamed-preset', history('default', false, '0'))],
    ['has to be there at the end', flushSignalFiles],
  ])('keep a change that is made during a write while their file %s', async (_, access) => {
    const { replaceFile: write } =
      await vi.importActual<typeof import('./replaceFile')>('./replaceFile');
    const page = await openPage();
    await page.set('file.preset', history('old', false, '0'));
    await page.set('file.preset', history('written at once', true, '0'));
    await expect.poll(() => stored('color-picker/0')).toBe('written at once');
    await page.set('file.preset', history('written now', true, '0'));
    replaceFile.mockImplementationOnce(async (path: string, text: string) => {
      await page.set('file.preset', history('newest', true, '0'));
      await write(path, text);
    });
    await access(page);
    expect(await stored('color-picker/0')).toBe('newest');
  });

  it('tell every key of a file what is read of it, or the next edit would undo that', async () => {
    const page = await openPage();
    await page.subscribe('file.preset');
    await page.set('file.preset', history({ name: 'old', 1: 'old' }, false, '0'));
    await put('color-picker/0', '{ "name": "old", "1": "theirs" }');
    page.told();
    await changeFileSignal('file.preset-0', history({}, false, '0'), 'name', preset => ({
      ...(preset as object),
      name: 'new',
    }));
    expect(page.told()).toEqual([history({ name: 'new', 1: 'theirs' }, true, '0')]);
  });

  it('take an edit on top of what others have changed, of which its page did not know yet', async () => {
    const page = await openPage();
    const [empty, red] = [history({}, true), history({ red: 1 }, true)];
    await page.set('file.history', history({}));
    await page.set('file.history', red, empty);
    await changeFileSignal('file.history', history({}), 'release', colors => ({
      ...(colors as object),
      theirs: 1,
    }));
    const edit = page.set('file.history', history({ green: 1 }, true), red);
    expect(await edit).toEqual(history({ theirs: 1, green: 1 }, true));
    await flushSignalFiles();
    expect(await stored('color-picker/history')).toEqual({ theirs: 1, green: 1 });
  });

  it.each<[string, () => unknown]>([
    ['a change', () => {}],
    ['the last moment', writeAllChangesNow],
  ])('are whole after %s when their file was emptied meanwhile', async (_, write) => {
    const page = await openPage();
    await page.set('file.history', history({ version: 2, colors: [1] }));
    await put('color-picker/history', '{}');
    await page.set('file.history', history({ version: 2, colors: [1, 2] }, true));
    write();
    await flushSignalFiles();
    expect(await stored('color-picker/history')).toEqual({ version: 2, colors: [1, 2] });
  });

  it('keep the last change when the one before is still being written at the end', async () => {
    const { replaceFile: write } =
      await vi.importActual<typeof import('./replaceFile')>('./replaceFile');
    const page = await openPage();
    await page.set('file.history', history(['old']));
    let finishWrite = () => {};
    const disk = new Promise<void>(resolve => {
      finishWrite = resolve;
    });
    replaceFile.mockImplementationOnce((path: string, text: string) =>
      disk.then(() => write(path, text)),
    );
    await page.set('file.history', history(['written at once'], true));
    await expect.poll(() => replaceFile.mock.lastCall?.[1]).toContain('written at once');
    await page.set('file.history', history(['newest'], true));
    writeAllChangesNow();
    const ended = flushSignalFiles();
    finishWrite();
    await ended;
    expect(await stored('color-picker/history')).toEqual(['newest']);
    await writesUnderWay();
    expect(await stored('color-picker/history')).toEqual(['newest']);
  });

  it('keep what others have written there meanwhile', async () => {
    await put('color-picker/preset', '{ "1": "old", "2": "old", "3": "old" }');
    const page = await openPage();
    await page.set('file.history', history({}, undefined, 'preset'));
    await put('color-picker/preset', '{ "1": "theirs", "2": "old", "3": "old" }');
    await page.set('file.history', history({ 1: 'old', 2: 'ours', 3: 'old' }, true, 'preset'));
    await flushSignalFiles();
    await page.set('file.history', history({ 1: 'old', 2: 'ours', 3: 'ours' }, true, 'preset'));
    await flushSignalFiles();
    expect(await stored('color-picker/preset')).toEqual({ 1: 'theirs', 2: 'ours', 3: 'ours' });
  });

  it.each(['{ "half":', '[]', undefined])(
    'are written again when their file now holds %o',
    async text => {
      const page = await openPage();
      await page.set('file.history', history(['mine']));
      if (text) await put('color-picker/history', text);
      else await rm(pathOf('color-picker/history'));
      expect(await page.set('file.history', history([], false))).toEqual(history(['mine'], true));
      expect(await stored('color-picker/history')).toEqual(['mine']);
    },
  );

  it('are never written over a file that cannot be read, and loaded once it can', async () => {
    const page = await openPage();
    await put('color-picker/mine', '["mine"]');
    // Nobody can follow a link to itself.
    await symlink(pathOf('color-picker/history'), pathOf('color-picker/history'));
    await page.subscribe('file.history');
    for (const isLoaded of [undefined, true]) {
      await expect(page.set('file.history', history([], isLoaded))).rejects.toThrow('ELOOP');
    }
    expect(page.told()).toEqual([]);
    expect(getSignal('file.history')).toBeUndefined();
    expect(await readdir(dirname(pathOf('color-picker/mine')))).toEqual([
      'history.json',
      'mine.json',
    ]);

    expect(storageState()).toMatchObject({ isUnreadable: true });
    // While it is tried again, others find nothing better.
    const secondTry = page.set('file.history', history([])).catch(() => {});
    await page.set('target', 'FORE');
    expect(storageState()).toMatchObject({ isUnreadable: true });
    await secondTry;

    await rename(pathOf('color-picker/mine'), pathOf('color-picker/history'));
    await system.clock.advance(2000);
    await expect.poll(page.told).toEqual([history(['mine'], true)]);
    expect(storageState()).toMatchObject({ isUnreadable: false });
  });

  it('stay with the file that was chosen last, also when an earlier one can be read now', async () => {
    const page = await openPage();
    const choose = (name: string) => page.set('file.preset', history('new', false, name));
    await choose('first');
    await symlink(pathOf('color-picker/second'), pathOf('color-picker/second'));
    await expect(choose('second')).rejects.toThrow('ELOOP');
    await choose('first');
    expect(storageState()).toMatchObject({ isUnreadable: false });
    await rm(pathOf('color-picker/second'));
    await system.clock.advance(2000);
    expect(await page.page.request('IpcSignalGet', 'file.preset')).toEqual(
      history('new', true, 'first'),
    );
  });

  it('take the place of their stand-in when they come back, with what was changed meanwhile', async () => {
    await put(
      'color-picker/history',
      '{ "language": "de", "version": 1, "1": "mine", "2": "mine" }',
    );
    // As a link to a drive that is away; nobody may put another file there.
    await rename(dirname(pathOf('color-picker/history')), join(folder, 'away'));
    await symlink(join(folder, 'drive'), dirname(pathOf('color-picker/history')));
    const page = await openPage();
    await page.subscribe('file.history');
    const standIn = { 1: 'shipped', 2: 'shipped' };
    await page.set('file.history', history({}));
    const change = (reason: 'release' | 'language', make: (present: object) => object) =>
      changeFileSignal('file.history', history({}), reason, content => make(content as object));
    const asked = () => change('release', present => ({ ...standIn, version: 2, ...present }));
    await expect(asked()).rejects.toThrow('ENOENT');
    await expect(asked()).rejects.toThrow('ENOENT');
    const shown = { ...standIn, version: 2 };
    await page.set('file.history', history({ ...shown, 2: 'edited' }, true), history(shown, true));
    await expect(change('language', file => ({ ...file, language: 'fr' }))).rejects.toThrow();

    page.told();
    await rename(join(folder, 'away'), join(folder, 'drive'));
    await system.clock.advance(10_000);
    const all = { 1: 'mine', 2: 'edited', version: 1, language: 'fr' };
    await expect.poll(() => stored('color-picker/history')).toEqual(all);
    expect(page.told()).toEqual([history(all, true)]);
    expect(storageState()).toMatchObject({ isUnsaved: false });
  });

  it('begin with the default where a file is damaged, which is kept beside, or says null', async () => {
    const page = await openPage();
    const load = (name: string) => page.set('file.history', history(['default'], undefined, name));
    await put('color-picker/damaged', '{ "half":');
    await put('color-picker/empty', 'null');
    await put('color-picker/marked', '\uFEFF["stored"]');
    await mkdir(pathOf('color-picker/folder'));
    expect(await load('damaged')).toEqual(history(['default'], true, 'damaged'));
    expect(await load('empty')).toEqual(history(['default'], true, 'empty'));
    expect(await load('marked')).toEqual(history(['stored'], true, 'marked'));
    expect(await load('folder')).toEqual(history(['default'], true, 'folder'));

    const names = await readdir(dirname(pathOf('color-picker/damaged')));
    const [kept = ''] = names.filter(name => name.startsWith('damaged.json.damaged-'));
    expect(await readFile(join(dirname(pathOf('color-picker/damaged')), kept), 'utf8')).toBe(
      '{ "half":',
    );
    expect(await stored('color-picker/damaged')).toEqual(['default']);
  });

  it('count also while the disk is full, and are written when it has room again', async () => {
    replaceFile.mockRejectedValue(new Error('ENOSPC: no space left on device'));
    for (const language of ['fr', 'de', 'ja']) {
      const config = await loadFileSignal('file.config', { saveFileName: 'config' });
      const changed = { ...config, content: { language, before: config.content } };
      await updateFileSignal('file.config', changed);
    }
    expect(storageState()).toMatchObject({ isUnsaved: true });
    const { replaceFile: write } =
      await vi.importActual<typeof import('./replaceFile')>('./replaceFile');
    replaceFile.mockImplementation(write);
    // Nobody changes anything any more, and the program may be killed.
    const readLater = async () => {
      await system.clock.advance(10_000);
      return stored('config').catch(() => 'not yet');
    };
    await expect.poll(readLater).toEqual({
      language: 'ja',
      before: { language: 'de', before: { language: 'fr', before: {} } },
    });
    await expect.poll(storageState).toMatchObject({ isUnsaved: false });
  });

  it('have one writer each, also when their file is left while it cannot be written', async () => {
    const { replaceFile: write } =
      await vi.importActual<typeof import('./replaceFile')>('./replaceFile');
    const page = await openPage();
    await page.set('file.preset', history('shipped', false, '0'));
    replaceFile.mockImplementation((path: string, text: string) =>
      path.endsWith('0.json') ? Promise.reject(new Error('EPERM: locked')) : write(path, text),
    );
    await page.set('file.preset', history('first edit', true, '0'));
    await page.set('file.preset', history('other', false, '1'));
    expect(await page.set('file.preset', history('default', false, '0'))).toEqual(
      history('first edit', true, '0'),
    );
    await page.set('file.preset', history('second edit', true, '0'));
    await page.set('file.preset', history('other', false, '1'));
    replaceFile.mockImplementation(write);
    // The retry of each edit has its turn.
    for (let turn = 0; turn < 3; turn += 1) {
      await system.clock.advance(10_000);
      await expect.poll(() => stored('color-picker/0')).toBe('second edit');
    }

    replaceFile.mockRejectedValueOnce(new Error('EPERM: locked'));
    await page.set('file.preset', history('default', false, '0'));
    await page.set('file.preset', history('third edit', true, '0'));
    await page.set('file.preset', history('other', false, '1'));
    await flushSignalFiles();
    expect(await stored('color-picker/0')).toBe('third edit');
  });

  it.each([
    { saveFileName: '../outside', content: 1 },
    { saveFileName: 'outside', saveFilePath: 'color-picker/../..', content: 1 },
  ])('never lie outside the user-data folder: %o', async value => {
    const page = await openPage();
    await expect(page.set('file.x', value)).rejects.toThrow('outside the user-data folder');
    expect(await readdir(folder)).toEqual([]);
  });
});
