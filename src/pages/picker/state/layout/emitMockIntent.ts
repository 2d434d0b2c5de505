import type { ColorPickWindowMode } from '../../../../common/protocol/colorPickConfig';
import { ColorPickerMessageKey, postColorPickerMessage } from '../messages/messageBus';
import type { ColorPickerHomeIntent } from './homeIntent';

/** An accepted intent as others on the page hear of it. */
export type PostedColorPickerHomeIntent = ColorPickerHomeIntent & {
  protocolVersion: 4;
  scope: { windowMode: ColorPickWindowMode; tabId: string };
  /** Different for every intent that the page posts. */
  operationId: string;
  /** Revision of the device service's layout that the change builds on. */
  baseRevision: number;
};

export function emitMockIntent(intent: PostedColorPickerHomeIntent): void {
  postColorPickerMessage({
    type: 'sync',
    sender: 'web',
    payload: { key: ColorPickerMessageKey.ColorPickerLayoutMock, data: intent },
  });
}
