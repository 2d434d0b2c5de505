/*
 * Draws the wheel guide at a fixed size, with a picture and a button that hands the click to
 * `onConfirm`. Its section also listens for pens and tells the main process when one comes over
 * the guide or leaves it. The panel does not hide itself; that is left to whoever passes
 * `onConfirm`.
 */
import { type PointerEvent, useEffect, useRef } from 'react';
import wheelGuide from '../../../../assets/guides/wheel.webp';
import { logger } from '../../../kit/logger';
import { t } from '../../../kit/translations';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import { pickerWindow } from '../../sync/pickerWindow';
import { COLOR_PICKER_PANEL_CORNER_RADIUS } from '../panel/panelSize';
import { GUIDE_PANEL_HEIGHT, GUIDE_PANEL_WIDTH } from './guidePosition';

/** Shows once how the colour wheel is used. */
export function GuidePanel({ onConfirm }: { onConfirm: () => void }) {
  return (
    <section
      className="app-no-drag relative flex flex-col items-center text-white select-none"
      style={{
        width: GUIDE_PANEL_WIDTH,
        height: GUIDE_PANEL_HEIGHT,
        borderRadius: COLOR_PICKER_PANEL_CORNER_RADIUS,
        // Its picture is drawn for dark ground.
        background: getFloatingBackground('dialog', 'dark'),
      }}
      {...usePenHoverReports()}
    >
      <div
        aria-hidden={true}
        className="pointer-events-none absolute inset-0 rounded-[inherit] border border-white/10"
      />
      <img
        src={wheelGuide}
        alt={t('ColorPick.wheelGuidePicture')}
        draggable={false}
        className="mt-1 w-full"
      />
      <button
        type="button"
        tabIndex={-1}
        className="mv-native-pointer h-9 min-w-28 cursor-pointer rounded-lg bg-primary px-4 text-[13px] outline-none transition-colors duration-100 hover:bg-primary-hover"
        // The picker's windows leave the focus to the painting application.
        onPointerDown={event => event.preventDefault()}
        onMouseDown={event => event.preventDefault()}
        onClick={onConfirm}
      >
        {t('ColorPick.id2029')}
      </button>
    </section>
  );
}

/** The main process does not see a pen over this window; with these the picker counts as hovered. */
function usePenHoverReports() {
  // The value sent last, undefined before the first report. It is a ref because it has to outlast
  // renders without causing any.
  const lastReport = useRef<boolean>(undefined);
  useEffect(
    () => () => {
      // An element that is removed under a pen gets no leave event, so a hover reported as true
      // would otherwise stand after the guide has gone.
      if (lastReport.current) pickerWindow().reportPointerHover(false);
    },
    [],
  );

  const report = (hover: boolean, source: string) => (event: PointerEvent) => {
    // Moves come in streams, but only a change is sent: enter, move, move, leave becomes true,
    // false.
    if (event.pointerType !== 'pen' || lastReport.current === hover) return;
    lastReport.current = hover;
    logger.info(`[GuidePanel] report pointer-hover=${hover} via ${source}`);
    pickerWindow().reportPointerHover(hover);
  };
  // Enter and move report the same, so whichever comes first counts and a missed enter is made up
  // for by the next move.
  return {
    onPointerEnter: report(true, 'pen-enter'),
    onPointerMove: report(true, 'pen-move'),
    onPointerLeave: report(false, 'pen-leave'),
  };
}
