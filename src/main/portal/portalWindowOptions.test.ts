import { expect, it } from 'vitest';
import { installDesktop } from '../../desktop/current';
import type { OperatingSystem } from '../../desktop/desktop';
import { createRecordingDesktop } from '../../desktop/recording/createRecordingDesktop';
import { getPortalWindowOpenHandlerResponse } from './portalWindowOptions';

const address = { page: 'portal' } as const;

it.each<[OperatingSystem, string, string, object]>([
  [
    'win32',
    '10.0.22621',
    'blurring=true,transparent=true',
    { transparent: false, backgroundMaterial: 'acrylic' },
  ],
  ['win32', '10.0.19045', 'blurring=true,transparent=true', { transparent: true }],
  [
    'darwin',
    '11',
    'blurring=true,focusable=false',
    { panel: true, acceptFirstMouse: true, roundedCorners: true, backgroundMaterial: 'vibrancy' },
  ],
  ['darwin', '10.9.5', 'blurring=true,focusable=false', { panel: true, roundedCorners: false }],
  ['darwin', '14..1', 'blurring=true,focusable=false', { panel: true, roundedCorners: false }],
  [
    'darwin',
    '14.1',
    'transparent=TRUE,squareCorners=true',
    { panel: false, roundedCorners: false },
  ],
])('on %s %s, "%s" gives %j', (os, systemVersion, features, expected) => {
  installDesktop(createRecordingDesktop({ os, app: { systemVersion } }));
  const options = getPortalWindowOpenHandlerResponse({
    frameName: 'portal-window-menu',
    address,
    features,
  });
  expect(options).toMatchObject(expected);
  expect(options?.backgroundMaterial).toBe(
    (expected as { backgroundMaterial?: string }).backgroundMaterial,
  );
});
