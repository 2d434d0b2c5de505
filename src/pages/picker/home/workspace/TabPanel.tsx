/*
 * Draws one tab as a section around its component canvas and ties that canvas to the picker's
 * state. Theme, mode, size and drag session are read from shared signals and passed down as plain
 * props. What the user does in the canvas comes back through callbacks, which add the home, the
 * tab id or both before they call the handlers that change the layout, the component or the drag.
 */
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { getSizeLevel } from '../../state/looks/sizeLevel';
import type { ColorPickerHomeTab } from '../../state/tabs/homeTab';
import { width } from '../../state/window/pickerSettings';
import { ComponentCanvas } from '../../workspace/canvas/ComponentCanvas';
import { TabShownContext } from '../../workspace/connectors/TabShownContext';
import type { Home } from '../createHome';
import { showNotice } from '../notice';
import { applyLayoutOperation } from './applyLayoutOperation';
import { changeComponentMode, changeComponentWheelStyle } from './changeComponentMode';
import {
  handleColorPickerDragPreviewExitComplete,
  handleColorPickerDragPreviewLayoutChange,
  handleColorPickerDragSessionChange,
} from './growForDrag';

/**
 * A tab that is not shown is still rendered, only with the `hidden` attribute. The section, the
 * context and the canvas all take the same `isShown` and have to agree on it.
 */
export function TabPanel({
  home,
  tab,
  isShown,
  reduceMotion,
}: {
  home: Home;
  tab: ColorPickerHomeTab;
  isShown: boolean;
  reduceMotion: boolean;
}) {
  const { theme, windowMode } = colorPickerHomeMockBridge.snapshot.value;
  // Editing begins in two steps: the look of it is there from `entering-edit` on, while the edit
  // actions wait for `edit`. Any other phase has neither.
  const phase = home.mode.phase.value;
  return (
    <section data-color-picker-tab-panel={tab.tabId} hidden={!isShown}>
      <TabShownContext value={isShown}>
        <ComponentCanvas
          tabId={tab.tabId}
          theme={theme}
          windowMode={windowMode}
          components={tab.componentInstances}
          size={getSizeLevel(width.value)}
          layoutMode={home.mode.shown.value}
          isActiveTab={isShown}
          editVisualEnabled={phase === 'entering-edit' || phase === 'edit'}
          editActionsEnabled={phase === 'edit'}
          interactionsDisabled={home.mode.isBusy.value}
          dragSession={home.workspace.dragSession.value}
          reduceMotion={reduceMotion}
          interactionPort={home.interactionPort}
          onComponentModeChange={(instanceId, mode) =>
            changeComponentMode(tab.tabId, instanceId, mode)
          }
          onComponentWheelStyleChange={(instanceId, style) =>
            changeComponentWheelStyle(home, tab.tabId, instanceId, style)
          }
          scrollElementRef={home.refs.scroller}
          onLayoutOperation={operation => applyLayoutOperation(home, tab.tabId, operation)}
          onDragSessionChange={(session, committed) =>
            handleColorPickerDragSessionChange(home, session, committed)
          }
          onDragPreviewLayoutChange={preview =>
            handleColorPickerDragPreviewLayoutChange(home, preview)
          }
          onDragPreviewExitComplete={() => handleColorPickerDragPreviewExitComplete(home)}
          onSwatchCardAlreadyBound={() => showNotice(home, 'ColorPick.id4984')}
          onSwatchCardLimitReached={() => showNotice(home, 'ColorPick.id5042')}
        />
      </TabShownContext>
    </section>
  );
}
