import type { ReactElement } from 'react';
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { testTransport } from '../../../../bridge/testTransport';
import { render } from '../../../testing/render';
import { createTestPointer } from '../../../testPointer';
import { useColorPickerSyntheticPointer } from './useColorPickerSyntheticPointer';

const heard: string[] = [];

function Picker({ hearsOfAllPresses = false }: { hearsOfAllPresses?: boolean }) {
  useColorPickerSyntheticPointer(hearsOfAllPresses);
  return (
    <div className="fixed" style={{ position: 'fixed', inset: 0 }}>
      <button
        type="button"
        style={{ position: 'absolute', left: 20, top: 20, width: 80, height: 40 }}
      >
        Pin
      </button>
    </div>
  );
}

const onButton = { clientX: 40, clientY: 40 };
const besideIt = { clientX: 300, clientY: 300 };
const press = (point = onButton) => testTransport.emit('ColorPickSyntheticPointerDown', point);
const release = (point = onButton) => testTransport.emit('ColorPickSyntheticPointerUp', point);
const pass = (milliseconds: number) => vi.advanceTimersByTime(milliseconds);
/** The press itself, as it reaches the page after all. */
const pressForReal = () => window.dispatchEvent(new PointerEvent('pointerdown'));

function show(picker: ReactElement): void {
  const element = render(picker);
  for (const type of ['pointerdown', 'pointerup', 'mouseup', 'click']) {
    element.addEventListener(type, () => heard.push(type));
  }
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  pass(1000);
});
afterEach(() => {
  heard.length = 0;
  vi.useRealTimers();
});

test.each<[string, () => void, string[]]>([
  [
    'a short press becomes a click',
    () => {
      press();
      pass(20);
      release();
      pass(28);
    },
    ['pointerdown', 'pointerup', 'mouseup', 'click'],
  ],
  [
    'a press that reaches the page after all is not doubled',
    () => {
      press();
      pass(10);
      pressForReal();
      pass(100);
    },
    [],
  ],
  [
    'a long one ends without a click',
    () => {
      press();
      pass(48);
      pass(5001);
      release();
    },
    ['pointerdown', 'pointerup', 'mouseup'],
  ],
  [
    'a press beside all controls is none',
    () => {
      press(besideIt);
      pass(48);
      release(besideIt);
    },
    [],
  ],
  ['a release alone is nothing', () => release(), []],
  [
    'of two presses at once the last one counts, and a second one soon after it is the same',
    () => {
      press(besideIt);
      pass(30);
      press();
      pass(48);
      pass(200);
      press();
      pass(48);
    },
    ['pointerdown'],
  ],
])('%s', (_rule, act, events) => {
  show(<Picker />);
  act();
  expect(heard).toEqual(events);
});

describe('with a real mouse', () => {
  const pointer = createTestPointer();
  const button = () => document.querySelector('button') as HTMLElement;
  const place = () => {
    const { x, y } = button().getBoundingClientRect();
    return { clientX: x + 10, clientY: y + 10 };
  };
  /** Presses count as old after five seconds, which a busy machine takes for three of them. */
  const stopClock = () => vi.useFakeTimers({ toFake: ['performance'] });
  beforeEach(() => {
    vi.useRealTimers();
  });

  test('a press that passes the page by is replayed, also where the one before it has come through', async () => {
    show(<Picker />);
    await pointer.moveOnto(button(), { x: 10, y: 10 });
    await pointer.press();
    await pointer.release();
    await new Promise(resolve => setTimeout(resolve, 450));
    heard.length = 0;
    press(place());
    release(place());
    await expect.poll(() => heard.at(-1)).toBe('click');
  });

  test('word of a press that comes late does not repeat it', async () => {
    stopClock();
    show(<Picker hearsOfAllPresses />);
    await pointer.moveOnto(button(), { x: 10, y: 10 });
    await pointer.press();
    await pointer.release();
    const once = [...heard];
    expect(once).toContain('click');
    pass(450);
    press(place());
    release(place());
    await new Promise(resolve => setTimeout(resolve, 100));
    expect(heard).toEqual(once);
  });

  test.each([
    ['has dragged the window meanwhile', 30],
    ['came before the page knew where its window stands', 0],
  ])('word of a press that %s does not repeat it', async (_, dragged) => {
    stopClock();
    show(<Picker hearsOfAllPresses />);
    await pointer.moveOnto(button(), { x: 60, y: 10 });
    await pointer.press();
    const place = vi.spyOn(window, 'screenX', 'get').mockReturnValue(window.screenX + 30);
    onTestFinished(() => place.mockRestore());
    await pointer.release();
    const once = [...heard];
    pass(450);
    const { x, y } = button().getBoundingClientRect();
    press({ clientX: x + 60 - dragged, clientY: y + 10 });
    await new Promise(resolve => setTimeout(resolve, 100));
    expect(heard).toEqual(once);
  });

  test('word that comes late repeats none of several presses', async () => {
    stopClock();
    show(<Picker hearsOfAllPresses />);
    const { clientX, clientY } = place();
    const points = [0, 20, 40].map(distance => ({ clientX: clientX + distance, clientY }));
    for (const point of points) {
      await pointer.moveOnto(button(), { x: 10 + point.clientX - clientX, y: 10 });
      await pointer.press();
      await pointer.release();
    }
    const once = [...heard];
    expect(once.filter(type => type === 'click')).toHaveLength(3);
    pass(450);
    for (const point of points) {
      press(point);
      release(point);
      await new Promise(resolve => setTimeout(resolve, 100));
    }
    expect(heard).toEqual(once);
  });

  test('word of a release that overtakes the last moves ends the drag in the right place', async () => {
    show(<Picker />);
    await pointer.moveOnto(button(), { x: 10, y: 10 });
    await pointer.press();
    const drag: [string, number][] = [];
    const follow = ({ type, clientX }: PointerEvent) => drag.push([type, clientX]);
    for (const type of ['pointermove', 'pointerup'] as const) {
      button().addEventListener(type, follow);
    }
    const { clientX, clientY } = place();
    release({ clientX: clientX + 20, clientY });
    await pointer.release();
    expect(drag.slice(0, 2)).toEqual([
      ['pointermove', clientX + 20],
      ['pointerup', clientX + 20],
    ]);
  });
});
