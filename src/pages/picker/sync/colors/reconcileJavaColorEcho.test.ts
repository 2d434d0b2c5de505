/*
 * Replays a host application's reports against colours that a picker has sent, and checks whether
 * reconcileJavaColorEcho keeps the local colour or takes the reported one. The sent colours are
 * remembered at time 0 and reported on at time 1, unless a case moves the clock or changes the
 * application. Only the fore slot is checked; the back slot is black on both sides.
 */
import { describe, expect, test } from 'vitest';
import type { ColorSource, ProtocolColorInfo } from '../../../../common/color/colorInfo';
import { createCompleteColorInfo } from '../../color/createCompleteColorInfo';
import type { FullColorInfo } from '../../color/fullColorInfo';
import {
  COLOR_ECHO_CANDIDATE_TTL_MS,
  createEmptyColorEchoFingerprints,
  rememberPanelColorFingerprint,
} from './echoCandidates';
import { reconcileJavaColorEcho } from './reconcileJavaColorEcho';

const black = createCompleteColorInfo({ type: 'RGB', value: { r: 0, g: 0, b: 0 } });
const full = (foreColor: ProtocolColorInfo): FullColorInfo => ({
  foreColor,
  backColor: black,
  transparentColor: black,
  currentTarget: 'FORE',
});
const hsl = (h: number, s: number, l: number): ColorSource => ({ type: 'HSL', value: { h, s, l } });
const rgb = (r: number, g: number, b: number): ProtocolColorInfo => ({
  originalType: 'RGB',
  rgbValue: { r, g, b },
});

/** A picker that has sent colours to its host application; the last one still shows. */
function play(...sent: ColorSource[]) {
  const fingerprints = createEmptyColorEchoFingerprints();
  const colors = sent.map(source => createCompleteColorInfo(source));
  for (const color of colors) rememberPanelColorFingerprint(fingerprints, 'FORE', color, 'PS', 0);
  const local = colors.at(-1) ?? black;
  return {
    local,
    fingerprints,
    // The options are spread last, so a case can override the clock or the application while
    // sharing the same fingerprints.
    report: (color: ProtocolColorInfo, options: object = {}) =>
      reconcileJavaColorEcho(full(color), full(local), {
        fingerprints,
        application: 'PS',
        now: 1,
        ...options,
      }).foreColor,
  };
}

describe('an echo leaves the colour as it was chosen', () => {
  // In the first case, HSL 210, 50, 7.843 is RGB 10, 20, 30, and the report of 11, 19, 30 is off
  // by at most 1 per channel, which still counts as an echo. The lightness of 50.4 against 50
  // passes because numbers may differ by up to 0.5.
  test.each<[string, ColorSource, ProtocolColorInfo]>([
    ['rounded', hsl(210, 50, 7.843), rgb(11, 19, 30)],
    ['a grey without its hue', hsl(200, 0, 50), rgb(128, 128, 128)],
    [
      'a grey whose hue the host gives as 0',
      { type: 'HSV', value: { h: 200, s: 0, v: 50.2 } },
      {
        originalType: 'HSV',
        hsvValue: { h: 0, s: 0, v: 50.2 },
        rgbValue: { r: 128, g: 128, b: 128 },
      },
    ],
    [
      'a dark colour in numbers computed from 8 bits',
      { type: 'HSV', value: { h: 20, s: 12, v: 5 } },
      createCompleteColorInfo({ type: 'RGB', value: { r: 13, g: 12, b: 11 } }),
    ],
    [
      'in almost the same numbers',
      hsl(120, 50, 50),
      { originalType: 'HSL', hslValue: { h: 120, s: 50, l: 50.4 } },
    ],
    [
      'clamped, since the host has no such saturation',
      { type: 'VHSV', value: { h: 30, s: 100, v: 40 } },
      { originalType: 'HSV', hsvValue: { h: 30, s: 100, v: 40 } },
    ],
  ])('%s', (_, sent, reported) => {
    const { local, report } = play(sent);
    // Compares identity: with no host numbers to merge, the very same local object comes back.
    expect(report(reported)).toBe(local);
  });

  test('but for the numbers that the host computes in its own way', () => {
    const { local, report } = play(hsl(210, 50, 8));
    const cmykValue = { c: 0.9, m: 0.8, y: 0.5, k: 0.6 };
    const hsvValue = { h: 0, s: 0, v: 0 };
    // The zero HSV contradicts the RGB but is dropped, as hue spaces are kept from the local
    // colour; the CMYK is taken over.
    const reported = { ...rgb(10, 20, 31), cmykValue, hsvValue };
    expect(report(reported)).toEqual({ ...local, cmykValue });
  });

  test('also long after, when another slot is edited', () => {
    const { local, report } = play(hsl(200, 0, 50));
    // The candidate expired at 2000, so only the exact match with the present colour makes this an
    // echo.
    expect(report(rgb(128, 128, 128), { now: COLOR_ECHO_CANDIDATE_TTL_MS + 1 })).toBe(local);
  });

  test('also when it is late, and belongs to a colour that has gone', () => {
    const { local, report } = play(hsl(0, 100, 50), hsl(120, 100, 50));
    const cmykValue = { c: 0, m: 0.9, y: 0.9, k: 0.1 };
    // Red matches the older candidate but not the green that shows now, so its CMYK must not be
    // merged into the green.
    expect(report({ ...rgb(255, 0, 0), cmykValue })).toBe(local);
    // The same echo is recognised again, since a match does not use up its candidate.
    expect(report(rgb(255, 0, 0))).toBe(local);
  });
});

describe('a colour chosen in the host application is taken as it comes', () => {
  // RGB 254, 0, 0 is within the tolerance of red, but once the candidate has expired or belongs to
  // another application, only an exact match would do. In the last case the RGB is identical, and
  // the lightness of 51 against 50 reveals the edit.
  test.each<[string, ColorSource, ProtocolColorInfo, object]>([
    ['another one', hsl(0, 100, 50), rgb(0, 0, 255), {}],
    [
      'almost the same after a while',
      hsl(0, 100, 50),
      rgb(254, 0, 0),
      { now: COLOR_ECHO_CANDIDATE_TTL_MS + 1 },
    ],
    [
      'almost the same in another application',
      hsl(0, 100, 50),
      rgb(254, 0, 0),
      { application: 'CSP' },
    ],
    [
      'a grey of another hue',
      { type: 'HSV', value: { h: 200, s: 0, v: 50.2 } },
      { originalType: 'HSV', hsvValue: { h: 10, s: 0, v: 50.2 } },
      {},
    ],
    [
      'one that differs only in its numbers',
      hsl(120, 50, 50),
      {
        originalType: 'HSL',
        hslValue: { h: 120, s: 50, l: 51 },
        rgbValue: { r: 64, g: 191, b: 64 },
      },
      {},
    ],
  ])('%s', (_, sent, reported, options) => {
    const { fingerprints, report } = play(sent);
    expect(report(reported, options)).toMatchObject(reported);
    // Taking the host's colour also forgets what was sent before it.
    expect(fingerprints.FORE).toEqual([]);
  });
});
