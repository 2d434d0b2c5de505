/*
 * Sorts the messages of the page's bus. Each one first goes to syncLegacyColorSnapshot, whatever
 * its kind. A controller operation or a tab switch then ends there, while the rest reach the
 * interaction port. Configuration and resident mode are taken last, and only from an operate
 * message of the console. Controller operations are ignored, scroll the workspace, or are applied
 * to a component.
 */
import {
  type ColorPickerMessage,
  ColorPickerMessageKey,
  postColorPickerMessage,
} from '../../state/messages/messageBus';
import {
  getColorPickerMorvaneOperationMessage,
  hasColorPickerMorvaneAdjustmentInput,
  isColorPickerMorvaneTabSwitch,
} from '../../state/messages/morvaneOperation';
import { syncLegacyColorSnapshot } from '../../sync/colors/syncLegacyColorSnapshot';
import { applyComponentMorvaneOperation } from '../../sync/controller/applyComponentMorvaneOperation';
import { setColorPickerHoveredTarget } from '../../sync/routing/setColorPickerHoveredTarget';
import type { Home } from '../createHome';
import { animationFrames } from '../frames';
import { showHoverAtCursor } from '../input/showHoverAtCursor';
import { takeResidentModeChange } from '../phases/windowPresentation';
import {
  getColorPickerWorkspaceMorvaneRoute,
  getColorPickerWorkspaceMorvaneScrollDelta,
} from '../scroll/workspaceMorvaneRoute';
import {
  isColorPickerWorkspaceScrollNeeded,
  scrollColorPickerWorkspaceBy,
} from '../scroll/workspaceScroll';
import { reanchorOverCursor } from '../window/reanchorOverCursor';
import { switchToNextTab } from '../workspace/switchTab';
import { takeConfiguration } from './takeConfiguration';

type MorvaneMessage = NonNullable<ReturnType<typeof getColorPickerMorvaneOperationMessage>>;

/** Hands a message of the page's bus to the part of the picker that it is for. */
export function takePageMessage(home: Home, message: ColorPickerMessage): void {
  const isColorTaken = syncLegacyColorSnapshot(message);
  const operation = getColorPickerMorvaneOperationMessage(message);
  if (operation) {
    takeControllerOperation(home, operation);
    return;
  }
  if (isColorPickerMorvaneTabSwitch(message)) {
    switchToNextTab(home);
    return;
  }
  const { payload } = message;
  const isColorUpdate = isColorTaken && payload.key === ColorPickerMessageKey.ColorPick;
  // The flag goes on a copy, so the message that others on the bus may hold stays as it was. It
  // tells the port that the colour has already been taken over above.
  home.interactionPort.dispatchMessage(
    isColorUpdate ? { ...message, payload: { ...payload, colorSnapshotSynced: true } } : message,
    home.mode.shown.peek(),
  );
  if (isColorUpdate) reanchorOverCursor(home);

  // This comes after the dispatch, so the port was given the mode shown before a configuration
  // could abandon an edit.
  if (message.type !== 'operate' || message.sender !== 'console') return;
  if (payload.key === ColorPickerMessageKey.ColorPickConfig) takeConfiguration(home, payload);
  if (
    payload.key === ColorPickerMessageKey.ResidentModeChange &&
    typeof payload.isResident === 'boolean'
  ) {
    takeResidentModeChange(home, payload.isResident);
  }
}

function takeControllerOperation(home: Home, { data, preference }: MorvaneMessage): void {
  const { scroller } = home.elements;
  // A function, so the scroller is measured only if the route asks for it. Without a scroller the
  // answer is no.
  const isScrollNeeded = () => scroller !== null && isColorPickerWorkspaceScrollNeeded(scroller);
  const route = getColorPickerWorkspaceMorvaneRoute(data, preference, isScrollNeeded);
  if (route === 'ignore') return;
  if (route === 'scroll') {
    const delta = getColorPickerWorkspaceMorvaneScrollDelta(data);
    if (scroller)
      scrollColorPickerWorkspaceBy(scroller, delta, home.workspace.scrollTarget, window);
    // The content has moved under a resting cursor, so the old target may no longer be beneath it.
    setColorPickerHoveredTarget(home.interactionPort, null);
    return;
  }
  if (hasColorPickerMorvaneAdjustmentInput(data))
    home.numberKeyboard.dismissShown('other-component');
  // The shown mode is read at each call, so the second try below sees a tab switch made in the
  // meantime. There is no third try, whatever the second returns.
  const apply = () =>
    applyComponentMorvaneOperation(data, {
      interactionPort: home.interactionPort,
      layoutMode: home.mode.shown.peek(),
      adjustmentSession: home.adjustmentSession,
      postMessage: postColorPickerMessage,
    });
  // Another tab, or another part of this one, has come under a cursor that rests, or is about to.
  if (!apply() && home.mode.shown.peek() === 'work') {
    void animationFrames(1).then(showHoverAtCursor).then(apply);
  }
}
