import { type PointerEvent, useEffect } from 'react';
import { cn } from '../../../kit/cn';
import { COLOR_PICKER_EDGE_RESIZE_HIT_HEIGHT } from '../../components/panel/panelSize';
import {
  colorPickerEdgeResizeDraggingEdge,
  colorPickerEdgeResizeHover,
} from '../../state/window/windowState';
import type { Home } from '../createHome';
import { type PanelEdge, resetTabHeight } from './edgeResize';
import { ResizeCaret } from './ResizeCaret';
import { resizeOnceMoved } from './resizeOnceMoved';

/** A strip along an edge of the panel; its parent is as large as the panel. */
export function EdgeResizeHandle({ home, edge }: { home: Home; edge: PanelEdge }) {
  const isDragged = colorPickerEdgeResizeDraggingEdge.value === edge;
  const leave = () => {
    if (colorPickerEdgeResizeHover.peek() === edge) colorPickerEdgeResizeHover.value = null;
  };
  // An element that goes is not left by the pointer.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the edge stays the same
  useEffect(() => leave, []);
  const begin = (event: PointerEvent) => {
    if (event.button !== 0) return;
    event.preventDefault();
    event.stopPropagation();
    resizeOnceMoved(home, edge, event.nativeEvent);
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: an edge of the window, for the pointer only
    <div
      data-color-picker-edge-resize={edge}
      data-color-picker-edge-resize-dragging={isDragged || undefined}
      className={cn(
        'group app-no-drag absolute inset-x-0 z-10 cursor-ns-resize',
        edge === 'top' ? 'top-0' : 'bottom-0',
      )}
      style={{ height: COLOR_PICKER_EDGE_RESIZE_HIT_HEIGHT }}
      onPointerEnter={() => {
        colorPickerEdgeResizeHover.value = edge;
      }}
      onPointerLeave={leave}
      onPointerDown={begin}
      onDoubleClick={event => {
        event.stopPropagation();
        resetTabHeight(home);
      }}
    >
      <div
        data-color-picker-edge-resize-caret
        className={cn(
          'pointer-events-none absolute left-1/2 h-6 w-[11.012px] -translate-x-1/2 opacity-0',
          'transition-opacity duration-200 group-hover:opacity-100',
          edge === 'top' ? 'top-0 -translate-y-1/2' : 'bottom-0 translate-y-1/2',
          isDragged && 'opacity-100',
        )}
      >
        <ResizeCaret />
      </div>
    </div>
  );
}
