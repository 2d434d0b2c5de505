import { Fragment, useState } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { t, toTypedText } from '../../../kit/translations';
import { getPresetKeyConfigActionTextOrId, translateActionText } from '../../presets/actionText';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyConfigReverseByKeyId,
} from '../../presets/keyConfigReads';
import { setPresetTagsShortcutDesc } from '../../presets/shortcutRecords';
import { Input } from '../../ui/Input';
import { Popover, PopoverAnchor, PopoverContent } from '../../ui/Popover';

interface ShortcutDescFormProps {
  keyId: number;
  onClose: () => void;
}

interface ShortcutDescEditorProps extends ShortcutDescFormProps {
  /** What the editor opens beside, as it was: the menu has gone since. */
  anchor: DOMRect;
  onCloseAutoFocus: (event: Event) => void;
}

export function ShortcutDescEditor({ anchor, onCloseAutoFocus, ...form }: ShortcutDescEditorProps) {
  return (
    <Popover open={true} modal={true} onOpenChange={form.onClose}>
      <PopoverAnchor virtualRef={{ current: { getBoundingClientRect: () => anchor } }} />
      <PopoverContent
        aria-label={t('PresetKeyConfig.editDesc')}
        side="right"
        align="start"
        alignOffset={-8}
        collisionPadding={16}
        className="min-w-80 max-w-100 overflow-x-auto p-4"
        onClick={event => event.stopPropagation()}
        onCloseAutoFocus={onCloseAutoFocus}
        onOpenAutoFocus={event => {
          event.preventDefault();
          (event.currentTarget as HTMLElement).querySelector('input')?.select();
        }}
      >
        <ShortcutDescForm {...form} />
      </PopoverContent>
    </Popover>
  );
}

/** Names a key's shortcuts. A name shows wherever the preset uses its shortcut. */
export function ShortcutDescForm({ keyId, onClose }: ShortcutDescFormProps) {
  const [shortcuts] = useState(() => findShortcuts(keyId));
  const [descs, setDescs] = useState(() => shortcuts.map(({ name }) => name));

  return (
    <form
      className="grid grid-cols-[96px_minmax(0,1fr)] items-center gap-y-3"
      onSubmit={event => {
        event.preventDefault();
        onClose();
        const named = shortcuts.map(({ shortcut, name }, index) => {
          return { shortcut, name, desc: descs[index] ?? '' };
        });
        // A shortcut without a name stands there itself, which does not become its name.
        setPresetTagsShortcutDesc(named.filter(({ name, desc }) => desc !== name));
      }}
    >
      <span className="text-[#737780]">{t('idOriginalName')}</span>
      <span className="truncate">{shortcuts.map(({ name }) => name).join(' | ')}</span>
      <span className="text-[#737780]">{t('idChangeTo')}</span>
      <span className="flex items-center gap-2">
        {shortcuts.map(({ shortcut, side }, index) => (
          <Fragment key={shortcut}>
            {index > 0 && '|'}
            <Input
              inputSize="xs"
              className={cn('h-7', shortcuts.length > 1 ? 'w-30' : 'w-full')}
              aria-label={t(shortcuts.length > 1 ? side : 'idChangeTo')}
              placeholder={t('PresetKeyConfig.descPlaceholder')}
              value={descs[index]}
              onChange={({ target }) => setDescs(descs.with(index, target.value))}
            />
          </Fragment>
        ))}
      </span>
      <span className="col-span-2 mt-1 flex justify-end gap-2">
        <Button type="button" variant="secondary" size="sm" onClick={onClose}>
          {t('MappingModulesWorkbench.cancel')}
        </Button>
        <Button type="submit" size="sm">
          {t('DialogWindow.affirm')}
        </Button>
      </span>
    </form>
  );
}

/** Each once: both sides may use the same, and a side may have none. */
function findShortcuts(keyId: number) {
  const sides = [
    { side: 'PresetKeyConfig.turnLeft', action: getPresetKeyConfigForwardByKeyId(keyId) },
    { side: 'PresetKeyConfig.turnRight', action: getPresetKeyConfigReverseByKeyId(keyId) },
  ] as const;
  return sides
    .map(({ side, action }) => ({
      side,
      shortcut: action?.shortcut ?? '',
      name: toTypedText(translateActionText(getPresetKeyConfigActionTextOrId(action)).name),
    }))
    .filter(
      ({ shortcut }, index, all) =>
        shortcut && all.findIndex(other => other.shortcut === shortcut) === index,
    );
}
