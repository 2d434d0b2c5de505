/*
 * Renders single dots and measures what appears: the pixels of the ring's canvas, its opacity and
 * the size of the coloured middle.
 */
import '../../../kit/kit.css';
import { expect, test } from 'vitest';
import { render } from '../../../testing/render';
import { ColorDotVisual, type ColorDotVisualProps } from './ColorDotVisual';

function renderDot(props: Partial<ColorDotVisualProps>): HTMLElement {
  const look = {
    hex: '#ff0000',
    size: 20,
    theme: 'light',
    hovered: false,
    selected: true,
  } as const;
  return render(<ColorDotVisual {...look} {...props} />);
}

const ringOf = (dot: HTMLElement) => dot.querySelector('canvas');

test.each(['circle', 'rounded-square'] as const)(
  'a selected %s has a ring, a gap and its colour',
  shape => {
    const dot = renderDot({ shape });
    const ring = ringOf(dot);
    // Reads the alpha byte of one pixel in the middle row, where the ring's left side is crossed
    // straight from the edge inwards.
    const alphaAt = (x: number) => ring?.getContext('2d')?.getImageData(x, 10, 1, 1).data[3];

    expect([ring?.width, ring?.style.opacity]).toEqual([20, '1']);
    expect(alphaAt(1)).toBeGreaterThan(220);
    expect(alphaAt(2)).toBeLessThan(50);
    // Ring and gap take 3 pixels on either side: 20 - 2 × 3 = 14.
    expect(dot.lastElementChild?.getBoundingClientRect().width).toBe(14);
  },
);

test('a dot without colour, or one that is to be replaced, has no ring', () => {
  expect(ringOf(renderDot({ hex: null }))).toBeNull();
  // The dot is still selected, but the highlight hides its ring: the canvas stays and turns
  // transparent.
  expect(ringOf(renderDot({ replaceHighlighted: true }))?.style.opacity).toBe('0');
});
