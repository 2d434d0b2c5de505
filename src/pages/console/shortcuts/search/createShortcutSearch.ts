import { signal } from '@preact/signals-react';
import { debounce } from '../../../kit/debounce';

const TYPING_PAUSE_MS = 100;

/** A search box that opens and closes with a motion; while it closes, the search is over already. */
export function createShortcutSearch() {
  const phase = signal<'closed' | 'open' | 'closing'>('closed');
  const value = signal('');
  const debouncedValue = signal('');
  const follow = debounce((text: string) => {
    debouncedValue.value = text;
  }, TYPING_PAUSE_MS);

  const updateValue = (text: string) => {
    value.value = text;
    follow.cancel();
    if (text.trim()) follow(text);
    else debouncedValue.value = '';
  };

  return {
    phase,
    value,
    /** What the list is filtered by. */
    debouncedValue,
    updateValue,
    open(): void {
      phase.value = 'open';
    },
    startClosing(): void {
      if (phase.peek() === 'open') phase.value = 'closing';
    },
    completeClose(): void {
      updateValue('');
      phase.value = 'closed';
    },
    cancelUpdate: follow.cancel,
  };
}
