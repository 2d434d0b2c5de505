import { beforeEach, expect, it } from 'vitest';
import type { PortalPositionOptions } from '../../common/portalRecords';
import { installDesktop } from '../../desktop/current';
import {
  createRecordingDesktop,
  type RecordingDesktop,
} from '../../desktop/recording/createRecordingDesktop';
import type { RecordedWindow } from '../../desktop/recording/recordedWindow';
import { applyPortalWindowBounds, computePortalWindowPosition } from './portalPlacement';

let system: RecordingDesktop;
let parent: RecordedWindow;
let portal: RecordedWindow;

beforeEach(() => {
  system = createRecordingDesktop({ os: 'linux' });
  installDesktop(system);
  parent = system.windows.create({ x: 100, y: 50, width: 300, height: 200 });
  portal = system.windows.create({ x: 0, y: 0, width: 100, height: 80, show: false });
});

const byParent = { referenceWindow: 'parent' } as const;
const beside = { ...byParent, placement: 'outside' } as const;

it.each<[PortalPositionOptions, [number, number] | undefined]>([
  [byParent, [200, 110]],
  [{ ...byParent, alignX: 'end', alignY: 'center', offsetX: -4 }, [296, 110]],
  [{ ...byParent, offsetX: Number.NaN, offsetY: 0.5 }, [200, 111]],
  [{ ...beside, side: 'left', align: 'start', offsetX: -4, offsetY: 2 }, [-4, 52]],
  [{ ...beside, side: 'right', align: 'end' }, [400, 170]],
  [{ ...beside, side: 'top' }, [200, -30]],
  [{ ...beside, side: 'bottom', align: 'end', offsetY: 4 }, [300, 254]],
  [beside, undefined],
  [{ ...beside, side: 'middle' as never }, undefined],
  [{ alignX: 'start', alignY: 'start', anchorClientRect: anchor(10.4, 20.6) }, [110, 71]],
])('%j is at %j', (options, place) => {
  const found = computePortalWindowPosition(portal, parent, options);
  expect(found && [found.x, found.y]).toEqual(place);
});

function anchor(left: number, top: number) {
  return { left, top, width: 50, height: 30 };
}

it('stands inside the free part of the screen where the parent is, whatever side it wants', () => {
  const { workArea } = system.displays.primary();
  const options = { alignX: 'end', alignY: 'end', placement: 'outside', side: 'left' } as const;
  const corner = { x: workArea.x + workArea.width - 100, y: workArea.y + workArea.height - 80 };
  const byScreen = { ...options, referenceWindow: 'screen' } as const;
  expect(computePortalWindowPosition(portal, parent, byScreen)).toEqual(corner);
  expect(computePortalWindowPosition(portal, parent, options)).toEqual(corner);
});

it('stays where it is when a place makes no sense', () => {
  const options = { ...byParent, alignX: 'middle' as never };
  const place = computePortalWindowPosition(portal, parent, options);
  applyPortalWindowBounds(portal, { ...portal.getBounds(), ...place });
  expect(portal.boundsRequests).toEqual([]);
});

it('takes the bounds that its parent is about to have, if they make sense', () => {
  const about = { x: 500, y: 50, width: 300, height: 200 };
  const at = (parentBounds: typeof about) =>
    computePortalWindowPosition(portal, parent, byParent, { parentBounds })?.x;
  expect([at(about), at({ ...about, x: Number.NaN })]).toEqual([600, 200]);
});
