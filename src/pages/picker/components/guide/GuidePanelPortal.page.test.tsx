/*
 * Checks that the guide is placed anew when the picker's panel moves during the opening. The
 * transport plays the main process: it says the pointer is over the picker, and moves the panel
 * while it answers the request to show.
 */
import { testTransport } from '../../../../bridge/testTransport';
import '../../../kit/kit.css';
import { signal } from '@preact/signals-react';
import { expect, test } from 'vitest';
import { PortalWindowProvider } from '../../../kit/portal/PortalWindowProvider';
import { playPortalWindows } from '../../../kit/portal/testPortalWindows';
import { render } from '../../../testing/render';
import { updateShowWheelGuide } from '../../state/window/pickerSettings';
import { GuidePanelPortal } from './GuidePanelPortal';

/**
 * Kept outside the component so that the transport's answer can change it.
 */
const panelTop = signal(112);

function Guide() {
  return <GuidePanelPortal tabPlacementSide="right" visiblePanelTopOffsetY={panelTop.value} />;
}

test('the guide stands level with a panel that has moved while the guide opened', async () => {
  playPortalWindows();
  testTransport.answer('ColorPickWindowGetMouseHover', () => true);
  // By now the position has been worked out from 112, so only a later correction can bring 16.
  testTransport.answer('PortalWindowShow', () => {
    panelTop.value = 16;
    return true;
  });
  updateShowWheelGuide(true);
  render(
    <PortalWindowProvider>
      <Guide />
    </PortalWindowProvider>,
  );
  // Only the last position sent has to be right.
  await expect
    .poll(() => testTransport.sentOn('PortalWindowSetPosition').at(-1))
    .toEqual([expect.any(String), expect.objectContaining({ offsetY: 16 })]);
});
