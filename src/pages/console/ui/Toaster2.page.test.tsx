import '../../kit/kit.css';
import '../console.css';
import { toast } from 'sonner';
import { expect, it, onTestFinished } from 'vitest';
import { render } from '../../testing/render';
import { Toaster2 } from './Toaster2';

it('lets clicks through a notice that comes or goes', async () => {
  const seen: string[] = [];
  const findNotice = () => document.querySelector('[data-sonner-toast]') as HTMLElement;
  // Told at once, before the notice moves.
  const observer = new MutationObserver(() => {
    const notice = findNotice();
    if (!notice) return;
    const phase = notice.matches('[data-removed=true]') ? 'goes' : 'is there';
    seen.push(`${phase}: ${getComputedStyle(notice).pointerEvents}`);
  });
  observer.observe(document.body, { childList: true, subtree: true, attributes: true });
  onTestFinished(() => observer.disconnect());
  render(<Toaster2 />);
  const id = toast('Undone');
  await expect.poll(() => seen[0]).toBe('is there: none');
  await expect.poll(() => getComputedStyle(findNotice()).pointerEvents).toBe('auto');
  toast.dismiss(id);
  await expect.poll(() => seen).toContain('goes: none');
  expect(seen).not.toContain('goes: auto');
});
