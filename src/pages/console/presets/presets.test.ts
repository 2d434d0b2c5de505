/*
 * Runs key edits, the undo history, cards, shortcut records, categories, the scene list and the
 * data refresh against the modules' own signals. Before each test the history is cleared and
 * open() puts in a preset with one button and one knob. Edits then go through the exported
 * setters, and results are read back from currentPreset or the signals. Other module state, such
 * as the selected key, lasts from test to test. Only the refresh test loads its modules anew, with
 * a stubbed api.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { buildInSceneIds } from '../../../common/preset/builtIn';
import type { KeyConfig } from '../../../common/preset/keyConfig';
import type { Preset } from '../../../common/preset/preset';
import { presetSchema } from '../../../common/preset/presetSchema';
import { getPresetKeyConfigActionTextOrId, getPresetKeyConfigFullTextByKeyId } from './actionText';
import { processNameToBuildInSceneManifestIdMap } from './builtInData';
import { currentPresetConfigList } from './categories';
import { currentPreset, presetSignal, setPresetFromSceneList } from './currentPreset';
import {
  clearPresetKeyConfigBuiltInFunction,
  setPresetKeyConfigBuiltInFunction,
  setPresetKeyConfigClearConfig,
  setPresetKeyConfigReverse,
  setPresetKeyConfigShortcut,
  setPresetKeyConfigSpeed,
  setPresetKeyConfigSwapForwardReverse,
  setPresetKeyConfigVib,
} from './editKeyConfig';
import {
  getPresetKeyConfigShortcutByKeyId,
  getPresetKeyShouldShowReverseByKeyId,
} from './keyConfigReads';
import { initialPresetDezuder, setInitialPresetDezuder, setPresetDezuder } from './moduleCards';
import { presetHistory } from './presetHistory';
import {
  currentSceneSelectedParentPreset,
  sceneListSignal,
  setRenamePreset,
  setSelectedSceneAndPreset,
} from './sceneList';
import { selectedPresetKeyId } from './selectedKey';
import { savePresetShortcutRecord, setPresetTagsShortcutDesc } from './shortcutRecords';

/**
 * Key ids, used as the keys of keyConfigMap. By default open() configures just these two, so 99
 * serves as a key without a configuration.
 */
const A = 0;
const KNOB = 4;

/**
 * Kind 1 is the shortcut kind, so the empty shortcut alone makes this action unset, whatever its
 * id says.
 */
const unset = { kind: 1, id: -1, reverse: false, shortcut: '' } as const;
/**
 * A function, so that each call builds a new object and no test sees what another did to it.
 */
const button = (): KeyConfig => ({
  keyType: 1,
  configMode: 2,
  button: { buttonMode: 2, forward: { ...unset } },
});
/**
 * The reverse side starts with X, which shows whether an edit of one side touches or loses the
 * other.
 */
const knob = (): KeyConfig => ({
  keyType: 2,
  configMode: 4,
  rotate: { speed: 2, vib: 1, forward: { ...unset }, reverse: { ...unset, shortcut: 'X' } },
});

/**
 * Stands for a preset whose file has arrived. A field that is passed in replaces the default as a
 * whole, so a test that gives its own tableMapping has only the keys named there. The file name
 * follows the id: tableId 14 gives '14'.
 */
function open(preset: Partial<Preset> = {}): void {
  const tableMapping = { keyConfigMap: { [A]: button(), [KNOB]: knob() } };
  const content = { tableId: 13, name: 'Photos', tableMapping, ...preset };
  // Written straight to the signal and not through presetHistory, so opening leaves no step to
  // undo.
  presetSignal.value = {
    saveFileName: String(content.tableId),
    saveFilePath: 'presets',
    content,
    isLoaded: true,
  };
}
const configOf = (keyId: number) => currentPreset.value.tableMapping?.keyConfigMap[keyId];

// Histories are kept by preset id and each test opens 13 again, so steps of the test before would
// still be there without clearAll.
beforeEach(() => {
  presetHistory.clearAll();
  open();
});

describe('a key', () => {
  it('gets a function and loses its other side', () => {
    setPresetKeyConfigBuiltInFunction(KNOB, 7);
    // Speed and vibration survive while the reverse side goes. toEqual skips properties that are
    // undefined, so a reverse key holding undefined would pass as well.
    expect(configOf(KNOB)).toEqual({
      ...{ keyType: 2, configMode: 1 },
      rotate: { speed: 2, vib: 1, forward: { kind: 4, id: 7, reverse: false } },
    });
    // The edit selects its key too. selectedPresetKeyId gives -1 for a key that the controller
    // lacks, so this needs KNOB to be a supported one.
    expect(selectedPresetKeyId.value).toBe(KNOB);
    expect(getPresetKeyShouldShowReverseByKeyId(KNOB)).toBe(false);
    clearPresetKeyConfigBuiltInFunction(KNOB);
    // Clearing puts an unset action back but leaves configMode at 1, so the X of the lost side
    // does not return.
    expect(configOf(KNOB)).toMatchObject({ configMode: 1, rotate: { forward: unset } });
  });

  it('gets shortcuts one side at a time', () => {
    // Starting from a function shows that a shortcut for one side gives the knob both sides again,
    // with the other one unset and its shortcut null.
    setPresetKeyConfigBuiltInFunction(KNOB, 7);
    expect(setPresetKeyConfigShortcut(KNOB, 'ctrl + z', 'Reverse')).toBe(true);
    expect(configOf(KNOB)?.rotate).toEqual({
      ...{ speed: 2, vib: 1 },
      forward: { ...unset, shortcut: null },
      reverse: { ...unset, shortcut: 'CTRL+Z' },
    });
    // Without a side the forward one is meant, and the reverse shortcut has to stay.
    setPresetKeyConfigShortcut(KNOB, 'y');
    expect(configOf(KNOB)?.rotate?.reverse?.shortcut).toBe('CTRL+Z');

    // This button has one side, so a shortcut for its reverse lands on forward and no reverse is
    // created.
    setPresetKeyConfigShortcut(A, 'b', 'Reverse');
    expect(configOf(A)?.button).toEqual({ buttonMode: 2, forward: { ...unset, shortcut: 'B' } });
    // Key 99 has no configuration to write to, which the setter reports with false.
    expect([setPresetKeyConfigShortcut(A, ' + '), setPresetKeyConfigShortcut(99, 'b')]).toEqual([
      // The key "+"
      true,
      false,
    ]);
  });

  it('has one reverse switch for both sides', () => {
    // Switched before the shortcut is set, to show that a new shortcut keeps the switch on both
    // sides.
    setPresetKeyConfigReverse(KNOB, true);
    setPresetKeyConfigShortcut(KNOB, 'y');
    expect(configOf(KNOB)?.rotate).toMatchObject({
      forward: { shortcut: 'Y', reverse: true },
      reverse: { shortcut: 'X', reverse: true },
    });
  });

  it('whose presses take turns gets each shortcut by itself', () => {
    const forward = { ...unset, shortcut: 'B' };
    // Unlike the plain button above, this one has a reverse side of its own, so an edit of Reverse
    // must leave B on forward.
    const sides = { buttonMode: 4, forward, reverse: { ...unset, shortcut: 'E' } } as const;
    open({ tableMapping: { keyConfigMap: { [A]: { keyType: 1, configMode: 3, button: sides } } } });
    setPresetKeyConfigShortcut(A, 'q', 'Reverse');
    expect(configOf(A)).toEqual({
      ...{ keyType: 1, configMode: 3 },
      button: { ...sides, reverse: { ...unset, shortcut: 'Q' } },
    });
    // For a one-sided key this read would answer B, so Q also proves that isOneSided does not
    // count this key as one.
    expect(getPresetKeyConfigShortcutByKeyId(A, 'Reverse')).toBe('Q');
  });

  // The changes are wrapped in functions because the table is built before beforeEach has opened a
  // preset.
  it.each([
    ['swapped', () => setPresetKeyConfigSwapForwardReverse(KNOB), 'Swap directions'],
    ['cleared', () => setPresetKeyConfigClearConfig(KNOB), 'Clear key'],
    ['made slower', () => setPresetKeyConfigSpeed(KNOB, 0), 'Speed'],
  ])('that was %s is as before after one undo', (_how, change, text) => {
    const before = configOf(KNOB);
    change();
    const after = configOf(KNOB);
    // Guards the rest: a change without effect would record no step, and there would be nothing to
    // undo.
    expect(after).not.toEqual(before);
    expect(presetHistory.undo()?.action).toEqual({ text });
    expect(configOf(KNOB)).toEqual(before);
    presetHistory.redo();
    expect(configOf(KNOB)).toEqual(after);
  });

  it('gets no levels by other changes, but can have them set, also when it says -1', () => {
    const { forward, reverse } = knob().rotate ?? {};
    // Speed is left out and vib is -1; after parsing and an unrelated edit both must read as
    // undefined, not as some default level.
    const config = { ...knob(), rotate: { vib: -1, forward, reverse } };
    open(presetSchema.parse({ tableMapping: { keyConfigMap: { [KNOB]: config } } }));
    setPresetKeyConfigReverse(KNOB, true);
    expect([configOf(KNOB)?.rotate?.speed, configOf(KNOB)?.rotate?.vib]).toEqual([
      undefined,
      undefined,
    ]);
    // Missing levels do not block the setters, which put in the values they are given.
    setPresetKeyConfigSpeed(KNOB, 1);
    setPresetKeyConfigVib(KNOB, 2);
    expect(configOf(KNOB)?.rotate).toMatchObject({ speed: 1, vib: 2 });
  });

  it('keeps what it has not', () => {
    // The button has neither a vibration level nor a second side to swap, and key 99 has no
    // configuration. None of the three calls may change anything or leave a step.
    setPresetKeyConfigVib(A, 2);
    setPresetKeyConfigSwapForwardReverse(A);
    setPresetKeyConfigBuiltInFunction(99, 7);
    expect(configOf(A)).toEqual(button());
    expect(presetHistory.canUndo.value).toBe(false);
  });

  it('of a type that only a later release knows takes no shortcut', () => {
    // The type allows no keyType 3, hence the cast by way of unknown.
    const config = { ...knob(), keyType: 3 } as unknown as KeyConfig;
    open({ tableMapping: { keyConfigMap: { [KNOB]: config } } });
    expect(setPresetKeyConfigShortcut(KNOB, 'b')).toBe(false);
    expect(configOf(KNOB)).toEqual(config);
  });

  it('is called by its name and what it did', () => {
    // The description is an id that is shown as translated text, here Brush.
    const shipped = { shortcut: 'F5', desc: 'idBrushTool' };
    open({ tags: [{ shortcut: 'X', desc: 'Swap' }, shipped] });
    // The pattern leaves the key's own name open and fixes the rest: forward is not set, and X is
    // named by its record.
    expect(getPresetKeyConfigFullTextByKeyId(KNOB)).toMatch(/^\[.+\] Not set \| \[X\] Swap$/);
    expect(getPresetKeyConfigActionTextOrId({ ...unset, shortcut: 'F5' }).text).toBe('Brush');
    // No record names this shortcut, so its normalized form stands in brackets.
    expect(getPresetKeyConfigActionTextOrId({ ...unset, shortcut: 'ctrl+x' })).toMatchObject({
      text: '[CTRL+X]',
      toolTipText: 'CTRL+X',
    });
  });
});

describe('the history', () => {
  it('has 100 steps for each preset', () => {
    // Steps 0 to 100 make 101 edits, F1 to F101, one more than the history holds, so the oldest
    // drops out.
    for (let step = 0; step <= 100; step += 1) setPresetKeyConfigShortcut(A, `F${step + 1}`);
    open({ tableId: 14 });
    expect(presetHistory.canUndo.value).toBe(false);
    setPresetKeyConfigShortcut(A, 'Q');
    // Back at id 13 its own steps are found again; the one made in preset 14 is not among them.
    open({ tableId: 13, tableMapping: { keyConfigMap: { [A]: button() } } });
    let undone = 0;
    // undo() returns undefined once no step is left, which ends the loop.
    while (presetHistory.undo()) undone += 1;
    expect(undone).toBe(100);
  });

  it('forgets what was undone before a new change, and leaves other changes alone', () => {
    setPresetKeyConfigShortcut(A, 'a');
    setPresetKeyConfigShortcut(A, 'b');
    presetHistory.undo();
    // A change that bypasses the history. Undoing a later step must revert only what that step did
    // and keep this name.
    presetSignal.value = {
      ...presetSignal.value,
      content: { ...currentPreset.value, name: 'New' },
    };
    // After a, b and one undo the shortcut is A. This edit makes it C and discards the undone B,
    // so the next undo leads back to A.
    setPresetKeyConfigShortcut(A, 'c');
    expect(presetHistory.canRedo.value).toBe(false);
    presetHistory.undo();
    expect(configOf(A)?.button?.forward.shortcut).toBe('A');
    expect(currentPreset.value.name).toBe('New');
  });

  it('records nothing for an equal value, nor before the preset has loaded', () => {
    setPresetDezuder([{ type: 1, items: [9] }]);
    setPresetDezuder([{ type: 1, items: [9] }]);
    // The second call set equal cards, so the position is 1 and not 2.
    expect(presetHistory.timeline.value.position).toBe(1);
    // While the preset is not loaded, edits are refused and undo is too, although one step is
    // recorded.
    presetSignal.value = { ...presetSignal.value, isLoaded: false };
    setPresetDezuder([]);
    expect([presetHistory.undo(), currentPreset.value.presetDezuder]).toEqual([
      undefined,
      [{ type: 1, items: [9] }],
    ]);
  });
});

describe('the cards', () => {
  it('of a new preset are the first ones, without a step to undo', () => {
    // The default preset has no presetDezuder at all, so the cards are written past the history.
    setInitialPresetDezuder(currentPreset.value);
    expect(currentPreset.value.presetDezuder).toEqual(initialPresetDezuder.value);
    expect(presetHistory.canUndo.value).toBe(false);
  });

  it('that the user empties stay empty', () => {
    // The id must differ from the one that the test before left in checkedTableId, or this preset
    // would not count as just loaded. The first call only notes 15, as there are cards; at the
    // second the id is known, so the emptied cards are left alone.
    open({ tableId: 15, presetDezuder: [{ type: 1, items: [9] }] });
    setInitialPresetDezuder(currentPreset.value);
    setPresetDezuder([]);
    setInitialPresetDezuder(currentPreset.value);
    expect(currentPreset.value.presetDezuder).toEqual([]);
  });
});

it('keeps one record for each shortcut', () => {
  // A description of nothing but blanks is refused.
  expect(savePresetShortcutRecord({ shortcut: 'ctrl+s', desc: ' ' })).toBe(false);
  savePresetShortcutRecord({ shortcut: 'ctrl+s', desc: ' Save ' });
  // Both spellings normalize to CTRL+S, so this replaces the first record instead of adding one.
  savePresetShortcutRecord({ shortcut: 'Control+S', desc: 'Keep' });
  expect(currentPreset.value.tags).toEqual([{ shortcut: 'CTRL+S', desc: 'Keep' }]);
  // Opening again drops the records, since the default content has no tags.
  open();
  // The entry without a shortcut is left out of the result.
  setPresetTagsShortcutDesc([
    { shortcut: 'X', desc: 'Swap' },
    { shortcut: '', desc: 'None' },
  ]);
  expect(currentPreset.value.tags).toEqual([{ shortcut: 'X', desc: 'Swap' }]);
});

it('stores a shipped name that is confirmed as it is by what it is in every language', () => {
  const shipped = { shortcut: 'F5', desc: 'idBrushTool' };
  open({ tags: [shipped] });
  // Brush is what idBrushTool shows as. Storing that text would fix the name to one language, so
  // both ways of saving must keep the id.
  savePresetShortcutRecord({ shortcut: 'F5', desc: 'Brush' });
  setPresetTagsShortcutDesc([{ shortcut: 'F5', desc: 'Brush' }]);
  expect(currentPreset.value.tags).toEqual([shipped]);
});

it('shows categories in the colour of the one before, and those of a damaged file without their keys', () => {
  // Key 9999 is unknown and drops out. The second category lacks items and the third foldItems,
  // which parsing fills with empty lists.
  const categories = [
    { name: 'id821', items: [KNOB, 9999], foldItems: [] },
    { name: '', foldItems: [A] },
    { name: 'Mine', items: [A] },
  ];
  open(presetSchema.parse({ presetConf: { categories } }));
  // The category without a name takes over Rotation from the one before it, while Mine starts an
  // area of its own.
  expect(currentPresetConfigList.value).toEqual([
    { name: 'id821', items: [KNOB], foldItems: [], presetListArea: 'Rotation' },
    { name: '', items: [], foldItems: [A], presetListArea: 'Rotation' },
    { name: 'Mine', items: [A], foldItems: [], presetListArea: 'Mine' },
  ]);
});

describe('the scene list', () => {
  // The outer beforeEach does not reset the scene list, so it is set here: one scene without
  // presets, and a selected one where preset 13 has the sub-preset 130401. The parent is worked
  // out from the sub-preset's id, so these two numbers belong together.
  beforeEach(() => {
    const scene = { processFullPath: '', processFriendlyName: '' };
    const entry = (tableId: number, name: string) => ({ tableId, name, pluginId: 1 });
    sceneListSignal.value = {
      ...sceneListSignal.peek(),
      isLoaded: true,
      content: [
        { ...scene, sceneId: 0, selectedTableId: -1, selected: false, processName: '' },
        {
          ...{ ...scene, sceneId: 1, selectedTableId: 13, selected: true, processName: 'Photos' },
          presets: [
            { ...entry(13, 'Photos'), subPresets: [entry(130401, 'Culling')] },
            entry(2, 'B'),
          ],
        },
      ],
    };
  });

  it('opens the file of another preset, never with the content of the one before, which stays in sight', () => {
    // Kept by reference, as toBe below checks that the very same object stays in sight until the
    // new file has loaded.
    const shown = currentPreset.value;
    setSelectedSceneAndPreset(1, 130401);
    setPresetFromSceneList();
    // Until the file arrives, the content is just the id and name from the scene list, marked as
    // not loaded.
    expect(presetSignal.value).toEqual({
      saveFileName: '130401',
      saveFilePath: 'presets',
      content: { tableId: 130401, name: 'Culling' },
      isLoaded: false,
    });
    expect(currentSceneSelectedParentPreset.value?.name).toBe('Photos');
    expect(currentPreset.value).toBe(shown);
    const content = { tableId: 130401, name: 'Culling' };
    presetSignal.value = { ...presetSignal.value, content, isLoaded: true };
    expect(currentPreset.value).toBe(content);
  });

  it('renames presets at both levels', () => {
    setRenamePreset(130401, 'Sorting');
    setRenamePreset(2, 'C');
    // The parent's name is read too, to show that renaming its sub-preset leaves it alone.
    const presets = sceneListSignal.value.content[1]?.presets;
    expect([presets?.[0]?.subPresets?.[0]?.name, presets?.[0]?.name, presets?.[1]?.name]).toEqual([
      'Sorting',
      'Photos',
      'C',
    ]);
  });
});

it('offers the functions of every application that has some', () => {
  // These two belong to no process and are added by hand. Both lists are sorted because only their
  // members matter, and the second is copied first since sort works in place.
  const offered = ['general', 'system', ...processNameToBuildInSceneManifestIdMap.values()];
  expect(offered.sort()).toEqual([...buildInSceneIds].sort());
});

it('fetches new data once, also when the list stays empty, and again after a failure', async () => {
  const updatePresetData = vi.fn(async () => {});
  vi.stubGlobal('api', { preset: { updatePresetData } });
  // The running refresh and the set of files that stay empty live in the modules, so fresh copies
  // are needed. doMock is not hoisted and affects only later imports, which is why the imports
  // below are dynamic.
  vi.resetModules();
  // Plain signals: the stand-in has no store.
  vi.doMock('../../kit/createSharedSignal', async () => {
    const { signal } = await import('@preact/signals-react');
    return { createSharedSignal: (_key: string, value: unknown) => signal(value) };
  });
  const { presetDataVersionSignal, setInitializePresetsAndList } = await import('./refreshData');
  const { sceneListSignal: list } = await import('./sceneList');
  const { presetSignal: openPreset } = await import('./currentPreset');
  // Marks a store as read from disk while its content stays as it was.
  const arrive = (store: typeof list | typeof presetDataVersionSignal) => {
    store.value = { ...store.peek(), isLoaded: true } as never;
  };
  // Nothing has loaded yet, so no refresh starts.
  expect(setInitializePresetsAndList()).toBeUndefined();
  arrive(list);
  arrive(presetDataVersionSignal);
  // The failure comes before the version is written and before the empty files are noted, so the
  // next call tries again.
  updatePresetData.mockRejectedValueOnce(new Error('disk full'));
  await expect(setInitializePresetsAndList()).rejects.toThrow('disk full');
  const refresh = setInitializePresetsAndList();
  // A caller during a running refresh gets the same promise, not a second fetch.
  expect(setInitializePresetsAndList()).toBe(refresh);
  await refresh;
  expect(presetDataVersionSignal.value.content.version).not.toBe('');
  // The refresh reloaded the list, so it has to arrive again before the next call can judge it.
  arrive(list);
  // The list is still empty, but it is now noted as staying so, and the version is current.
  expect(setInitializePresetsAndList()).toBeUndefined();
  // One call failed and one succeeded.
  expect(updatePresetData).toHaveBeenCalledTimes(2);

  // A lost file has become a preset without keys.
  const openLostPreset = () => {
    openPreset.value = { ...openPreset.peek(), saveFileName: '13', isLoaded: true };
  };
  // The version is current, yet file 13 has no keys and is not noted, which causes a third fetch.
  // After that it is noted, and opening it again causes none.
  openLostPreset();
  await setInitializePresetsAndList();
  arrive(list);
  openLostPreset();
  expect(setInitializePresetsAndList()).toBeUndefined();
  expect(updatePresetData).toHaveBeenCalledTimes(3);
  vi.unstubAllGlobals();
});
