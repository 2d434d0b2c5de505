import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { onTestFinished } from 'vitest';

/** Puts `view` on the page until the running test is over; returns its first element. */
export function render(view: ReactNode): HTMLElement {
  const box = document.body.appendChild(document.createElement('div'));
  const root = createRoot(box);
  flushSync(() => root.render(view));
  onTestFinished(() => {
    root.unmount();
    box.remove();
  });
  return box.firstElementChild as HTMLElement;
}
