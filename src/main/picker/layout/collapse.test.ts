import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { Rectangle } from '../../../common/geometry';
import { startPickers, type TestPicker } from '../testPickers';

const { system, device, open, end } = startPickers();
let picker: TestPicker;

beforeEach(async () => {
  picker = await open('temporary');
  system.displays.setCursor({ x: 400, y: 700 });
  await picker.show();
  await system.clock.advance(300);
});
afterEach(end);

/** A panel of 250 pixels in a window of 400, with an empty band above it. */
async function layOutWithBand(band: number, contentHeight = 400): Promise<void> {
  const { page } = picker;
  const bounds = await page.request<Rectangle>('ColorPickWindowSetLayoutMetrics', {
    contentWidth: 220,
    contentHeight,
    layoutMode: 'work',
    visibleContentHeight: 250,
    visibleContentOffsetY: band,
    visibleContentAnchor: 'top',
  });
  await page.request('ColorPickWindowApplyLayoutBounds', bounds, { immediate: true });
  await system.clock.advance(150);
}

const pin = () => picker.page.request('ColorPickWindowUpdateConfig', { isResident: true });
const snaps = () => picker.page.received('ColorPickPinnedPanelTopSnap').map(([snap]) => snap);

describe('a pinned window with an empty band above its panel', () => {
  it('collapses to the panel, which stays where it is, unless the user holds the window', async () => {
    await layOutWithBand(90);
    await pin();
    const { page, window, entry } = picker;
    const { x, y } = window.getBounds();
    const collapse = () =>
      page.sendSync('ColorPickWindowCollapseVisiblePanel', {
        panelTop: 90,
        panelHeight: 250,
        shadowMargin: 10,
      });
    page.sendOneWay('ColorPickWindowStartMove');
    expect(collapse()).toBe(false);
    expect(entry.layout.size).toMatchObject({ height: 400 });
    page.sendOneWay('ColorPickWindowFinishMove');

    expect(collapse()).toBe(true);
    expect(window.getBounds()).toEqual({ x, y: y + 80, width: 220, height: 270 });
    expect(entry.config).toMatchObject({ residentX: x, residentY: y + 80 });
    expect(collapse()).toBe(false);
    await system.clock.advance(200);
    expect(device.noticesOf('color-pick/resident-move').at(-1)?.data).toMatchObject({
      locations: { 1: { relativeLoc: { x, y: y + 80 } } },
    });
  });

  it.each([
    [16, [{ relayout: false }]],
    [17, []],
  ])('at the top of the screen is told so once, with a band of %i', async (band, expected) => {
    await layOutWithBand(band);
    await pin();
    const drag = picker.window.grab();
    for (const y of [200, 1, 0, 30, 0]) {
      drag.moveTo({ x: 500, y });
      await system.clock.advance(20);
    }
    expect(snaps()).toEqual(expected);
  });

  it('is asked for another layout when the planned one has no room for the band', async () => {
    await pin();
    await layOutWithBand(100, 300);
    await layOutWithBand(100, 300);
    expect(snaps()).toEqual([{ relayout: true }]);
    // Pinned anew, it may be told anew.
    await picker.page.request('ColorPickWindowUpdateConfig', { isResident: false });
    await pin();
    await layOutWithBand(100, 300);
    expect(snaps()).toHaveLength(2);
  });
});
