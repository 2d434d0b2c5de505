import { effect } from '@preact/signals-react';
import { COLOR_PICKER_SHADOW_MARGIN } from '../../components/panel/panelSize';
import {
  colorPickerEdgeResizePinnedWindow,
  colorPickerUserResizing,
} from '../../state/window/windowState';
import type { Home } from '../createHome';
import { doesLayoutGlide } from '../layoutMotion';
import {
  COLOR_PICKER_PANEL_SIZE_TRANSITION,
  COLOR_PICKER_PANEL_WIDTH_TRANSITION,
} from './panelTransitions';

const alignments = { top: 'flex-start', center: 'center', bottom: 'flex-end' } as const;

/**
 * Keeps the panel at its place in the window, without a render: its steps and those of the native
 * window have to fall into the same frames. Returns what ends it.
 */
export function drawPanel(home: Home): () => void {
  const stops = [effect(() => drawRoot(home)), effect(() => drawFrame(home))];
  return () => {
    for (const stop of stops) stop();
  };
}

function drawRoot({ elements, panel }: Home): void {
  const userResize = colorPickerEdgeResizePinnedWindow.value;
  const { topInset } = panel.geometry.value;
  if (!elements.root) return;
  const { style } = elements.root;
  style.padding = `${COLOR_PICKER_SHADOW_MARGIN}px`;
  style.paddingTop = `${topInset}px`;
  style.height = userResize ? `${userResize.visibleWindowHeight}px` : '100%';
  style.transform = userResize?.panelOffsetTop ? `translateY(${userResize.panelOffsetTop}px)` : '';
}

function drawFrame(home: Home): void {
  const { requestedHeight, height, anchor, offsetY } = home.panel.geometry.value;
  const transition = readTransition(home);
  if (!home.elements.panelFrame) return;
  const { style } = home.elements.panelFrame;
  style.transition = transition;
  // Never a share of the window: on its way from that to a height, the panel would follow the window.
  style.height = `${requestedHeight ?? height}px`;
  style.maxHeight = '100%';
  style.alignSelf = alignments[anchor];
  style.transform = offsetY ? `translateY(${offsetY}px)` : '';
}

function readTransition({ panel, mode, layout }: Home): string {
  const isFree = !mode.isStill.value && !layout.panelJumps.value && !colorPickerUserResizing.value;
  if (!isFree || !doesLayoutGlide()) return 'none';
  return panel.preview.value || panel.steady.value
    ? COLOR_PICKER_PANEL_SIZE_TRANSITION
    : COLOR_PICKER_PANEL_WIDTH_TRANSITION;
}
