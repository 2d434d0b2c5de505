/*
 * Lets the pointer drag a panel edge while the main process does the measuring. A grab begins the
 * resize and stores the geometry it gets back; ticks replace that geometry, and the end event
 * clears it and may leave a new panel height. The panel is hidden while the window changes between
 * its normal and its taller size.
 */
import { type PointerEvent, useEffect, useState } from 'react';
import { flushSync } from 'react-dom';
import type { ColorPickUserResizeGeometry } from '../../../common/picker/windowRecords';

export const MIN_PANEL_HEIGHT = 200;

/**
 * The user drags the top or bottom edge. Meanwhile the window is taller than the panel, and the main
 * process tells where to draw the panel inside it.
 */
export function usePanelResize(naturalHeight = MIN_PANEL_HEIGHT) {
  /** Nothing while the panel has its natural height. */
  const [panelHeight, setPanelHeight] = useState<number>();
  // Set only during a drag; without it the panel lies at top 0 and fills 100% of the window.
  const [carrier, setCarrier] = useState<ColorPickUserResizeGeometry>();
  const [isHidden, setHidden] = useState(false);

  useEffect(() => {
    const { colorPick } = api;
    const stops = [
      colorPick.onUserResizeTick(setCarrier),
      colorPick.onUserResizeCollapsePrepare(token => {
        // Committed synchronously, so the panel is already hidden in the DOM when the token
        // reports it ready.
        flushSync(() => setHidden(true));
        colorPick.reportUserResizeCollapseReady(token);
      }),
      colorPick.onUserResizeEnd(end => {
        setCarrier(undefined);
        setHidden(false);
        if (end.panelHeight !== undefined) {
          // A height of 0 or less means the natural height again, while a missing one leaves the
          // present height alone.
          setPanelHeight(end.panelHeight > 0 ? end.panelHeight : undefined);
        }
      }),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);

  const grab = async (edge: 'top' | 'bottom', event: PointerEvent) => {
    // With the capture, a release outside the window still arrives here and ends the resize.
    event.currentTarget.setPointerCapture(event.pointerId);
    event.currentTarget.addEventListener('lostpointercapture', api.colorPick.endUserResize, {
      once: true,
    });
    const start = api.colorPick.beginUserResize({
      edge,
      pointerType: event.pointerType === 'pen' ? 'pen' : 'mouse',
      pointerScreenY: event.screenY,
      minHeight: MIN_PANEL_HEIGHT,
      naturalHeight,
      tabId: 'panel',
      outerVerticalInset: 0,
    });
    if (!start) return;
    flushSync(() => setCarrier(start));
    if (!start.carrierExpandPending) return;
    flushSync(() => setHidden(true));
    // Gives the browser frames in which to paint the hidden panel before the window grows around
    // it.
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
    const expanded = api.colorPick.expandUserResizeCarrier();
    if (expanded) setCarrier(expanded);
    setHidden(false);
  };

  return {
    grab,
    isHidden,
    panelHeight,
    top: carrier?.panelOffsetTop ?? 0,
    height: carrier?.visibleWindowHeight ?? '100%',
  };
}
