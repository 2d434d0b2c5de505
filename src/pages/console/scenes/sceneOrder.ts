/*
 * Picks and orders the scenes for the strip by a fixed list of process names.
 */
import type { SceneListEntry } from '../../../common/preset/sceneList';

/**
 * The place in this list is the rank, and names must match exactly.
 */
const scenesOrderByProcessName: readonly string[] = [
  'Adobe Photoshop',
  'Adobe Lightroom Classic',
  'Adobe Lightroom',
  'CLIP STUDIO PAINT',
  'Capture One',
  'Adobe Premiere Pro',
  'DaVinci Resolve',
  'Final Cut Pro',
  'CapCut',
  'Toon Boom Harmony',
  'Avid Media Composer',
  'MediBang Paint Pro',
];

/** The scenes that have presets: known applications first, all others as they are stored. */
export function getShownScenes(scenes: readonly SceneListEntry[]): SceneListEntry[] {
  const rank = ({ processName }: SceneListEntry) => {
    const position = scenesOrderByProcessName.indexOf(processName);
    // Unknown names all get 12, one past the last known rank of 11.
    return position < 0 ? scenesOrderByProcessName.length : position;
  };
  // filter returns a new array, so sort leaves the given one alone; equal ranks keep their stored
  // order because sort is stable.
  return scenes.filter(({ presets }) => presets?.length).sort((a, b) => rank(a) - rank(b));
}
