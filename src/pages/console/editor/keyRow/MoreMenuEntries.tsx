import type { ReactNode } from 'react';
import { ActionKind } from '../../../../common/preset/keyConfig';
import {
  DropdownMenuItem,
  DropdownMenuLabel,
  DropdownMenuPortal,
  DropdownMenuSeparator,
  DropdownMenuSub,
  DropdownMenuSubContent,
  DropdownMenuSubTrigger,
} from '../../../kit/menu/DropdownMenu';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { morvaneKeyIdToDetailsMap } from '../../keys/keyModel';
import { getPresetKeyConfigActionTextOrId, translateActionText } from '../../presets/actionText';
import {
  setPresetKeyConfigClearConfig,
  setPresetKeyConfigReverse,
  setPresetKeyConfigSpeed,
  setPresetKeyConfigVib,
} from '../../presets/editKeyConfig';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
} from '../../presets/keyConfigReads';
import { menuLook } from '../../ui/menuLook';
import { Switch } from '../../ui/Switch';
import { ButtonModeMenu } from './ButtonModeMenu';
import { type FeedbackType, getFeedbackIcon, type Level } from './feedbackLevels';
import { getSpeedLevel, getVibrationLevel, isTurningKey } from './keyLevels';
import { PresetKeyFeedbackMenu } from './PresetKeyFeedbackMenu';

interface MoreMenuEntriesProps {
  keyId: number;
  /** Beside a card there is no other button for it. */
  canClear: boolean;
  onEditDescriptions: () => void;
}

export function MoreMenuEntries({ keyId, canClear, onEditDescriptions }: MoreMenuEntriesProps) {
  const details = morvaneKeyIdToDetailsMap.get(keyId);
  const forward = getPresetKeyConfigForwardByKeyId(keyId);
  const reverse = getPresetKeyConfigReverseByKeyId(keyId);
  const [forwardText, reverseText] = [forward, reverse].map(action =>
    translateActionText(getPresetKeyConfigActionTextOrId(action)),
  );
  const prefix = forwardText?.name && forwardText.prefix && `[${forwardText.prefix}]`;
  const names = [forwardText?.name, reverseText?.name].filter(Boolean).join(' | ');

  return (
    <>
      <DropdownMenuLabel className="max-w-60 break-all">
        {prefix && <span className="mr-1">{prefix}</span>}
        {names}
      </DropdownMenuLabel>
      {forward?.kind === ActionKind.SHORTCUT && (
        <DropdownMenuItem onSelect={onEditDescriptions}>
          {t('PresetKeyConfig.editDesc')}
        </DropdownMenuItem>
      )}
      {canClear && (
        <DropdownMenuItem onSelect={() => setPresetKeyConfigClearConfig(keyId)}>
          {t('PresetKeyConfig.empty')}
        </DropdownMenuItem>
      )}
      <DropdownMenuSeparator />
      {details && isTurningKey(details) ? (
        <TurningKeyEntries
          keyId={keyId}
          isReversed={Boolean(forward?.reverse || reverse?.reverse)}
        />
      ) : (
        <>
          <ButtonModeMenu keyId={keyId} />
          <SubMenu label={<>{t('PresetKeyConfig.clickDelay')}: 0s</>}>
            <DropdownMenuLabel>{t('PresetKeyConfig.clickDelayHint')}</DropdownMenuLabel>
          </SubMenu>
        </>
      )}
    </>
  );
}

function TurningKeyEntries({ keyId, isReversed }: { keyId: number; isReversed: boolean }) {
  return (
    <>
      {/* Two names for one switch. */}
      {(['PresetKeyConfig.reverse', 'PresetKeyConfig.oppositeTurn'] as const).map(textKey => (
        <DropdownMenuItem
          key={textKey}
          role="menuitemcheckbox"
          aria-checked={isReversed}
          onSelect={event => {
            // The menu stays open.
            event.preventDefault();
            setPresetKeyConfigReverse(keyId, !isReversed);
          }}
        >
          <span className="mr-6">{t(textKey)}</span>
          <Switch
            checked={isReversed}
            tabIndex={-1}
            aria-hidden={true}
            className="ml-auto h-4 w-7"
            thumbClassName="size-3 data-[state=checked]:translate-x-3"
          />
        </DropdownMenuItem>
      ))}
      <LevelMenu
        type="wave"
        label={t('PresetKeyConfig.vibration')}
        value={getVibrationLevel(keyId)}
        onChange={level => setPresetKeyConfigVib(keyId, level)}
      />
      <LevelMenu
        type="rotate"
        label={t('PresetKeyConfig.speed')}
        value={getSpeedLevel(keyId)}
        onChange={level => setPresetKeyConfigSpeed(keyId, level)}
      />
    </>
  );
}

interface LevelMenuProps {
  type: FeedbackType;
  label: string;
  value: number;
  onChange: (level: Level) => void;
}

function LevelMenu({ type, label, value, onChange }: LevelMenuProps) {
  return (
    <SubMenu
      label={
        <>
          {label}
          <MvDynamicIcon name={getFeedbackIcon(type, value)} size={18} />
        </>
      }
    >
      <PresetKeyFeedbackMenu type={type} value={value} onChange={onChange} isInMenu={true} />
    </SubMenu>
  );
}

function SubMenu({ label, children }: { label: ReactNode; children: ReactNode }) {
  return (
    <DropdownMenuSub>
      <DropdownMenuSubTrigger>{label}</DropdownMenuSubTrigger>
      <DropdownMenuPortal>
        <DropdownMenuSubContent sideOffset={12} className={menuLook}>
          {children}
        </DropdownMenuSubContent>
      </DropdownMenuPortal>
    </DropdownMenuSub>
  );
}
