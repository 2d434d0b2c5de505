import type { ColorPickConfigPayload } from '../../../../common/picker/windowRecords';
import { logger } from '../../../kit/logger';
import { afterSharedSwatchCards } from '../../state/cards/swatchCardStore';
import { pointerDragActiveSignal } from '../../state/colors/echoGuard';
import { pickerWindow } from '../pickerWindow';
import { afterColorDrag } from './afterColorDrag';
import { postColorPickConfig } from './applyConfiguration';

/**
 * Takes in the configurations of this window, each under its revision, until the returned function is
 * called. `keep` hears of each before the rest of the page does.
 */
export function followConfiguration(keep: (payload: ColorPickConfigPayload) => void): () => void {
  let lastRevision = -1;
  let areCardsThere = false;
  // Laid out without its cards, a window would come up too low. Only a new page has to wait for them.
  const afterCards = afterSharedSwatchCards().then(() => {
    areCardsThere = true;
  });

  function take(payload: ColorPickConfigPayload): void {
    if (!areCardsThere) {
      void afterCards.then(() => take(payload));
      return;
    }
    if (payload.revision < lastRevision) {
      // The main process waits for every revision, also for one that has been overtaken.
      pickerWindow().configApplied(payload.revision);
      return;
    }
    lastRevision = payload.revision;
    keep(payload);
    // The window is on the screen already; a show that waits for the user's hand would seem to hang.
    if (pointerDragActiveSignal.peek()) pickerWindow().configApplied(payload.revision);
    afterColorDrag(() => apply(payload));
  }

  function apply(payload: ColorPickConfigPayload): void {
    try {
      postColorPickConfig(payload);
    } catch (error) {
      logger.error('[color-pick] applying the configuration failed:', error);
      pickerWindow().configApplied(payload.revision);
    }
  }

  const stop = pickerWindow().onConfigChange(take);
  pickerWindow()
    .getConfig()
    .then(take)
    .catch(error => logger.error('[color-pick] reading the configuration failed:', error))
    .finally(async () => {
      // Colours are newer than the configuration, which would put its own in their place.
      await afterCards;
      pickerWindow().colorUpdateReady();
    });
  return stop;
}
