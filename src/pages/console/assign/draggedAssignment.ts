import { monitorForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { signal } from '@preact/signals-react';
import {
  getPresetKeyAssignSource,
  isPresetKeyAssignData,
  type PresetKeyAssignSource,
} from './presetKeyAssignDrop';

/** What the user drags over the page to give it to a key. One monitor serves all 250 of them. */
export const draggingAssignSource = signal<PresetKeyAssignSource | null>(null);

monitorForElements({
  canMonitor: ({ source }) => isPresetKeyAssignData(source.data),
  onDragStart({ source }) {
    draggingAssignSource.value = getPresetKeyAssignSource(source.data);
  },
  onDrop() {
    draggingAssignSource.value = null;
  },
});
