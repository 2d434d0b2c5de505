import { effect, untracked } from '@preact/signals-react';
import { dequal } from 'dequal';
import { SHARED_COLOR_SIGNAL_KEY, type SharedColor } from '../../../../common/picker/sharedColor';
import { fullColorInfoSchema } from '../../../../common/protocol/colorInfoSchema';
import { afterFirstExchange } from '../../../kit/createIpcSignal';
import { createSharedSignal } from '../../../kit/createSharedSignal';
import type { FullColorInfo } from '../../color/fullColorInfo';
import { awaitHostEcho, colorPickerLocalDrag } from '../../state/colors/echoGuard';
import { colorPickWindowId } from '../../state/window/colorPickWindowId';
import { application } from '../../state/window/pickerSettings';
import { getControlledFullColorInfo, setControlledFullColorInfoFromHost } from './controlledColor';
import { shouldApplySharedColorToWindow } from './currentTarget';
import {
  COLOR_ECHO_CANDIDATE_TTL_MS,
  type ColorEchoFingerprints,
  rememberSharedColorFingerprint,
} from './echoCandidates';
import { withoutSharing } from './pushSharedColor';

/** Written by the main process; a picker's own colours come back through it, too. */
const sharedColorSnapshot = createSharedSignal<SharedColor | null>(SHARED_COLOR_SIGNAL_KEY, null);

/** Shows what the other windows of the same host application show, until the function is called. */
export function followSharedColor(
  fingerprints: ColorEchoFingerprints,
  onChosenElsewhere: () => void,
): () => void {
  let lastAppliedSharedRevision = 0;
  // The colour that a page finds when it opens may have been chosen long ago.
  let isFound = true;
  void afterFirstExchange(SHARED_COLOR_SIGNAL_KEY).then(() => {
    isFound = false;
  });
  return effect(() => {
    const shared = sharedColorSnapshot.value;
    if (!shared || shared.revision <= lastAppliedSharedRevision) return;
    lastAppliedSharedRevision = shared.revision;
    const isChosenElsewhere =
      !isFound && shared.type === 'local-color-update' && shared.windowId !== colorPickWindowId;
    untracked(() => {
      const full = readSharedColor(shared);
      if (!full) return;
      if (isChosenElsewhere) {
        onChosenElsewhere();
        // The host application is about to report all colours of a drag, of which this window knows only
        // some. What the user chooses over there is shared by the window of the drag.
        awaitHostEcho(COLOR_ECHO_CANDIDATE_TTL_MS);
        rememberSharedColorFingerprint(fingerprints, full, application.value);
      }
      if (dequal(full, getControlledFullColorInfo())) return;
      withoutSharing(() => setControlledFullColorInfoFromHost(full));
    });
  });
}

/** Nothing when it is not for this window. */
function readSharedColor(shared: SharedColor): FullColorInfo | undefined {
  // Whoever drags has the newest colour, and shares it with the next move.
  if (colorPickerLocalDrag.value) return undefined;
  if (!shouldApplySharedColorToWindow(shared.application, application.value)) return undefined;
  return fullColorInfoSchema.safeParse(shared.fullColorInfo).data;
}
