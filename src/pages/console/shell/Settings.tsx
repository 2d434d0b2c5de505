/*
 * Offers a button with a small menu, whose item opens a dialog for choosing the language. The
 * dialog stands beside the menu and not inside it, so it stays when the menu closes and takes its
 * content away. A chosen language is written to the user config, and the select shows what the
 * config holds.
 */
import { useRef, useState } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { languageCodes, languageDisplayName } from '../../kit/language';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '../../kit/menu/DropdownMenu';
import { isKeyboardInUse } from '../../kit/menu/isKeyboardInUse';
import { t } from '../../kit/translations';
import { setUserConfig, userConfigLanguageCode } from '../../kit/userConfig';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { Dialog, DialogContent, DialogTitle } from '../ui/Dialog';
import { menuLook } from '../ui/menuLook';
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '../ui/Select';
import { TooltipWindow } from '../ui/TooltipWindow';

export function Settings() {
  // Set by the menu item and by the dialog itself, which reports its closing through
  // `onOpenChange`.
  const [isOpen, setOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  return (
    <>
      <DropdownMenu modal={false}>
        <TooltipWindow content={t('Setting.set')}>
          <DropdownMenuTrigger asChild>
            <Button ref={button} variant="ghost" size="icon" aria-label={t('Setting.set')}>
              <MvDynamicIcon name="setting-line" size={20} />
            </Button>
          </DropdownMenuTrigger>
        </TooltipWindow>
        <DropdownMenuContent align="end" className={cn(menuLook, 'min-w-40')}>
          <DropdownMenuItem onSelect={() => setOpen(true)}>
            {t('Setting.set')}
            <MvDynamicIcon name="chevron-right-line" size={14} className="ml-auto" />
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
      <Dialog open={isOpen} onOpenChange={setOpen}>
        <DialogContent
          onCloseAutoFocus={() => {
            // The dialog is opened by state and has no trigger to return to, and the menu item
            // that opened it is gone by then. Focus is therefore put on the menu's button by hand,
            // and only when the keyboard is in use.
            if (isKeyboardInUse()) button.current?.focus();
          }}
        >
          <DialogTitle>{t('Setting.language')}</DialogTitle>
          <LanguageSelect />
        </DialogContent>
      </Dialog>
    </>
  );
}

/** `LanguageSync` of every page sees the changed setting and applies it. */
function LanguageSelect() {
  // The select holds no choice of its own: a new code shows once the config signal has changed.
  // `lang` on each item lets a screen reader pronounce the name in its own language.
  return (
    <Select
      value={userConfigLanguageCode.value}
      onValueChange={code => setUserConfig('language', code)}
    >
      <SelectTrigger aria-label={t('Setting.language')}>
        <SelectValue placeholder="…" />
      </SelectTrigger>
      <SelectContent position="popper" aria-label={t('Setting.language')}>
        {languageCodes.value.map(code => (
          <SelectItem key={code} value={code} lang={code}>
            {languageDisplayName(code)}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  );
}
