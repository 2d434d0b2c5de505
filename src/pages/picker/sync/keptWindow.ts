import type {
  ColorPickWindowConfig,
  ColorPickWindowContext,
} from '../../../common/picker/windowRecords';

/** What the page knows of its window: one record, changed in place, so that slow answers find it fresh. */
export interface KeptWindow {
  context: ColorPickWindowContext;
  config: ColorPickWindowConfig;
}

export function patchKeptConfig(kept: KeptWindow, patch: Partial<ColorPickWindowConfig>): void {
  kept.config = { ...kept.config, ...patch };
}

export function isTemporaryWindow({ context, config }: KeptWindow): boolean {
  return (context.windowMode ?? config.windowMode) === 'temporary';
}
