import '../../../kit/kit.css';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { expect, test } from 'vitest';
import { ColorDotVisual, type ColorDotVisualProps } from './ColorDotVisual';

function renderDot(props: Partial<ColorDotVisualProps>): HTMLElement {
  const box = document.body.appendChild(document.createElement('div'));
  const look = {
    hex: '#ff0000',
    size: 20,
    theme: 'light',
    hovered: false,
    selected: true,
  } as const;
  flushSync(() => createRoot(box).render(<ColorDotVisual {...look} {...props} />));
  return box.firstElementChild as HTMLElement;
}

const ringOf = (dot: HTMLElement) => dot.querySelector('canvas');

test.each(['circle', 'rounded-square'] as const)(
  'a selected %s has a ring, a gap and its colour',
  shape => {
    const dot = renderDot({ shape });
    const ring = ringOf(dot);
    const alphaAt = (x: number) => ring?.getContext('2d')?.getImageData(x, 10, 1, 1).data[3];

    expect([ring?.width, ring?.style.opacity]).toEqual([20, '1']);
    expect(alphaAt(1)).toBeGreaterThan(220);
    expect(alphaAt(2)).toBeLessThan(50);
    expect(dot.lastElementChild?.getBoundingClientRect().width).toBe(14);
  },
);

test('a dot without colour, or one that is to be replaced, has no ring', () => {
  expect(ringOf(renderDot({ hex: null }))).toBeNull();
  expect(ringOf(renderDot({ replaceHighlighted: true }))?.style.opacity).toBe('0');
});
