/*
 * Pins down the arithmetic that places the panel in its window, with plain numbers and no DOM. The
 * first group covers a centred panel that yields to its tab rail and stays inside its room. The
 * second covers resolvePanelGeometry, which weighs steady height, preview, band and user resize
 * against each other. The last test feeds window heights frame by frame to the settlement check.
 */
import { describe, expect, test } from 'vitest';
import {
  getColorPickerCenteredPanelTop,
  getColorPickerInitialCenteredWindowCenterY,
  resolveColorPickerCenteredPanelGeometry,
} from './centeredPanel';
import { containColorPickerPanelGeometry, resolvePanelGeometry } from './panelGeometry';
import { advanceColorPickerViewportSettlement } from './viewportSettlement';

describe('a centred panel', () => {
  const window = { windowHeight: 500, panelHeight: 300, railHeight: 120 };

  // A middle panel has its top at 100. With the rail at 100 its top is 250 + 100 - 60 = 290, and
  // with an inset of 24 the panel must start at 290 + 120 + 24 - 300 = 134 or lower, hence 34.
  test.each([
    { railCenterOffsetY: 0, expected: { panelOffsetY: 0, railCenterOffsetY: 0 } },
    // The panel goes as far up as it can, and the rail down into it.
    { railCenterOffsetY: -200, expected: { panelOffsetY: -84, railCenterOffsetY: -150 } },
    { railCenterOffsetY: 100, expected: { panelOffsetY: 34, railCenterOffsetY: 100 } },
  ])('makes way for a rail at $railCenterOffsetY', ({ railCenterOffsetY, expected }) => {
    expect(resolveColorPickerCenteredPanelGeometry({ ...window, railCenterOffsetY })).toEqual(
      expected,
    );
  });

  test('goes to the side of a rail that is too long for it, and to the top when in doubt', () => {
    // A rail of 280 with an inset of 24 at both ends needs 328, more than the panel's 300. Its
    // middle then decides: 110 + 140 = 250 is not below the window's middle, 260 is. In a window
    // of 320 both sides come to 16, as the lowest top is never less than the margin.
    const long = { ...window, railHeight: 280 };
    expect(getColorPickerCenteredPanelTop({ ...long, railTop: 110 })).toBe(16);
    expect(getColorPickerCenteredPanelTop({ ...long, railTop: 120 })).toBe(184);
    expect(getColorPickerCenteredPanelTop({ ...long, windowHeight: 320, railTop: 120 })).toBe(16);
  });

  test('is first shown with its colour under the cursor', () => {
    const shown = { cursorScreenY: 400, activePanelHeight: 300, currentPanelTop: 16 };
    expect(getColorPickerInitialCenteredWindowCenterY(shown)).toBe(400);
    // The colour lies 80 px below the panel's top, so the panel's middle lies 70 px below the cursor.
    expect(getColorPickerInitialCenteredWindowCenterY({ ...shown, pickerCenterOffsetY: 96 })).toBe(
      470,
    );
  });

  test.each([
    [
      { requestedPanelHeight: 500, offsetY: 80 },
      { height: 400, offsetY: 0 },
    ],
    [
      { requestedPanelHeight: 300, offsetY: 80 },
      { height: 300, offsetY: 50 },
    ],
    [
      { requestedPanelHeight: 300, offsetY: -80 },
      { height: 300, offsetY: -50 },
    ],
    [
      { requestedPanelHeight: 300, offsetY: Number.NaN },
      { height: 300, offsetY: 0 },
    ],
    [
      { physicalPanelHeight: Number.NaN, requestedPanelHeight: 300, offsetY: 0 },
      { height: 0, offsetY: 0 },
    ],
  ])('stays inside its room: %o', (panel, expected) => {
    // The room is 400 unless a case replaces it. A panel of 300 leaves 50 on either side, which
    // bounds the offset.
    const { height, offsetY } = containColorPickerPanelGeometry({
      physicalPanelHeight: 400,
      anchor: 'center',
      ...panel,
    });
    // Adding 0 turns -0, which clamping to an empty range can give, into 0; toEqual tells the two
    // apart.
    expect({ height, offsetY: offsetY + 0 }).toEqual(expected);
  });
});

describe('the panel in its window', () => {
  const layout = {
    viewportHeight: 600,
    steady: null,
    preview: null,
    bandTop: null,
    userResize: null,
  };
  // At the bottom its top is 16 + 568 - 300 = 284. The centred case below comes to 16 + 133.5 + 20
  // = 169.5, is rounded to 170, and its offset grows by the same half pixel.
  const steady = { height: 300, anchor: 'bottom', offsetY: 0 } as const;

  test.each([
    ['fills it', {}, { requestedHeight: null, top: 16, height: 568 }],
    ['stands at the bottom', { steady }, { requestedHeight: 300, top: 284, height: 300 }],
    [
      'stands in the middle, on whole pixels',
      { steady: { height: 301, anchor: 'center', offsetY: 20 } },
      { top: 170, offsetY: 20.5, height: 301 },
    ],
    [
      'is held at its old height while the window grows',
      { steady, preview: { anchor: 'bottom', height: 200 } },
      { requestedHeight: 200, top: 384, height: 200 },
    ],
    [
      'lets go of it afterwards',
      { steady, preview: { anchor: 'bottom', height: null } },
      { requestedHeight: 300, top: 284, height: 300 },
    ],
    [
      'stands below the empty band of a pinned window',
      { steady: { ...steady, anchor: 'top' }, bandTop: 120 },
      { requestedHeight: 300, top: 120, topInset: 120 },
    ],
    [
      'fills what the user drags open, whatever else there is',
      {
        steady,
        bandTop: 120,
        userResize: {
          windowY: 0,
          visibleWindowHeight: 400,
          physicalWindowY: 0,
          panelOffsetTop: 90,
        },
      },
      { requestedHeight: null, top: 16, height: 368, topInset: 16 },
    ],
  ] as const)('%s', (_does, change, expected) => {
    // Only the listed fields are compared, so a case names just those it is about.
    expect(resolvePanelGeometry({ ...layout, ...change })).toMatchObject(expected);
  });
});

test('a window has settled after two frames in a row at its height', () => {
  // Gives the index of the first settled frame, or -1 if there is none.
  const settledAt = (heights: number[]) => {
    let state = { matchingFrames: 0 };
    return heights.findIndex(height => {
      const next = advanceColorPickerViewportSettlement(state, height, 300);
      state = next.state;
      return next.settled;
    });
  };
  expect(settledAt([300, 300.8, 301])).toBe(1);
  // The 302 starts the count again; otherwise the window would have settled at index 2.
  expect(settledAt([300, 302, 300, 300])).toBe(3);
});
