import { effect } from '@preact/signals-react';
import {
  colorPickerEdgeResizeHover,
  colorPickerUserResizing,
} from '../../state/window/windowState';
import type { Home } from '../createHome';
import { getResizeCaretOpacity } from './caretOpacity';
import { readPanelHeightRange } from './edgeResize';

/** Shows in which directions the hovered or dragged edge can still go, without a render. */
export function drawCarets(home: Home): () => void {
  return effect(() => {
    const { height } = home.panelGeometry.value;
    if (!colorPickerEdgeResizeHover.value && !colorPickerUserResizing.value) return;
    const range = readPanelHeightRange(home);
    for (const edge of ['top', 'bottom'] as const) {
      const handle = home.elements.panelFrame?.querySelector<HTMLElement>(
        `[data-color-picker-edge-resize="${edge}"]`,
      );
      const { up, down } = getResizeCaretOpacity(edge, height, range);
      handle?.style.setProperty('--caret-up', `${up}`);
      handle?.style.setProperty('--caret-down', `${down}`);
    }
  });
}
