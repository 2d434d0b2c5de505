import { screen } from 'electron';
import { roundPoint } from '../../common/geometry';
import type { DesktopDisplays, Display, DisplayEvents, DisplayMetric } from '../desktop';
import { createListeners } from '../listeners';

/** Electron knows the screen only once it is ready, so nothing is asked before. */
export function createElectronDisplays(isWindows: boolean): DesktopDisplays {
  const { on, emit } = createListeners<DisplayEvents>();
  let isListening = false;
  const listen = () => {
    isListening = true;
    screen.on('display-added', (_event, display) => emit('added', toDisplay(display)));
    screen.on('display-removed', (_event, display) => emit('removed', toDisplay(display)));
    screen.on('display-metrics-changed', (_event, display, metrics) =>
      emit('changed', toDisplay(display), metrics as DisplayMetric[]),
    );
  };
  return {
    all: () => screen.getAllDisplays().map(toDisplay),
    primary: () => toDisplay(screen.getPrimaryDisplay()),
    // Electron counts in whole pixels, while the logical points of Windows have fractions.
    nearestTo: point => toDisplay(screen.getDisplayNearestPoint(roundPoint(point))),
    matching: rectangle => toDisplay(screen.getDisplayMatching(rectangle)),
    cursor: () => screen.getCursorScreenPoint(),
    // It asks the system each time.
    updateCursor: async () => {},
    physicalToLogical: point => (isWindows ? screen.screenToDipPoint(point) : { ...point }),
    on(event, listener) {
      if (!isListening) listen();
      return on(event, listener);
    },
  };
}

function toDisplay(display: Electron.Display): Display {
  const { id, bounds, workArea, scaleFactor, displayFrequency } = display;
  return { id, bounds, workArea, scaleFactor, refreshRate: displayFrequency };
}
