import type { ProtocolColorInfo } from '../../../../common/color/colorInfo';
import { colorInfoToHex, colorInfoToOklch } from '../../../../common/color/colorInfoConversions';
import { type FullColorInfo, getActiveColorInfo } from '../../../../common/color/fullColorInfo';
import { CENTER_OPEN_DIRECTION } from '../../../../common/picker/openDirection';
import type { ColorPickUpdateColorData } from '../../../../common/protocol/pickerMessages';
import { colorPickerLocalDrag } from '../../state/colors/echoGuard';
import { getFirstKnownComponent } from '../../state/layout/pickerAnchor';
import { colorPickerHomeMockBridge } from '../../state/layout/pickerHomeStore';
import { ColorPickerMessageKey, postColorPickerMessage } from '../../state/messages/messageBus';
import { residentHold } from '../../state/window/pickerWindow';
import {
  getControlledFullColorInfo,
  setControlledFullColorInfoFromHost,
} from '../colors/controlledColor';
import type { ColorEchoFingerprints } from '../colors/echoCandidates';
import { reconcileJavaColorEcho } from '../colors/reconcileJavaColorEcho';
import { isTemporaryWindow, type KeptWindow, patchKeptConfig } from '../keptWindow';
import { pickerWindow } from '../pickerWindow';
import { scheduleColorSync } from './colorWriteBack';
