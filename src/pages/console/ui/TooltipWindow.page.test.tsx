/*
 * Moves a test pointer over two buttons with tooltips and watches the window they ask for, as
 * playPortalWindows records it. The checks poll, since the window comes and goes later than the
 * pointer. They cover the change between anchors, missing room above, a press, and a pointer that
 * leaves at once.
 */
import '../../kit/kit.css';
import { expect, it, onTestFinished, vi } from 'vitest';
import { testTransport } from '../../../bridge/testTransport';
import { PortalWindowProvider } from '../../kit/portal/PortalWindowProvider';
import { playPortalWindows } from '../../kit/portal/testPortalWindows';
import { render } from '../../testing/render';
import { createTestPointer } from '../../testPointer';

// As on X11, where nothing may move. Modules read it when they are loaded.
Object.assign(globalThis.api, { windowsAreCut: true });
/**
 * A static import would be hoisted above the assignment and load the component before
 * windowsAreCut is set.
 */
const { TooltipWindow } = await import('./TooltipWindow');

const KEY = 'keep-portal-window-console-tooltip';

function renderButtons(room = 'pt-20') {
  const box = render(
    <div className={`flex gap-1 ${room}`}>
      <PortalWindowProvider>
        {['Notices', 'Settings'].map(text => (
          <TooltipWindow
            key={text}
            content={<span className="inline-block w-[60.2px]">{text}</span>}
          >
            <button type="button" className="size-8" />
          </TooltipWindow>
        ))}
      </PortalWindowProvider>
    </div>,
  );
  return box.querySelectorAll('button');
}

it('shows above its anchor without taking clicks, changes hands, and hides once nobody wants it', async () => {
  const windows = playPortalWindows();
  const hand = createTestPointer();
  const [notices, settings] = renderButtons();
  const text = () => (windows.shown.has(KEY) ? windows.contentOf(KEY).textContent : undefined);

  await hand.moveOnto(notices as Element);
  await expect.poll(text).toBe('Notices');
  const { width = 0, height, position, ...options } = windows.shown.get(KEY) ?? {};
  // The text with 12 px, a line and 8 px for the shadow at each side, and nothing of it cut off
  expect([width, height]).toEqual([103, windows.contentOf(KEY).scrollHeight]);
  expect(options).toMatchObject({ alwaysOnTop: true, ignoreMouseEvents: true, focusable: false });
  expect(position).toMatchObject({
    placement: 'outside',
    side: 'top',
    align: 'center',
    anchorClientRect: { top: 80, width: 32, height: 32 },
  });

  await hand.moveOnto(settings as Element);
  await expect.poll(text).toBe('Settings');
  await hand.moveTo(300, 300);
  await expect.poll(text).toBe(undefined);
  // Going from one button to the other sends no hide, because both share one window; only the way
  // to the empty page does.
  expect(testTransport.sentOn('PortalWindowHide')).toHaveLength(1);
});

it('shows below its anchor where the screen ends above, and makes room for what a press opens', async () => {
  const windows = playPortalWindows();
  const hand = createTestPointer();
  const [notices] = renderButtons('pt-2');
  // Browsers put windows that are open at once beside each other.
  vi.stubGlobal('screenY', 0);
  onTestFinished(() => void vi.unstubAllGlobals());
  // With the screen at 0 and the anchor at 8 px, 8 minus the bubble's height falls below 0, so the
  // side turns to bottom.
  await hand.moveOnto(notices as Element);
  await expect.poll(() => windows.shown.get(KEY)?.position).toMatchObject({ side: 'bottom' });
  // The window goes with pointerdown already, while the button is still held.
  await hand.press();
  await expect.poll(() => windows.shown.has(KEY)).toBe(false);
  await hand.release();
});

it('hides also when the pointer has gone before it was drawn', async () => {
  const windows = playPortalWindows();
  // Hides sent by earlier tests would count in the poll below, which wants exactly one.
  testTransport.forgetSent();
  const [notices] = renderButtons();
  // React makes enter and leave out of these bubbling events; sent in one turn, they leave no time
  // for drawing in between.
  for (const type of ['pointerover', 'pointerout']) {
    notices?.dispatchEvent(new PointerEvent(type, { bubbles: true }));
  }
  await expect.poll(() => testTransport.sentOn('PortalWindowHide')).toHaveLength(1);
  expect(windows.shown.has(KEY)).toBe(false);
});
