import { effect } from '@preact/signals-react';
import { areWindowsCut } from '../../../kit/platform';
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
    const { height } = home.panel.geometry.value;
    if (!colorPickerEdgeResizeHover.value && !colorPickerUserResizing.value) return;
    const range = readPanelHeightRange(home);
    for (const edge of ['top', 'bottom'] as const) {
      const handle = home.elements.panelFrame?.querySelector<HTMLElement>(
        `[data-color-picker-edge-resize="${edge}"]`,
      );
      const { up, down } = getResizeCaretOpacity(edge, height, range);
      handle?.style.setProperty('--caret-up', `${up}`);
      handle?.style.setProperty('--caret-down', `${down}`);
      if (!areWindowsCut) continue;
      // Outside of the panel, a faint arrow would be a solid spot there.
      const [outward, opacity] = edge === 'top' ? ['up', up] : ['down', down];
      handle
        ?.querySelector<SVGPathElement>(`[data-color-picker-resize-direction="${outward}"]`)
        ?.style.setProperty('display', opacity < 1 ? 'none' : 'inline');
    }
  });
}
