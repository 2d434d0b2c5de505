import { type ReadonlySignal, signal } from '@preact/signals-react';

/** Whether the element can be seen, or lies on a tab that is not shown. The second part ends that. */
export function followVisibility(element: Element): [ReadonlySignal<boolean>, stop: () => void] {
  const isVisible = signal(true);
  const observer = new ResizeObserver(() => {
    isVisible.value = element.checkVisibility();
  });
  observer.observe(element);
  return [isVisible, () => observer.disconnect()];
}
