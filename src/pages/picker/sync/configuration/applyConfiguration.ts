import { DEFAULT_THEME } from '../../../../common/picker/theme';
import { DEFAULT_COLOR_PICK_CONFIG } from '../../../../common/picker/windowConfig';
import type { ColorPickConfigPayload } from '../../../../common/picker/windowRecords';
import { fullColorInfoSchema } from '../../../../common/protocol/colorInfoSchema';
import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import { languageIsSettled } from '../../../kit/translations';
import { updateDangerousPanelReports } from '../../state/cards/dangerousPanelReports';
import { seedDefaultSwatchCardsIfEmpty } from '../../state/cards/swatchCardStore';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { syncTabConfig } from '../../state/layout/syncTabConfig';
import { application } from '../../state/window/pickerSettings';
import { showColorsOfApplication } from '../colors/controlledColor';
import { postColorPickConfigFromWindow } from './postDeviceMessages';

/** Spreads one hand-over of the main process over the page: the tabs first, then the message. */
export function postColorPickConfig(payload: ColorPickConfigPayload): void {
  const { context, config, tabPlacement, revision } = payload;
  const windowMode = context.windowMode ?? config.windowMode;
  const isHostless = isHostlessLocalConfigPayload(payload);
  const { layoutMode } = colorPickerHomeMockBridge.getSnapshot();
  if (shouldAbandonTemporaryEditOnUnpinnedShow(windowMode, layoutMode, config.isResident)) {
    colorPickerHomeMockBridge.cancelLayoutEdit();
    colorPickerHomeMockBridge.changeLayoutMode('work');
    colorPickerHomeMockBridge.resolveSwatchCardBindings();
  }
  // The cards keep the names that they get now.
  if (isHostless) void languageIsSettled.then(seedDefaultSwatchCardsIfEmpty);
  if (payload.tabConfig) syncTabConfig(payload.tabConfig, revision);
  updateDangerousPanelReports(payload.dangerousPanelReports);
  // Later on, the page itself has newer colours than any configuration.
  if (config.application !== application.peek()) {
    showColorsOfApplication(fullColorInfoSchema.safeParse(payload.fullColorInfo).data);
  }
  postColorPickConfigFromWindow(config, {
    windowMode,
    tabPlacement,
    revision,
    userPlace: config.userPlace,
    // Left out, they are as in a page just opened: this one may have been laid out like another picker's.
    theme: config.theme ?? DEFAULT_THEME,
    openDirection: config.openDirection ?? DEFAULT_COLOR_PICK_CONFIG.openDirection,
    ...(isHostless && { width: undefined, height: undefined }),
  });
}

/** Opened by hand, without a device service: the page brings its own size and cards. */
export function isHostlessLocalConfigPayload({
  context,
}: Pick<ColorPickConfigPayload, 'context'>): boolean {
  return context.deviceId.startsWith('ipc-local');
}

/** A picker that opens at the cursor opens ready for use, not in the middle of an old edit. */
function shouldAbandonTemporaryEditOnUnpinnedShow(
  windowMode: ColorPickWindowMode | undefined,
  layoutMode: ColorPickerLayoutMode,
  isResident: boolean,
): boolean {
  return windowMode === 'temporary' && layoutMode === 'edit' && !isResident;
}
