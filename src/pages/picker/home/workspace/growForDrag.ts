/*
 * Lets the content height and the window follow a component drag. A preview raises the height
 * above the stable one, and a preview that ends during the drag brings the stable height back.
 * Once the session ends, the drag counts as leaving for as long as its placeholder is still found,
 * and then the active tab is measured afresh. The flags in the workspace's drag state carry this
 * from one handler to the next, and the height sync reads them too.
 */
import { COLOR_PICKER_WORKSPACE_COMPONENT_GAP } from '../../components/panel/panelSize';
import type {
  ColorPickerComponentDragSession,
  ColorPickerDragPreviewLayout,
} from '../../workspace/dragSessionState';
import type { Home } from '../createHome';
import { findDropPlaceholder, revealDropPlaceholder } from '../scroll/revealDropPlaceholder';
import { resetColorPickerWorkspaceScrollTarget } from '../scroll/workspaceScroll';
import { fitWindow } from '../window/requestWindowLayout';
import { syncColorPickerWorkspaceContentHeight } from './contentHeight';

// A component that is dragged over the workspace opens a gap there, and the window grows for it. The gap
// outlives the drag by its closing animation, and the window its gap.

function getColorPickerWorkspacePreviewHeight({
  stableHeight,
  placeholderHeight,
  hasExistingComponents,
  componentGap,
}: ColorPickerDragPreviewLayout & { stableHeight: number; componentGap: number }): number {
  // With a stable height of 300, a gap of 8 and a placeholder of 120 this gives 428. In an empty
  // workspace the placeholder stands alone, so it gives 120.
  return hasExistingComponents
    ? stableHeight + componentGap + placeholderHeight
    : placeholderHeight;
}

export function handleColorPickerDragPreviewLayoutChange(
  home: Home,
  preview: ColorPickerDragPreviewLayout | null,
): void {
  const { drag } = home.workspace;
  drag.showsPlaceholder = preview !== null;
  if (preview) {
    // Built on the stable height, not on the current one, so a second preview replaces the first
    // instead of adding another gap to it.
    const height = getColorPickerWorkspacePreviewHeight({
      ...preview,
      stableHeight: drag.stableHeight,
      componentGap: COLOR_PICKER_WORKSPACE_COMPONENT_GAP,
    });
    if (height !== home.workspace.contentHeight)
      setContentHeight(home, height, 'no layout with room for the dragged component');
    else if (home.layout.workspaceScrolls.peek()) revealDropPlaceholder(home);
  } else if (drag.isActive) {
    restoreStableHeight(home, 'no layout after the dragged component has left');
  } else if (drag.isLeaving && !findDropPlaceholder(home)) {
    // The session may end before its preview does. If the placeholder is still found here, the end
    // of its closing animation finishes the drag instead.
    finishDragPreview(home);
  }
}

/** `keepHeight`: what was dropped fills the gap, so the window is right as it is. */
export function handleColorPickerDragSessionChange(
  home: Home,
  session: ColorPickerComponentDragSession | null,
  keepHeight: boolean,
): void {
  const { drag } = home.workspace;
  home.workspace.dragSession.value = session;
  // A drag that settles has begun before.
  if (session && drag.isActive) return;
  if (session) {
    resetColorPickerWorkspaceScrollTarget(home.workspace.scrollTarget, window);
    // Settles what the last drag left open, and has to come before the flags are reset below. If
    // that drop filled its gap, the grown height becomes the new stable one; if not, the window
    // first goes back to the old one.
    if (drag.isLeaving && drag.keepsHeight) drag.stableHeight = home.workspace.contentHeight;
    else if (drag.isLeaving) restoreStableHeight(home, '新拖拽开始前恢复稳定高度失败');
    Object.assign(drag, { isActive: true, keepsHeight: false, isLeaving: false });
    return;
  }
  Object.assign(drag, {
    isActive: false,
    keepsHeight: keepHeight,
    isLeaving: findDropPlaceholder(home) !== null,
  });
  // With no placeholder left there is no closing animation to wait for.
  if (!drag.isLeaving) finishDragPreview(home);
}

export function handleColorPickerDragPreviewExitComplete(home: Home): void {
  // The state is read a frame later, not now: by then a new drag may have begun, or the
  // placeholder may still be there, and in both cases this drag must not be finished here.
  requestAnimationFrame(() => {
    const { isActive, isLeaving } = home.workspace.drag;
    if (!isActive && isLeaving && !findDropPlaceholder(home)) finishDragPreview(home);
  });
}

function finishDragPreview(home: Home): void {
  const { drag } = home.workspace;
  // Cleared before the sync below, which takes the measured height as the stable one only when no
  // drag is active or leaving.
  drag.isLeaving = false;
  if (drag.keepsHeight) drag.stableHeight = home.workspace.contentHeight;
  drag.keepsHeight = false;
  syncColorPickerWorkspaceContentHeight(home);
}

function restoreStableHeight(home: Home, failure: string): void {
  const { stableHeight } = home.workspace.drag;
  if (stableHeight !== home.workspace.contentHeight) setContentHeight(home, stableHeight, failure);
}

function setContentHeight(home: Home, height: number, failure: string): void {
  home.workspace.contentHeight = height;
  fitWindow(home, failure);
}
