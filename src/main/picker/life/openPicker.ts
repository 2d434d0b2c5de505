import { type ColorPickWindowEntry, registerPicker } from '../../registry/pickers';
import { buildPickerWindow } from './buildWindow';
import { announceHide } from './hideWindow';
import { revivePage } from './revivePage';

/** A hidden window whose page begins to load. */
export function openPicker(
  known: Pick<ColorPickWindowEntry, 'deviceId' | 'config' | 'windowMode' | 'application'>,
): ColorPickWindowEntry {
  const entry = registerPicker({ ...known, ...buildPickerWindow(known.config) });
  entry.window.on('closing', () => announceHide(entry));
  revivePage(entry);
  return entry;
}
