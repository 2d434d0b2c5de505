import type { ReactElement } from 'react';
import { onTestFinished } from 'vitest';
import { hexToRgb } from '../../../common/color/hex';
import type { Rgb } from '../../../common/color/spaces';
import { render } from '../../testing/render';
import {
  type ColorPickerMessagePayload,
  subscribeColorPickerMessages,
} from '../state/messages/messageBus';
import type { ColorSelectedData } from '../sync/colors/postColorSelected';
import {
  type ColorPickerInteractionPort,
  createColorPickerMorvaneTargetRouter,
} from '../sync/routing/createColorPickerMorvaneTargetRouter';

/** A wheel or Lab plane at the top left of the page with the pointer over it, and what it reports. */
export function showPlane(
  renderPlane: (interactionPort: ColorPickerInteractionPort) => ReactElement,
) {
  const port = createColorPickerMorvaneTargetRouter();
  const section = render(renderPlane(port));
  const canvas = section.querySelector('canvas') as HTMLCanvasElement;
  const { left, top } = canvas.getBoundingClientRect();
  const reports: ColorSelectedData[] = [];
  onTestFinished(
    subscribeColorPickerMessages(({ payload }) => {
      if (payload.key === 'ColorSelected') reports.push(payload.data as ColorSelectedData);
    }),
  );
  const send = (payload: ColorPickerMessagePayload) =>
    port.dispatchMessage({ type: 'operate', sender: 'console', payload }, 'work');
  /** x and y on the canvas. */
  const mouse = (key: 'MouseDown' | 'MouseMove' | 'MouseUp', x: number, y: number) =>
    send({ source: 'mouse', key, x: left + x, y: top + y });
  section.dispatchEvent(new PointerEvent('pointerover', { bubbles: true }));
  return { section, canvas, reports, send, mouse };
}

export const previewRing = () =>
  document.querySelector('[data-color-picker-preview-ring]') as HTMLElement;

/** Red, green, blue and alpha at a place in CSS pixels. */
export function pixelAt(canvas: HTMLCanvasElement, x: number, y: number): number[] {
  const scale = canvas.width / canvas.clientWidth;
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  return [...context.getImageData(Math.floor(x * scale), Math.floor(y * scale), 1, 1).data];
}

/** Whether the canvas shows the colour there, give or take a few steps in each part. */
export function isPainted(
  canvas: HTMLCanvasElement,
  [x, y]: [number, number],
  color: string,
  tolerance: number,
): boolean {
  const { r, g, b } = hexToRgb(color) as Rgb;
  const [red = 0, green = 0, blue = 0, alpha] = pixelAt(canvas, x, y);
  const difference = Math.max(Math.abs(red - r), Math.abs(green - g), Math.abs(blue - b));
  return alpha === 255 && difference <= tolerance;
}
