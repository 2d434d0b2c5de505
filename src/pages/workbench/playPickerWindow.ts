/*
 * Stands in for the device service behind a picker page by registering replies on the test
 * transport. One config record in the closure joins the replies: it is built from the look,
 * patched by update requests and handed out by the next config request. Sizes are read from the
 * viewport, which a layout request can change by resizing the frame.
 */
import { testTransport } from '../../bridge/testTransport';
import { panelSizeToDimensions } from '../../common/picker/panelSize';
import { normalizeColorPickConfig } from '../../common/picker/windowConfig';
import type {
  ColorPickConfigPayload,
  ColorPickWindowConfig,
} from '../../common/picker/windowRecords';
import { SWATCH_CARDS_SIGNAL_KEY } from '../../common/protocol/swatchCardConfig';
import { DEFAULT_SWATCH_CARDS } from '../picker/state/cards/defaultSwatchCards';
import type { SpecimenLook } from './specimen';

/** Lets the picker page live in a frame as in a window of its own, without any device service. */
export function playPickerWindow({ size, theme }: SpecimenLook): void {
  // The place in the list is the number passed on, so the order counts: 'medium' gives 1.
  const panelSize = ['small', 'medium', 'large'].indexOf(size);
  let config: ColorPickWindowConfig = normalizeColorPickConfig({
    ...panelSizeToDimensions(panelSize),
    theme,
    windowMode: 'temporary',
  });
  // A function, since the viewport can change between two requests.
  const bounds = () => ({ x: 0, y: 0, width: innerWidth, height: innerHeight });

  testTransport.signals.set(SWATCH_CARDS_SIGNAL_KEY, DEFAULT_SWATCH_CARDS);
  testTransport.answer(
    'ColorPickWindowGetConfig',
    (): ColorPickConfigPayload => ({
      context: { deviceId: 'workbench', windowId: 1, windowMode: 'temporary' },
      config,
      tabPlacement: { side: 'right', verticalAlign: 'top', cursorOffsetY: 0 },
      isHeld: false,
      revision: 1,
    }),
  );
  testTransport.answer('ColorPickWindowUpdateConfig', patch => {
    // A shallow merge: keys that the patch leaves out keep their values, while a nested object
    // would be replaced whole.
    config = { ...config, ...patch };
  });
  testTransport.answer('ColorPickWindowSetLayoutMetrics', ({ contentWidth, contentHeight }) => ({
    ...bounds(),
    width: contentWidth,
    height: contentHeight,
  }));
  // On an iframe these are its size attributes, so innerWidth and innerHeight follow. In a
  // top-level page frameElement is null.
  testTransport.answer('ColorPickWindowApplyLayoutBounds', ({ width, height }) => {
    Object.assign(frameElement ?? document.body, { width, height });
  });
  testTransport.answer('ColorPickWindowGetBounds', bounds);
  testTransport.answer('ColorPickWindowGetMouseHover', () => true);
  testTransport.answer('ColorPickWindowGetSpacePanState', () => false);
  testTransport.answer('ColorPickWindowGetCursorClientPoint', () => null);
  testTransport.answer('ColorPickWindowSetPositionByMouse', () => {});
  testTransport.answer('ColorPickWindowSetResidentMode', () => {});
  testTransport.answer('ColorPickSharedColorTaskPush', () => true);
}
