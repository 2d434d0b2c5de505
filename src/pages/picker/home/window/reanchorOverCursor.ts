import { isCenterOpenDirection } from '../../../../common/picker/openDirection';
import { logger } from '../../../kit/logger';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { residentHold } from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';
import type { Home } from '../createHome';
import { readPickerAnchor } from './readPickerAnchor';

/**
 * A window that opens over the cursor shows the present colour right under it. A new colour stands
 * elsewhere on the wheel, so the window moves.
 */
export function reanchorOverCursor(home: Home): void {
  if (home.layout.isReanchoring) return;
  home.layout.isReanchoring = true;
  // The components have to show the new colour first; in a hidden page no frame would come.
  if (document.hidden) reanchor(home);
  else requestAnimationFrame(() => reanchor(home));
}

function reanchor(home: Home): void {
  home.layout.isReanchoring = false;
  const snapshot = colorPickerHomeMockBridge.getSnapshot();
  const followsCursor = snapshot.placementMode === 'follow-cursor' || residentHold.peek();
  if (snapshot.windowMode !== 'temporary' || !followsCursor) return;
  if (!isCenterOpenDirection(home.configuration.openDirection)) return;
  const anchor = readPickerAnchor(home, snapshot);
  if (!anchor) return;
  pickerWindow()
    .setPositionByMouse(anchor)
    .catch(error => logger.error('[拾色器正中定位] 颜色更新后重新定位失败', error));
}
