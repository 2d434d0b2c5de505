import { useRef, useState } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import type { KeyDetails } from '../../keys/keyModel';
import { setPresetKeyConfigClearConfig } from '../../presets/editKeyConfig';
import { getEditableKey } from './getEditableKey';
import { MoreMenu, rowButtonLook } from './MoreMenu';
import { PresetKeyCompactActions } from './PresetKeyCompactActions';
import { useKeyValue } from './useKeyValue';

/** The buttons at the end of a key's row; none for a key that does nothing. */
export function PresetKeyEdit({ keyId }: { keyId: number }) {
  const details = useKeyValue(getEditableKey, keyId).value;
  return details && <KeyButtons keyId={keyId} details={details} />;
}

function KeyButtons({ keyId, details }: { keyId: number; details: KeyDetails }) {
  const [isMenuOpen, setMenuOpen] = useState(false);
  const buttonRef = useRef<HTMLButtonElement>(null);
  return (
    <div className="flex items-center gap-0.5">
      <PresetKeyCompactActions
        keyId={keyId}
        morvaneKeyDetail={details}
        actionButtonClassName={cn(rowButtonLook, '@max-xl:hidden')}
        onActionOpen={() => setMenuOpen(false)}
      />
      <MoreMenu
        keyId={keyId}
        isOpen={isMenuOpen}
        setOpen={setMenuOpen}
        buttonRef={buttonRef}
        getPlace={() => buttonRef.current?.getBoundingClientRect()}
        alignOffset={4}
      />
      <Button
        type="button"
        variant="ghost"
        size="icon-xs"
        aria-label={t('PresetKeyConfig.empty')}
        className={rowButtonLook}
        onClick={event => {
          event.stopPropagation();
          setPresetKeyConfigClearConfig(keyId);
        }}
      >
        <MvDynamicIcon name="cross-line" size={16} />
      </Button>
    </div>
  );
}
