import { afterEach, expect, it, vi } from 'vitest';
import { createListeners } from './listeners';

afterEach(() => vi.useRealTimers());

it('a listener that fails keeps the event from nobody, and is reported all the same', () => {
  vi.useFakeTimers({ toFake: ['setImmediate'] });
  const { on, emit } = createListeners<{ closed: (id: number) => void }>();
  const last = vi.fn();
  on('closed', () => {
    throw new Error('no such picker');
  });
  on('closed', last);
  emit('closed', 7);
  expect(last).toHaveBeenCalledWith(7);
  expect(() => vi.runAllTimers()).toThrow('no such picker');
});
