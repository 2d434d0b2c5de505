interface PresetMeta {
  tableId: number;
  pluginId: number;
  name: string;
  /** Decides the scene: presets of one process share it. */
  processName: string;
  processFullPath: string;
}

const meta = (
  tableId: number,
  pluginId: number,
  name: string,
  processName = name,
): [number, PresetMeta] => [tableId, { tableId, pluginId, name, processName, processFullPath: '' }];

/** The presets that are shipped for one host application. */
export const defaultPresetIdToPresetMetaMap: ReadonlyMap<number, PresetMeta> = new Map([
  meta(0, 1, 'Adobe Photoshop'),
  meta(1, 9, 'CLIP STUDIO PAINT 02', 'CLIP STUDIO PAINT'),
  meta(2, 5, 'DaVinci Resolve'),
  meta(3, 6, 'Premiere 调色', 'Adobe Premiere Pro'),
  meta(4, 8, 'Capture One'),
  meta(5, 9, 'CLIP STUDIO PAINT'),
  meta(7, 4, 'Final Cut Pro'),
  meta(9, 13, '剪映', 'CapCut'),
  meta(10, 14, 'Toon Boom Harmony'),
  meta(12, 20, 'Avid Media Composer'),
  meta(13, 16, 'Lightroom Classic', 'Adobe Lightroom Classic'),
  meta(14, 21, 'Max/Msp'),
  meta(15, 32, 'MediBang Paint Pro'),
  meta(16, 29, 'Lightroom', 'Adobe Lightroom'),
]);
