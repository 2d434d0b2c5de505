import { ZodError } from 'zod';
import { formatSchemaIssues } from '../../../../common/protocol/errors';
import { logger } from '../../../kit/logger';
import { deserializeColorPickTabConfig } from '../tabs/tabConfig';
import type { ColorPickWorkspaceSnapshot } from '../tabs/workspaceSnapshot';
import { colorPickerHomeMockBridge } from './pickerHomeStore';

/**
 * Takes in the tabs of a picker configuration. Tabs that break a rule are logged and the present ones
 * stay, so that the rest of the configuration still applies and the window is shown at once.
 */
export function syncTabConfig(tabs: unknown, revision: number): void {
  const { activeTabId } = colorPickerHomeMockBridge.getSnapshot();
  let workspace: ColorPickWorkspaceSnapshot;
  try {
    workspace = deserializeColorPickTabConfig(tabs, revision, activeTabId);
  } catch (error) {
    if (!(error instanceof ZodError)) throw error;
    logger.error(`[color-pick] tab configuration ignored: ${formatSchemaIssues(error.issues)}`);
    return;
  }
  colorPickerHomeMockBridge.syncWorkspace(workspace);
}
