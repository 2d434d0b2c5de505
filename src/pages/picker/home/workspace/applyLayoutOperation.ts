/*
 * Passes an edit of a tab's layout on to the store and then takes the content height again, so
 * that the window can follow. An operation that arrives outside the edit phase is dropped without
 * a trace.
 */
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import type { ColorPickerWorkspaceOperation } from '../../workspace/canvas/ComponentCanvas';
import type { Home } from '../createHome';
import { syncColorPickerWorkspaceContentHeight } from './contentHeight';

/** Only while the layout is edited; the end of a drag may come later. */
export function applyLayoutOperation(
  home: Home,
  tabId: string,
  operation: ColorPickerWorkspaceOperation,
): void {
  if (home.mode.phase.peek() !== 'edit') return;
  if (operation.kind === 'add') {
    // Raised before the id is built, so adding the same type to the same tab twice still gives two
    // ids: with a count of 4 before, they end in 5 and 6.
    home.workspace.addedInstances += 1;
    const temporaryInstanceId = `new-${tabId}-${operation.componentType}-${home.workspace.addedInstances}`;
    colorPickerHomeMockBridge.updateComponents(tabId, { ...operation, temporaryInstanceId });
  } else {
    colorPickerHomeMockBridge.updateComponents(tabId, operation);
  }
  syncColorPickerWorkspaceContentHeight(home);
}
