import { afterEach, describe, expect, it } from 'vitest';
import { colorPickWindows } from './registry';
import { endPickers, startPickers } from './testPickers';

let pickers: ReturnType<typeof startPickers>;
afterEach(async () => {
  await endPickers(pickers.system);
  expect(colorPickWindows.size).toBe(0);
});

describe('a show', () => {
  it('places the window at the cursor, waits for its page and places it anew', async () => {
    pickers = startPickers();
    const { system, open } = pickers;
    const picker = await open('temporary');
    system.displays.setCursor({ x: 800, y: 700 });
    await picker.show();
    expect(picker.window.isVisible()).toBe(true);
    expect(picker.window.getBounds()).toEqual({ x: 850, y: 338, width: 220, height: 312 });
  });
});
