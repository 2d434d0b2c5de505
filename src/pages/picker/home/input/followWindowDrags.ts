import { COLOR_PICKER_SHADOW_MARGIN } from '../../components/panel/panelSize';
import './spacePan.css';
import { effect } from '@preact/signals-react';
import {
  shouldStartColorPickerBandedWindowDrag,
  shouldUseColorPickerInkPenBandedWindowDrag,
} from '../../pointer/windowDrag';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { residentHold } from '../../state/window/windowState';
import { pickerWindow } from '../../sync/pickerWindow';
import type { Home } from '../createHome';
import { getBandHeight } from '../panel/panelGeometry';
import { spacePanActive } from './spacePanState';

// Two more ways to move a window than by its "app-drag" parts, which Chromium sees to by itself.

/** Moves a window that stays where it is put by the empty band above its panel. */
export function followBandedWindowDrag(home: Home, platform: string): () => void {
  const press = (event: PointerEvent) => {
    if (event.button !== 0 || !canStartDrag(home, event.target)) return;
    event.preventDefault();
    const isNative = shouldUseColorPickerInkPenBandedWindowDrag(event.pointerType, platform);
    if (isNative) pickerWindow().beginBandedPenDrag();
    else dragWindow(event);
  };
  addEventListener('pointerdown', press, { capture: true });
  return () => removeEventListener('pointerdown', press, { capture: true });
}

function canStartDrag(home: Home, target: EventTarget | null): boolean {
  const { placementMode } = colorPickerHomeMockBridge.getSnapshot();
  return shouldStartColorPickerBandedWindowDrag({
    target,
    bandOffsetY: home.panel.bandTop.peek(),
    shadowMargin: COLOR_PICKER_SHADOW_MARGIN,
    windowMovable: placementMode !== 'follow-cursor' && !residentHold.peek(),
    workspaceScrollEnabled: home.layout.workspaceScrolls.peek(),
    spacePan: spacePanActive.peek(),
  });
}

function dragWindow({ pointerId, screenX, screenY }: PointerEvent): void {
  const start = { x: window.screenX - screenX, y: window.screenY - screenY };
  const body = document.body;
  body.setPointerCapture(pointerId);
  const listeners = new AbortController();
  const { signal } = listeners;
  const move = (event: PointerEvent) => {
    const x = Math.round(start.x + event.screenX);
    const y = Math.round(start.y + event.screenY);
    pickerWindow().setPosition(x, y, { dragging: true });
  };
  const finish = () => {
    listeners.abort();
    pickerWindow().finishMove();
  };
  body.addEventListener('pointermove', move, { signal });
  body.addEventListener('pointerup', finish, { signal });
  body.addEventListener('pointercancel', finish, { signal });
}

/** With the second, controls leave presses alone that go by the page's own routing. */
const HANDLE_CLASSES = ['mv-space-pan-drag', 'mv-native-pointer'];

/** While Space is held, a workspace that has nothing to scroll is a handle of the window. */
export function followSpacePanWindowDrag(home: Home): () => void {
  const { classList } = document.documentElement;
  let isHandle = false;
  const stop = effect(() => {
    isHandle =
      spacePanActive.value &&
      !home.layout.workspaceScrolls.value &&
      getBandHeight(home.panel.bandTop.value) === 0;
    for (const name of HANDLE_CLASSES) classList.toggle(name, isHandle);
  });
  const keepFromControls = (event: Event) => {
    if (isHandle) event.stopPropagation();
  };
  addEventListener('pointerdown', keepFromControls, { capture: true });
  return () => {
    stop();
    removeEventListener('pointerdown', keepFromControls, { capture: true });
    classList.remove(...HANDLE_CLASSES);
  };
}
