/*
 * Checks the order and the limits of delivery on the message bus, then the way of controller
 * messages from their posters to the functions that recognise them. The bus keeps its listeners
 * for the whole module, so a listener left behind would hear the messages of later tests. The
 * tests therefore subscribe through a helper that notes each unsubscribe function, and these run
 * after every test.
 */
import { afterEach, describe, expect, test } from 'vitest';
import {
  type ColorPickerMessage,
  type ColorPickerMessageListener,
  postColorPickerMessage,
  subscribeColorPickerMessages,
} from './messageBus';
import {
  getColorPickerMorvaneOperationMessage,
  hasColorPickerMorvaneAdjustmentInput,
  isColorPickerMorvaneTabSwitch,
  postColorPickerMorvaneOperation,
  postColorPickerMorvaneTabSwitch,
} from './morvaneOperation';

const unsubscribes: (() => void)[] = [];
afterEach(() => {
  // `splice(0)` empties the list while handing it over. A listener that has already left does no
  // harm, as deleting it again changes nothing.
  for (const unsubscribe of unsubscribes.splice(0)) unsubscribe();
});

function subscribe(listener: ColorPickerMessageListener): () => void {
  const unsubscribe = subscribeColorPickerMessages(listener);
  unsubscribes.push(unsubscribe);
  return unsubscribe;
}

function message(key: string): ColorPickerMessage {
  return { type: 'sync', sender: 'web', payload: { key } };
}

/** The messages that `post` delivers, as one listener gets them. */
function messagesOf(post: () => void): ColorPickerMessage[] {
  const received: ColorPickerMessage[] = [];
  const unsubscribe = subscribe(message => received.push(message));
  // Delivery is synchronous, so the list is complete when `post` returns and the listener can
  // leave at once.
  post();
  unsubscribe();
  return received;
}

describe('delivery', () => {
  test('a message posted by a listener reaches everyone before the first one goes on', () => {
    const log: string[] = [];
    subscribe(({ payload }) => {
      log.push(`first ${payload.key}`);
      // Only "outer" triggers another post; without the condition "inner" would post itself again
      // without end.
      if (payload.key === 'outer') postColorPickerMessage(message('inner'));
    });
    subscribe(({ payload }) => log.push(`second ${payload.key}`));
    postColorPickerMessage(message('outer'));
    expect(log).toEqual(['first outer', 'first inner', 'second inner', 'second outer']);
  });

  test('listeners that come and go during a delivery', () => {
    const log: string[] = [];
    const late: ColorPickerMessageListener = () => log.push('late');
    // The bus walks a live Set: an entry deleted before its turn is skipped, and one added on the
    // way is still visited. `removeGone` is assigned further down, but this listener first runs
    // when the message is posted.
    subscribe(() => {
      removeGone();
      subscribe(late);
    });
    const removeGone = subscribe(() => log.push('gone'));
    postColorPickerMessage(message('any'));
    expect(log).toEqual(['late']);
  });

  test('a listener subscribed twice hears each message once and leaves at once', () => {
    const log: string[] = [];
    const listener: ColorPickerMessageListener = ({ payload }) => log.push(payload.key);
    const unsubscribe = subscribe(listener);
    // The Set holds the same function once, so the unsubscribe function of the first call is
    // enough to remove it.
    subscribe(listener);
    postColorPickerMessage(message('heard'));
    unsubscribe();
    postColorPickerMessage(message('missed'));
    expect(log).toEqual(['heard']);
  });

  test('an error of a listener reaches the poster and ends the delivery', () => {
    const log: string[] = [];
    subscribe(() => {
      throw new Error('broken');
    });
    // Subscribed after the broken listener, so its empty log shows that the delivery stopped
    // there.
    subscribe(() => log.push('later'));
    expect(() => postColorPickerMessage(message('any'))).toThrow('broken');
    expect(log).toEqual([]);
  });
});

describe('messages of the controller', () => {
  const operation = { key: 'KNOB', rotate: true, step: 2 };
  // Runs while the tests are being collected, because the rows of `test.each` below are built from
  // `posted`.
  const [posted] = messagesOf(() => postColorPickerMorvaneOperation(operation, { scrollSpeed: 1 }));
  const [tabSwitch] = messagesOf(postColorPickerMorvaneTabSwitch);
  // Also narrows both values, so that the tests below can use them without a check for undefined.
  if (!posted || !tabSwitch) throw new Error('nothing posted');

  test('an operation comes back out with its preference', () => {
    expect(getColorPickerMorvaneOperationMessage(posted)).toEqual({
      data: operation,
      preference: { scrollSpeed: 1 },
    });
    expect(isColorPickerMorvaneTabSwitch(posted)).toBe(false);
  });

  test('a tab switch is no operation', () => {
    expect(isColorPickerMorvaneTabSwitch(tabSwitch)).toBe(true);
    expect(getColorPickerMorvaneOperationMessage(tabSwitch)).toBeNull();
  });

  // Each row spoils one condition, the sender, the source or the data, and keeps the rest of a
  // valid message.
  test.each([
    ['from the page', { ...posted, sender: 'web' as const }],
    ['of another source', { ...posted, payload: { ...posted.payload, source: 'mouse' } }],
    ['without data', { ...posted, payload: { ...posted.payload, data: undefined } }],
    ['with a list as data', { ...posted, payload: { ...posted.payload, data: [] } }],
  ])('a message %s is no operation', (_, other) => {
    expect(getColorPickerMorvaneOperationMessage(other)).toBeNull();
  });

  test('a preference that is no record is left out', () => {
    const other = { ...posted, payload: { ...posted.payload, preference: 'fast' } };
    // `toStrictEqual` also fails on a `preference` key that holds undefined, which `toEqual` would
    // let pass.
    expect(getColorPickerMorvaneOperationMessage(other)).toStrictEqual({ data: operation });
  });

  // False, 0 and null count as no input, while a negative movement does count.
  test.each([
    [{ up: true }, false],
    [{ rotate: false, ballX: 0, ballY: null }, false],
    [{ rotate: true }, true],
    [{ ballY: -1 }, true],
  ])('%o adjusts something: %s', (data, expected) => {
    expect(hasColorPickerMorvaneAdjustmentInput(data)).toBe(expected);
  });
});
