import type { SceneListEntry, ScenePresetEntry } from '../../../common/preset/sceneList';

/** Scenes, presets and sub-presets that the user's list lacks come to its end; all else stays as it is. */
export function addMissingPresets(
  scenes: SceneListEntry[],
  shipped: SceneListEntry[],
): SceneListEntry[] {
  if (scenes.length === 0) return shipped;
  const known = new Set(getAllPresets(scenes).map(({ tableId }) => tableId));
  const isNew = ({ tableId }: ScenePresetEntry) => !known.has(tableId);

  const merged = scenes.map(scene => {
    const { presets: offered = [] } = shipped.find(isSameAs(scene)) ?? {};
    const presets = (scene.presets ?? []).map(preset => {
      const { subPresets = [] } = offered.find(({ tableId }) => tableId === preset.tableId) ?? {};
      const added = subPresets.filter(isNew);
      return added.length > 0
        ? { ...preset, subPresets: [...(preset.subPresets ?? []), ...added] }
        : preset;
    });
    const all = [...presets, ...offered.filter(isNew)];
    return all.length > 0 ? { ...scene, presets: all } : scene;
  });

  let nextId = Math.max(...scenes.map(({ sceneId }) => sceneId)) + 1;
  for (const scene of shipped) {
    if (scenes.some(isSameAs(scene))) continue;
    merged.push({ ...scene, sceneId: nextId, selected: false });
    nextId += 1;
  }
  return merged;
}

/** Scenes are numbered in the order in which a list has come to them, so their program tells them apart. */
function isSameAs({ processName }: SceneListEntry): (other: SceneListEntry) => boolean {
  return other => other.processName === processName;
}

/** Sub-presets, too, each after its parent. */
export function getAllPresets(scenes: SceneListEntry[]): ScenePresetEntry[] {
  return scenes
    .flatMap(({ presets = [] }) => presets)
    .flatMap(preset => [preset, ...(preset.subPresets ?? [])]);
}
