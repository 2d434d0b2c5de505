import { expect, it } from 'vitest';
import { supportsWindowVisualEffect } from './supportsWindowVisualEffect';

it.each([
  ['darwin', '10.10', true],
  ['darwin', '10.9.5', false],
  ['darwin', '11', true],
  ['darwin', '10', false],
  ['darwin', '11.x', false],
  ['darwin', '12..1', false],
  ['darwin', '', false],
  ['win32', '10.0.22621', true],
  ['win32', '10.0.22000', false],
  ['win32', '10.0', false],
  ['linux', '10.0.22621', false],
  ['darwin', undefined, false],
])('%s %s: %s', (platform, version, supported) => {
  expect(supportsWindowVisualEffect(platform, version)).toBe(supported);
});
