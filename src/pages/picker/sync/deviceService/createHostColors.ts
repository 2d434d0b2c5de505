import { isCenterOpenDirection } from '../../../../common/picker/openDirection';
import type { ColorPickUpdateColorData } from '../../../../common/protocol/pickerMessages';
import { colorInfoToHex } from '../../color/colorInfoConversions';
import { type FullColorInfo, getActiveColorInfo } from '../../color/fullColorInfo';
import { hostReportsWait, isHostEchoAwaited } from '../../state/colors/echoGuard';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { ColorPickerMessageKey, postColorPickerMessage } from '../../state/messages/messageBus';
import { getFirstKnownComponent } from '../../state/tabs/firstKnownComponent';
import { residentHold } from '../../state/window/windowState';
import {
  getControlledFullColorInfo,
  setControlledFullColorInfoFromHost,
} from '../colors/controlledColor';
import type { ColorEchoFingerprints } from '../colors/echoCandidates';
import { reconcileJavaColorEcho } from '../colors/reconcileJavaColorEcho';
import { type KeptWindow, patchKeptConfig } from '../keptWindow';
import { scheduleColorSync } from './colorWriteBack';
import { notifyUsageColorChanged } from './notifyUsageColorChanged';

/** The colours that the host application reports: echoes of the picker's own, and the user's choices. */
export function createHostColors(
  getKept: () => KeptWindow | undefined,
  fingerprints: ColorEchoFingerprints,
) {
  /** What the host reported last while the user was editing, and when: echoes are known for a while. */
  let pending: { full: FullColorInfo; now: number; mayBeEcho: boolean } | undefined;

  const reconcile = ({ full, now }: NonNullable<typeof pending>, expected = fingerprints) =>
    reconcileJavaColorEcho(full, getControlledFullColorInfo(), {
      fingerprints: expected,
      application: getKept()?.config.application,
      now,
    });

  return {
    take({ x, y, colorInfo }: ColorPickUpdateColorData): void {
      const kept = getKept();
      const isEditing = hostReportsWait.peek();
      const now = Date.now();
      const reported = colorInfo && { full: colorInfo, now, mayBeEcho: isHostEchoAwaited() };
      if (isEditing && reported) pending = reported;
      let full: FullColorInfo | undefined;
      if (reported) full = isEditing ? getControlledFullColorInfo() : reconcile(reported);
      const active = full && getActiveColorInfo(full);
      if (active) notifyUsageColorChanged('host', active, kept);

      const hex = active && colorInfoToHex(active);
      if (kept) keepInStep(kept, hex);
      postColorPickerMessage({
        type: 'operate',
        sender: 'console',
        payload: {
          key: ColorPickerMessageKey.ColorPick,
          color: hex ?? kept?.config.color ?? '',
          // The place of the colour on a wheel: without one it would move the colour that is there.
          ...(full && { x, y }),
          colorInfo: active,
          fullColorInfo: full,
          // Without a colour of its own the report must not bring back the last one of the host.
          colorSnapshotSynced: isEditing || !full || undefined,
        },
      });
    },

    /** One of those that wait is no echo. */
    areAhead(isSure: boolean): boolean {
      if (!pending || (isSure && pending.mayBeEcho)) return false;
      const own = getControlledFullColorInfo();
      // The report counts only once the user lets go: until then, the echoes of earlier colours may still come.
      const theirs = reconcile(pending, { ...fingerprints });
      const isOther = (slot: 'foreColor' | 'backColor') =>
        colorInfoToHex(theirs[slot]) !== colorInfoToHex(own[slot]);
      return isOther('foreColor') || isOther('backColor');
    },

    /** The user has chosen a colour since, here or in another picker. */
    forgetPending(): void {
      pending = undefined;
    },

    /** The edit is over: what the host reported meanwhile counts, unless it was an echo. */
    replayPending(): void {
      const reported = pending;
      if (!reported || hostReportsWait.peek()) return;
      pending = undefined;
      const full = reconcile(reported);
      setControlledFullColorInfoFromHost(full);
      const kept = getKept();
      const active = getActiveColorInfo(full);
      if (kept) keepColor(kept, colorInfoToHex(active));
      notifyUsageColorChanged('host', active, kept);
    },
  };
}

/** Tells the main process the new colour, and lets a window that opens around the cursor follow it. */
function keepInStep(kept: KeptWindow, hex: string | undefined): void {
  const { config } = kept;
  const isFollowing = residentHold.peek() || !config.isResident;
  const isChanged = hex !== undefined && hex !== config.color;
  const isCentered = isFollowing && isCenterOpenDirection(config.openDirection);
  if (isCentered) {
    scheduleColorSync({ ...(isChanged && { color: hex }), positionByMouse: !isAnchoredByHome() });
  } else if (isFollowing && isChanged) {
    scheduleColorSync({ color: hex });
  }
  keepColor(kept, hex);
}

function keepColor(kept: KeptWindow, hex: string | undefined): void {
  if (hex && hex !== kept.config.color) patchKeptConfig(kept, { color: hex });
}

/** The home view itself keeps the cursor on the colour of a wheel or plane. */
function isAnchoredByHome(): boolean {
  const { windowMode, tabs, activeTabId } = colorPickerHomeMockBridge.getSnapshot();
  const tab = tabs.find(({ tabId }) => tabId === activeTabId);
  const type = tab && getFirstKnownComponent(tab)?.componentType;
  return windowMode === 'temporary' && (type === 'color-wheel' || type === 'hidden-color-panel');
}
