/*
 * These tests drive the number keyboard as a page uses it, with real inputs, real pointer and key
 * events, and simulated portal windows in place of the desktop. Before each test the page is drawn
 * anew and its hook's result lands in the shared `keyboard`. `open` then asks for a keyboard and
 * returns a list of what the field hears, which grows as `press` and the dispatched events act on
 * the keys. Much of this is asynchronous, so the tests poll for windows and results before they
 * compare.
 */
import { testTransport } from '../../../bridge/testTransport';
import '../kit.css';
import { createRoot, type Root } from 'react-dom/client';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PortalWindowProvider } from '../portal/PortalWindowProvider';
import { portalWindowSignal } from '../portal/portalWindowSignal';
import { playPortalWindows } from '../portal/testPortalWindows';
import { loadPageLanguage } from '../translations';
import type { NumberKeyboard, NumberKeyboardRequest } from './createNumberKeyboard';
import {
  getNumberKeyboardWindowKey,
  NumberKeyboardPositionProvider,
  NumberKeyboardProvider,
  useNumberKeyboard,
} from './NumberKeyboardProvider';

const KEY = 'keep-portal-window-color-pick-number-keyboard-1';

let desktop: ReturnType<typeof playPortalWindows>;
let root: Root;
let keyboard: NumberKeyboard;

/**
 * Keeps the hook's result in `keyboard`, so that tests can call it from outside React. It has to
 * be drawn inside all three providers.
 */
function Fields() {
  keyboard = useNumberKeyboard();
  return ['a', 'b'].map(id => <input key={id} id={id} />);
}

beforeEach(async () => {
  desktop = playPortalWindows();
  root = createRoot(document.body.appendChild(document.createElement('div')));
  root.render(
    <NumberKeyboardProvider windowKey={KEY}>
      <PortalWindowProvider>
        <NumberKeyboardPositionProvider
          visibleAreaInsets={{ top: 16, right: 16, bottom: 16, left: 16 }}
        >
          <Fields />
        </NumberKeyboardPositionProvider>
      </PortalWindowProvider>
    </NumberKeyboardProvider>,
  );
  // The provider sets this signal in an effect, after the first drawing. A keyboard asked for
  // earlier would find no portals to open in.
  await expect.poll(() => portalWindowSignal.value).not.toBe(null);
});

// Unmounting comes first, so that the provider's cleanup sets the signal back to null and the next
// test waits for its own provider.
afterEach(() => {
  root.unmount();
  document.body.replaceChildren();
  testTransport.forgetSent();
  vi.restoreAllMocks();
});

const field = (id: string) => document.getElementById(id) as HTMLInputElement;

/** Opens the keyboard for the field; answers what the field hears. */
async function open(id: string, more: Partial<NumberKeyboardRequest> = {}) {
  // One list takes keys and endings alike, so a comparison also checks their order and that
  // nothing else was reported. `more` is spread last and may replace the anchor or a callback.
  const heard: string[] = [];
  keyboard.showNumberKeyboard({
    anchor: field(id),
    onKeyPress: value => heard.push(value),
    onClose: () => heard.push('closed'),
    onDismiss: () => heard.push('dismissed'),
    ...more,
  });
  // Keys are drawn before the window is asked to show, so both are awaited, in that order.
  await expect.poll(() => keyOf('decimal')).not.toBe(null);
  await expect.poll(() => desktop.shown.has(KEY)).toBe(true);
  return heard;
}
/**
 * The keys stand in the portal window's content, where a search of the page's own document would
 * not find them.
 */
const keyOf = (id: string) =>
  desktop.contentOf(KEY).querySelector<HTMLElement>(`[data-number-keyboard-key="${id}"]`);

/**
 * Returns the event so that a test can read `defaultPrevented`, which stays false on an event that
 * isn't cancelable. With a missing key nothing is dispatched.
 */
function press(id: string, button = 0): PointerEvent {
  const init = { bubbles: true, cancelable: true, pointerId: 1, button };
  const event = new PointerEvent('pointerdown', init);
  keyOf(id)?.dispatchEvent(event);
  return event;
}

it('brings its keys to the field, which keeps the focus', async () => {
  const heard = await open('a', { disabledKeys: ['-'] });
  expect(desktop.shown.get(KEY)).toMatchObject({
    width: 178,
    height: 178,
    focusable: false,
    hideOnParentMove: true,
    position: { referenceWindow: expect.any(String) },
  });
  expect(press('digit-7').defaultPrevented).toBe(true);
  // Neither of these two may be heard: minus is disabled, and button 2 is not the main button. The
  // backspace after them shows that the keyboard still listens.
  press('minus');
  press('digit-8', 2);
  press('backspace');
  expect(heard).toEqual(['7', 'BS']);
});

it('has names in the language of the interface', async () => {
  await open('a');
  // The keyboard is already open here, so its names have to change in place.
  await loadPageLanguage('de');
  const names = ['digit-7', 'decimal', 'minus', 'close', 'backspace'].map(
    id => keyOf(id)?.ariaLabel,
  );
  expect(names).toEqual(['7', 'Dezimalpunkt', 'Minus', 'Schließen', 'Löschen']);
  expect(keyOf('close')?.closest('[role=group]')?.ariaLabel).toBe('Ziffernblock');
  // The language is shared by all tests of the page, and the cleanup after each test does not set
  // it back.
  await loadPageLanguage('en');
});

it('understands physical keys while it is open, and keeps them from the page', async () => {
  // Answers whether the keyboard took the key away from the page.
  const type = (key: string) => {
    const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
    field('a').dispatchEvent(event);
    return event.defaultPrevented;
  };
  expect(type('5')).toBe(false);
  const heard = await open('a', { disabledKeys: ['-'] });
  // A disabled key is taken from the page but not reported, while F2 has no counterpart on the
  // keyboard and passes through.
  expect([type('5'), type('-'), type('F2')]).toEqual([true, true, false]);
  expect(heard).toEqual(['5']);
});

it('closes with its cross when that is released, wherever', async () => {
  const heard = await open('a');
  const cross = keyOf('close') as HTMLElement;
  // Only a real pointer can be captured.
  let isHeld = false;
  // The three replacements share `isHeld`, so the cross sees a consistent capture although the
  // pointer is made up.
  cross.setPointerCapture = () => {
    isHeld = true;
  };
  cross.releasePointerCapture = () => {
    isHeld = false;
  };
  cross.hasPointerCapture = () => isHeld;
  press('close');
  expect(heard).toEqual([]);
  cross.dispatchEvent(new PointerEvent('pointerup', { bubbles: true, pointerId: 1 }));
  expect(heard).toEqual(['Close']);
  await expect.poll(() => desktop.shown.size).toBe(0);
  expect(keyboard.isNumberKeyboardOpen.value).toBe(false);
});

it('goes from field to field, and away with a press elsewhere', async () => {
  const ofA = await open('a');
  const ofB = await open('b', { shouldDismissOnPointerDown: target => target !== field('a') });
  expect(ofA).toEqual(['closed']);
  // The keyboard belongs to field b by now, so a request to hide it for field a must change
  // nothing.
  keyboard.hideNumberKeyboard(field('a'));
  // Field b is the anchor itself, and field a is exempted by `shouldDismissOnPointerDown`; a press
  // on either leaves the keyboard open.
  for (const target of [field('b'), field('a')]) {
    target.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  }
  expect(keyboard.isNumberKeyboardOpen.value).toBe(true);
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(ofB).toEqual(['dismissed']);
  expect(keyboard.isNumberKeyboardOpen.value).toBe(false);
});

it('serves a field in a dialog, by what happens in the window of that', async () => {
  const frame = document.body.appendChild(document.createElement('iframe'));
  const dialog = frame.contentDocument as Document;
  const view = frame.contentWindow as Window;
  // Puts the dialog 2000 pixels to the left of the page. The visible area starts at its inset of
  // 16, so the anchor is expected at 16 - 2000 = -1984.
  Object.defineProperty(view, 'screenX', { value: screenX - 2000 });
  const anchor = dialog.body.appendChild(dialog.createElement('input'));
  const heard = await open('a', { anchor });
  expect(desktop.shown.get(KEY)?.position?.anchorClientRect?.left).toBe(16 - 2000);
  // Events in the frame do not bubble into the page's document, so these are heard only if the
  // keyboard listens in the anchor's own document or window.
  anchor.dispatchEvent(new KeyboardEvent('keydown', { key: '5', bubbles: true }));
  anchor.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  dialog.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(heard).toEqual(['5', 'dismissed']);
});

it('tells the field when its window went away by itself', async () => {
  const heard = await open('a');
  // The end comes from the desktop's side, and the field hears "closed" rather than "dismissed".
  desktop.end(KEY, false);
  await expect.poll(() => heard).toEqual(['closed']);
});

it('does not open for a field that has left meanwhile', async () => {
  const heard = vi.fn();
  // This input is never put into the document. The request has to end with one dismissal, and no
  // show may be sent.
  const anchor = document.createElement('input');
  keyboard.showNumberKeyboard({ anchor, onKeyPress: heard, onDismiss: heard });
  await expect.poll(() => heard).toHaveBeenCalledOnce();
  expect(testTransport.sentOn('PortalWindowShow')).toEqual([]);
});

it.each([
  ['/', '', 'main'],
  ['/pages/console.html', '?a=1&b', 'pages-console-html-a-1-b'],
])('has a window of its own for the page %s%s', (pathname, search, name) => {
  // The path and search are joined, and each of their separators turns into a hyphen, without one
  // in front; the bare root path becomes "main".
  expect(getNumberKeyboardWindowKey({ pathname, search })).toBe(
    `keep-portal-window-number-keyboard-${name}`,
  );
});
