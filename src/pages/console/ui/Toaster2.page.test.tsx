/*
 * Shows a toast in a real browser and checks that it doesn't catch the pointer.
 */
import '../../kit/kit.css';
import { toast } from 'sonner';
import { expect, it } from 'vitest';
import { render } from '../../testing/render';
import { Toaster2 } from './Toaster2';

it('leaves clicks on a notice to what lies below', async () => {
  render(<Toaster2 />);
  toast('Undone');
  const notice = () => document.querySelector('[data-sonner-toast]');
  // The notice slides in from below, so it is measured only once its bottom edge is inside the
  // window.
  await expect.poll(() => notice()?.getBoundingClientRect().bottom).toBeLessThan(innerHeight);
  const { x, y, width, height } = (notice() as Element).getBoundingClientRect();
  // Elements without pointer events are left out of this list, so its first entry must lie outside
  // the notice.
  const [hit] = document.elementsFromPoint(x + width / 2, y + height / 2);
  expect(notice()?.contains(hit ?? null)).toBe(false);
});
