/*
 * Creates one home for the life of the component and connects it to messages, state, the window
 * and input. A single layout effect first hands the home its callbacks and then starts the
 * followers, each of which returns a function that stops it. All of them read and write the same
 * home object, so the callbacks must be in place before a follower may call them. The cleanup runs
 * the stop functions first and then settles what is left over in the home.
 */
import { useLayoutEffect, useState } from 'react';
import { useNumberKeyboard } from '../../kit/numberKeyboard/NumberKeyboardProvider';
import { platform } from '../../kit/platform';
import { useColorPickerDialogWindow } from '../components/dialogs/dialogWindow';
import { setColorPickerDialogPanelRef } from '../components/dialogs/useColorPickerDialog';
import { subscribeColorPickerMessages } from '../state/messages/messageBus';
import { createHome } from './createHome';
import { followState } from './followState';
import { followWindow } from './followWindow';
import { followBandedWindowDrag, followSpacePanWindowDrag } from './input/followWindowDrags';
import { createMousePassThrough } from './input/mousePassThrough';
import { useColorPickerSyntheticPointer } from './input/useColorPickerSyntheticPointer';
import { useSpacePan } from './input/useSpacePan';
import { acknowledgeConfiguration } from './messages/takeConfiguration';
import { takePageMessage } from './messages/takePageMessage';
import { clearNotice } from './notice';
import { drawPanel } from './panel/drawPanel';
import { settleColorPickerPanelGeometry } from './panel/panelPreview';
import { reanchorColorPickerCenteredRailOnShow } from './rail/placeTabRail';
import { drawCarets } from './resize/drawCarets';
import { followWorkspaceDragScroll } from './scroll/workspaceDragScroll';
import { reportUserPlace } from './userPlace';
import { noteShown } from './window/requestWindowLayout';
import { syncColorPickerWorkspaceContentHeight } from './workspace/contentHeight';

/** Starts all that the picker does beside being drawn; it ends with the component. */
export function useHome() {
  // The function itself is passed, so React calls it for the initial state and not on each render.
  // The effect relies on this identity: a new home would restart everything.
  const [home] = useState(createHome);
  const [passThrough] = useState(() =>
    createMousePassThrough({
      platform,
      // Read through a function, since the elements do not exist yet when this is created.
      readSolidElements: () => [home.elements.panel, home.elements.rail],
      onWindowDidShow: () => {
        noteShown(home);
        reanchorColorPickerCenteredRailOnShow(home);
      },
    }),
  );
  const { dismissNumberKeyboard, dismissShownNumberKeyboard } = useNumberKeyboard();
  useSpacePan();
  useColorPickerSyntheticPointer();
  useColorPickerDialogWindow();

  // Before the first paint, so that no panel jumps to its place.
  useLayoutEffect(() => {
    // These go through the home so that code outside React can reach the keyboard and the
    // pass-through. A change of either function runs the whole effect again on the same home.
    home.numberKeyboard.dismiss = dismissNumberKeyboard;
    home.numberKeyboard.dismissShown = dismissShownNumberKeyboard;
    home.solidRects.publish = passThrough.publishSolidClientRects;
    setColorPickerDialogPanelRef(home.refs.panel);
    const stops = [
      drawPanel(home),
      drawCarets(home),
      // The configuration is acknowledged for a window that has taken it in.
      subscribeColorPickerMessages(message => {
        takePageMessage(home, message);
        // Not awaited, so a slow acknowledgement does not hold up the next message.
        void acknowledgeConfiguration(home, message);
      }),
      followState(home),
      reportUserPlace(home),
      followWindow(home),
      followWorkspaceDragScroll(home),
      followBandedWindowDrag(home, platform),
      followSpacePanWindowDrag(home),
      passThrough.start(),
    ];
    // Runs once the followers are in place, still within the layout effect.
    syncColorPickerWorkspaceContentHeight(home);
    return () => {
      for (const stop of stops) stop();
      home.mode.changes.stop();
      // There is a function here only if a flip has been started.
      home.rail.stopFlip?.();
      home.solidRects.refreshes.stop();
      clearNotice(home);
      // Comes after the followers have stopped, so that they no longer react to it.
      settleColorPickerPanelGeometry(home);
    };
  }, [home, passThrough, dismissNumberKeyboard, dismissShownNumberKeyboard]);

  return { home, isSolid: passThrough.isSolid };
}
