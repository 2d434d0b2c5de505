/*
 * Listens to the page's own messages and tells the device service about them. Messages count if
 * they are of type sync, come from the web side and a window is kept. Keys that need work of their
 * own go through the switch: a chosen colour is completed and remembered before it is sent, and a
 * guide confirmation or a hide depends on the state of the page. Other keys are looked up in
 * FORWARDED and go out if their data fits the schema.
 */
import type { z } from 'zod';
import {
  colorPickColorSelectedType,
  colorPickGuidanceConfirmType,
  colorPickHideType,
  colorPickLayoutEditSaveType,
  colorPickModeChangeType,
  colorPickSettingClickType,
  colorPickTargetChangeType,
  colorPickTempWindowResidentElectronType,
  colorPickUpdateSwatchCardsConfigType,
} from '../../../../common/protocol/deviceServiceTexts';
import { formatSchemaIssues } from '../../../../common/protocol/errors';
import {
  colorPickModeChangeDataSchema,
  colorPickTargetChangeDataSchema,
  colorPickUpdateSwatchCardsConfigDataSchema,
} from '../../../../common/protocol/pickerMessages';
import { logger } from '../../../kit/logger';
import type { PostedColorPickerHomeIntent } from '../../state/layout/emitMockIntent';
import {
  type ColorPickerMessageListener,
  ColorPickerMessageKey as Key,
} from '../../state/messages/messageBus';
import { serializeColorPickTabConfig } from '../../state/tabs/tabConfig';
import type { ColorPickWorkspaceSnapshot } from '../../state/tabs/workspaceSnapshot';
import {
  showLabGuide,
  showWheelGuide,
  updateShowLabGuide,
  updateShowWheelGuide,
} from '../../state/window/pickerSettings';
import {
  type ColorEchoFingerprints,
  rememberPanelColorFingerprint,
} from '../colors/echoCandidates';
import { isHostlessLocalConfigPayload } from '../configuration/applyConfiguration';
import { handlePageResidentChange } from '../configuration/residency';
import type { KeptWindow } from '../keptWindow';
import { pickerWindow } from '../pickerWindow';
import { notifyUsageColorChanged } from './notifyUsageColorChanged';
import { describeSelectedColor } from './selectedColorData';

/** Messages whose data the device service gets as they are. */
const FORWARDED: Partial<Record<string, { type: string; schema: z.ZodType }>> = {
  [Key.ModeChange]: { type: colorPickModeChangeType, schema: colorPickModeChangeDataSchema },
  [Key.TargetChange]: { type: colorPickTargetChangeType, schema: colorPickTargetChangeDataSchema },
  [Key.ColorPickerSwatchCardsUpdate]: {
    type: colorPickUpdateSwatchCardsConfigType,
    schema: colorPickUpdateSwatchCardsConfigDataSchema,
  },
};

interface PageMessageOptions {
  getKept: () => KeptWindow | undefined;
  /**
   * Owned by the caller and written to here, whenever a colour is chosen.
   */
  fingerprints: ColorEchoFingerprints;
  /** To the device service, as a notification of this window. */
  send: (type: string, data: unknown) => void;
  /**
   * Called for a colour that can be used, before it is remembered or sent.
   */
  onColorSelected: () => void;
}

/** Tells the device service what the user does on the page. */
export function createPageMessageIntake({
  getKept,
  fingerprints,
  send,
  onColorSelected,
}: PageMessageOptions): ColorPickerMessageListener {
  // A colour that cannot be read ends here with a log entry, before anything is notified. For a
  // usable one the order matters: fingerprint first, message last, so that the fingerprint is in
  // place by the time the device service can react.
  function selectColor(data: unknown, kept: KeptWindow): void {
    const selected = describeSelectedColor(data, kept);
    if (!selected) {
      logger.error('[color-pick] a chosen colour without usable numbers was not sent');
      return;
    }
    onColorSelected();
    const { originalValue: color, originalForeBackValue, application } = selected;
    // The target comes from the merged value, so it is known even if the message brought no
    // foreground and background of its own.
    rememberPanelColorFingerprint(
      fingerprints,
      originalForeBackValue.currentTarget,
      color,
      application,
    );
    notifyUsageColorChanged('panel', color, kept);
    send(colorPickColorSelectedType, selected);
  }

  function takeIntent(intent: PostedColorPickerHomeIntent, kept: KeptWindow): void {
    if (intent.kind === 'placement-mode-change') {
      // Handed over as a callback, so handlePageResidentChange has the say over whether and when
      // the off status goes out.
      const sendOff = () => send(colorPickTempWindowResidentElectronType, { status: 'off' });
      // The mode follow-cursor gives false, any other placement mode gives true.
      handlePageResidentChange(intent.placementMode !== 'follow-cursor', kept, sendOff);
    } else if (intent.kind === 'layout-edit-complete' && intent.action === 'save') {
      saveLayout(intent.workspace);
    }
  }

  // A workspace that cannot be serialized is logged and not sent; the error does not reach the
  // message bus.
  function saveLayout(workspace: ColorPickWorkspaceSnapshot): void {
    try {
      send(colorPickLayoutEditSaveType, { tabs: serializeColorPickTabConfig(workspace) });
    } catch (error) {
      logger.error('[拾色器布局] 本地工作区快照校验失败', error);
    }
  }

  // For the wheel and lab guides the flag guards the message: if it is already off, a repeated
  // confirmation sends nothing. Another guide type has no flag here and is passed on directly. The
  // flags are read with peek, which subscribes to nothing.
  function confirmGuide(guideType: unknown): void {
    if (guideType === 'wheel') {
      if (!showWheelGuide.peek()) return;
      updateShowWheelGuide(false);
    } else if (guideType === 'lab') {
      if (!showLabGuide.peek()) return;
      updateShowLabGuide(false);
    }
    send(colorPickGuidanceConfirmType, { guideType });
  }

  // The kept window is looked up per message, so this listener may be registered before there is
  // one; messages until then are dropped.
  return ({ type, sender, payload }) => {
    const kept = getKept();
    if (type !== 'sync' || sender !== 'web' || !kept) return;
    const { key, data } = payload;
    switch (key) {
      case Key.ColorSelected:
        selectColor(data, kept);
        return;
      case Key.ColorPickerLayoutMock:
        takeIntent(data as PostedColorPickerHomeIntent, kept);
        return;
      case Key.GuidanceConfirm:
        confirmGuide(payload.guideType);
        return;
      case Key.SettingClick:
        send(colorPickSettingClickType, {});
        return;
      case Key.Hide:
        // A picker that was opened by hand has nobody else to close it.
        if (isHostlessLocalConfigPayload(kept)) pickerWindow().close(true);
        else send(colorPickHideType, {});
        return;
    }
    // A key without an entry is dropped without a log entry, while data that fails its schema is
    // logged.
    const forwarded = FORWARDED[key];
    if (!forwarded) return;
    const parsed = forwarded.schema.safeParse(data);
    if (parsed.success) send(forwarded.type, parsed.data);
    else logger.error(`[color-pick] ${key} not sent: ${formatSchemaIssues(parsed.error.issues)}`);
  };
}
