import type { Size } from '../../../common/geometry';
import { normalizeColorPickConfig } from '../../../common/picker/windowConfig';
import type { ColorPickWindowConfig } from '../../../common/picker/windowRecords';
import { desktop, perDesktop } from '../../../desktop/current';
import type { DesktopPage, Timer } from '../../../desktop/desktop';
import { getCreatedPicker, isGone, NO_DEVICE } from '../../registry/lookups';
import type { ColorPickWindowEntry } from '../../registry/pickers';
import { describeConfig, nextConfigRevision, sendConfigPayload } from '../page/configHandOver';
import { keepTabConfig } from '../page/rememberEdits';
import { resizeWindow } from '../window/bounds';
import { keepLayoutSize } from '../window/windowLayout';
import { keepLastPickerSize, readLastPickerSize } from './lastPickerSize';
import { openPicker } from './openPicker';

// A window with a loaded page takes half a second to make, so the next picker's waits hidden, and laid
// out like the last one that was shown: most likely it will be asked for the same.

/** How long the user has to have left all pickers alone: they stand still while a window is made. */
const QUIET_MS = 3000;

const next = perDesktop(() => ({
  picker: undefined as ColorPickWindowEntry | undefined,
  timer: undefined as Timer | undefined,
  lastUse: 0,
}));

/** Somebody turns a knob or moves the mouse in a picker. */
export function noteUse(): void {
  next.lastUse = desktop.clock.monotonic();
}

/** At the start, while the device service has yet to connect. */
export function prepareFirstPicker(): void {
  const picker = openPicker({ deviceId: NO_DEVICE, config: normalizeColorPickConfig() });
  next.picker = picker;
  void readLastPickerSize().then(size => {
    if (size && next.picker === picker) giveSize(picker, size);
  });
}

/** What comes up in its size is shown sooner than what has to be laid out anew. */
function giveSize(picker: ColorPickWindowEntry, size: Size): void {
  const { workArea } = desktop.displays.primary();
  const fits = size.width <= workArea.width && size.height <= workArea.height;
  if (!fits || isGone(picker.window)) return;
  keepLayoutSize(picker, size);
  resizeWindow(picker.window, { ...picker.window.getBounds(), ...size }, workArea);
}

/** What a page is laid out for. */
export function lookOf(config: ColorPickWindowConfig): Partial<ColorPickWindowConfig> {
  const { width, height, mode, theme, openDirection } = config;
  return { width, height, mode, theme, openDirection };
}

/** Called after each show. */
export function prepareNextPicker(shownWindowId: number): void {
  const shown = getCreatedPicker(shownWindowId);
  if (!shown) return;
  if (shown.layout.size) void keepLastPickerSize(shown.layout.size);
  noteUse();
  afterUse(() => {
    if (next.picker && !isGone(next.picker.window)) return;
    const { config, tabConfig } = shown;
    const { application } = config;
    const picker = openPicker({
      deviceId: NO_DEVICE,
      config: normalizeColorPickConfig({ application, ...lookOf(config) }),
    });
    keepTabConfig(picker, tabConfig);
    nextConfigRevision(picker);
    sendConfigPayload(picker.window, { ...describeConfig(picker), tabConfig });
    picker.hasBorrowedTabs = Boolean(tabConfig);
    next.picker = picker;
  });
}

function afterUse(action: () => void): void {
  const { clock } = desktop;
  clock.clearTimeout(next.timer);
  const missing = next.lastUse + QUIET_MS - clock.monotonic();
  if (missing > 0) next.timer = clock.setTimeout(() => afterUse(action), missing);
  else action();
}

export function takeWaitingPicker(): ColorPickWindowEntry | undefined {
  const { picker } = next;
  next.picker = undefined;
  return picker && !isGone(picker.window) ? picker : undefined;
}

/** Of a picker that nobody has asked for yet: nothing that is said can be for it. */
export const isWaitingPage = (page: DesktopPage): boolean => next.picker?.window.page === page;

/** Without tabs of its own, a picker shows those that its page brings; only a new page has them. */
export function returnBorrowedTabs(picker: ColorPickWindowEntry): void {
  if (picker.hasBorrowedTabs && !picker.tabConfig) picker.window.page.reload();
  picker.hasBorrowedTabs = false;
}
