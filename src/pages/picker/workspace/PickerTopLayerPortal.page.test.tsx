/*
 * Renders a layer over an anchor with borders and compares their boxes, at rest and after the
 * anchor has moved. The style sheet is needed, as the borders and the transition come from class
 * names.
 */
import '../../kit/kit.css';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { render } from '../../testing/render';
import { PickerTopLayerPortal } from './PickerTopLayerPortal';

function Page() {
  // State rather than a ref: the anchor is null in the first render, and setting it renders the
  // portal again with the element.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  return (
    <div className="p-5">
      <div
        ref={setAnchor}
        id="anchor"
        className="h-[100px] w-[200px] border-x-2 border-t-4 transition-[height,margin] duration-200"
      />
      <PickerTopLayerPortal anchor={anchor} zIndex={500}>
        notice
      </PickerTopLayerPortal>
    </div>
  );
}

test('the layer covers the inside of its anchor, all along a transition', async () => {
  render(<Page />);
  const anchor = document.querySelector('#anchor') as HTMLElement;
  const layer = () => document.querySelector('[data-color-picker-top-layer="500"]') as HTMLElement;
  // The distances equal the anchor's borders: 2 at the left, 4 at the top and none at the bottom.
  const distance = () => {
    const outer = anchor.getBoundingClientRect();
    const inner = layer().getBoundingClientRect();
    return [inner.left - outer.left, inner.top - outer.top, outer.bottom - inner.bottom];
  };
  await expect.poll(() => distance()).toEqual([2, 4, 0]);
  // The width of 200 less a border of 2 on either side.
  expect(layer().offsetWidth).toBe(196);

  // Moves the anchor but leaves its size alone, so watching the size would not be enough to follow
  // it.
  anchor.style.marginTop = '60px';
  await Promise.all(anchor.getAnimations().map(({ finished }) => finished));
  await expect.poll(() => distance()).toEqual([2, 4, 0]);
  // Makes sure that the anchor did move, else the check before would prove nothing.
  expect(anchor.getBoundingClientRect().top).toBeGreaterThan(60);
});
