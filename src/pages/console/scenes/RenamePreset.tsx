/*
 * Shows a popover with a form for a preset's new name. The popover part keeps clicks and keys from
 * the menu around it, and the form holds the draft, sends a changed name to setRenamePreset and
 * calls close. Whether the popover is open is up to the caller.
 */
import { useId, useState } from 'react';
import type { ScenePresetEntry } from '../../../common/preset/sceneList';
import { Button } from '../../kit/Button';
import { t } from '../../kit/translations';
import { setRenamePreset } from '../presets/sceneList';
import { Input } from '../ui/Input';
import { PopoverContent } from '../ui/Popover';

interface RenameFormProps {
  preset: ScenePresetEntry;
  close: () => void;
}

interface RenamePresetProps extends RenameFormProps {
  onCloseAutoFocus: (event: Event) => void;
}

/**
 * The popover keeps onCloseAutoFocus for itself; the remaining props, preset and close, go on to
 * the form.
 */
export function RenamePreset({ onCloseAutoFocus, ...form }: RenamePresetProps) {
  return (
    <PopoverContent
      aria-label={t('ScenePreset.rename')}
      side="right"
      align="start"
      alignOffset={-8}
      collisionPadding={16}
      onCloseAutoFocus={onCloseAutoFocus}
      // The menu below would take clicks and letters for its own.
      onClick={event => event.stopPropagation()}
      onKeyDown={event => event.stopPropagation()}
      className="w-[280px] rounded-xl border-transparent p-4 shadow-[0_0_7px_-2px_rgba(0,0,0,0.1),0_8px_16px_-4px_rgba(0,0,0,0.1)]"
    >
      <RenameForm {...form} />
    </PopoverContent>
  );
}

function RenameForm({ preset, close }: RenameFormProps) {
  // Taken once, when the form mounts; a later change of preset.name does not reach the draft.
  const [name, setName] = useState(preset.name);
  // Each preset row can have such a form, so a fixed id could occur twice and tie a label to the
  // wrong field.
  const fieldId = useId();
  return (
    <form
      className="flex flex-col gap-3"
      onSubmit={event => {
        // Without this the browser would submit the form itself and load a page.
        event.preventDefault();
        const newName = name.trim();
        // Blanks at both ends are already gone, so "  Landscapes " is sent as "Landscapes". An
        // empty or unchanged name sends nothing, yet the popover closes all the same.
        if (newName && newName !== preset.name) setRenamePreset(preset.tableId, newName);
        close();
      }}
    >
      <div className="flex flex-col gap-1.5">
        <span className="text-[#8e8e93] text-xs">{t('idOriginalName')}</span>
        <span className="truncate">{preset.name}</span>
      </div>
      <label htmlFor={fieldId} className="flex flex-col gap-1.5">
        <span className="text-[#8e8e93] text-xs">{t('ScenePreset.newName')}</span>
        <Input
          id={fieldId}
          inputSize="medium"
          value={name}
          placeholder={t('ScenePreset.nameHint')}
          onChange={event => setName(event.target.value)}
          onFocus={event => event.target.select()}
        />
      </label>
      <div className="flex justify-end gap-2">
        <Button type="button" size="sm" variant="outline" onClick={close}>
          {t('DialogWindow.cancel')}
        </Button>
        <Button type="submit" size="sm">
          {t('ColorPick.id2029')}
        </Button>
      </div>
    </form>
  );
}
