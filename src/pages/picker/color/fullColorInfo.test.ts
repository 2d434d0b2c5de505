import { expect, test } from 'vitest';
import type { ProtocolColorInfo } from '../../../common/color/colorInfo';
import {
  type FullColorInfo,
  getActiveColorInfo,
  withCurrentTarget,
  withUpdatedTargetColor,
} from './fullColorInfo';

function grey(level: number): ProtocolColorInfo {
  return { originalType: 'RGB', rgbValue: { r: level, g: level, b: level } };
}

const full: FullColorInfo = {
  foreColor: grey(1),
  backColor: grey(2),
  transparentColor: grey(3),
  currentTarget: 'FORE',
};

test.each(['FORE', 'BACK', 'TRANSPARENT'] as const)('a colour is written to %s alone', target => {
  const selected = withCurrentTarget(full, target);
  const updated = withUpdatedTargetColor(selected, grey(9));
  expect(getActiveColorInfo(updated)).toEqual(grey(9));
  expect(withUpdatedTargetColor(updated, getActiveColorInfo(selected))).toEqual(selected);
});

test('selecting the selected target changes nothing', () => {
  expect(withCurrentTarget(full, 'FORE')).toBe(full);
});
