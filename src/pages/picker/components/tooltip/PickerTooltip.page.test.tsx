/*
 * Hovers a button in the corner of a small panel and follows its tooltip from opening to
 * suspension. The panel has the theme attribute and a `section` with a width, because the tooltip
 * looks for these to find its boundary. The signal switches suspension while the panel stays
 * mounted.
 */
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../../testing/render';
import { PickerTooltip } from './PickerTooltip';
import { PickerTooltipProvider } from './PickerTooltipProvider';

const isSuspended = signal(false);

function Panel() {
  return (
    <PickerTooltipProvider suspendHoverTooltips={isSuspended.value}>
      <div data-color-picker-theme="dark">
        <section style={{ position: 'fixed', left: 100, top: 100, width: 200, height: 200 }}>
          <PickerTooltip label="A text that is much too long for its bubble">
            <button type="button" style={{ position: 'absolute', left: 0, top: 0, width: 20 }}>
              x
            </button>
          </PickerTooltip>
        </section>
      </div>
    </PickerTooltipProvider>
  );
}

const bubble = () => document.querySelector<HTMLElement>('[data-side]');

test('a tooltip stays in the panel and runs its text', async () => {
  const trigger = render(<Panel />).querySelector('button') as HTMLElement;
  await userEvent.hover(trigger);
  await expect.poll(bubble).not.toBeNull();
  // No room above, and none at the left.
  await expect.poll(() => bubble()?.dataset.side).toBe('bottom');
  // Centred on the button's middle at 110, a bubble 140 wide would start at 40; the panel's edge
  // pushes it to 100.
  await expect.poll(() => bubble()?.getBoundingClientRect().left).toBe(100);
  expect(bubble()?.getBoundingClientRect().width).toBe(140);
  await expect.poll(() => bubble()?.style.maskPosition).toContain('4px 0');
  // The animation runs on the track inside the bubble, so the subtree has to be searched.
  expect(bubble()?.getAnimations({ subtree: true }).length).toBe(1);

  isSuspended.value = true;
  await expect.poll(bubble).toBeNull();
  isSuspended.value = false;
  // Leaves a frame in which a bubble that wrongly came back could show.
  await new Promise(requestAnimationFrame);
  expect(bubble()).toBeNull();
});
