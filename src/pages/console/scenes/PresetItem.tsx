/*
 * Draws one row of a preset menu, with a mark when the preset is current. Selecting the row
 * chooses the preset, while ArrowRight opens the actions that stand beside it. The row's ref goes
 * to those actions, so that they can give focus back.
 */
import { useRef, useState } from 'react';
import type { ScenePresetEntry } from '../../../common/preset/sceneList';
import { cn } from '../../kit/cn';
import { DropdownMenuItem } from '../../kit/menu/DropdownMenu';
import { translateName } from '../../kit/translations';
import { ChosenMark } from '../ui/ChosenMark';
import { choosePreset, isCurrentPreset } from './choosePreset';
import { isSubPreset } from './isSubPreset';
import { PresetActions } from './PresetActions';

interface PresetItemProps {
  sceneId: number;
  preset: ScenePresetEntry;
}

export function PresetItem({ sceneId, preset }: PresetItemProps) {
  const isCurrent = isCurrentPreset(preset);
  // A sub-preset has no actions, and its name is translated; other names are shown just as they
  // are stored.
  const isSub = isSubPreset(preset);
  // Held here because both the row's key handler and the actions button change it. For a
  // sub-preset nothing reads it.
  const [hasOpenActions, setActionsOpen] = useState(false);
  const row = useRef<HTMLDivElement>(null);
  return (
    <div className="group relative">
      <DropdownMenuItem
        ref={row}
        aria-current={isCurrent}
        // Like the menu below an entry; Enter chooses the preset.
        aria-haspopup={isSub ? undefined : 'menu'}
        onKeyDown={event => {
          if (event.key === 'ArrowRight') setActionsOpen(true);
        }}
        onSelect={() => choosePreset(sceneId, preset)}
        className={cn('h-10 cursor-pointer rounded-lg pr-10', isCurrent && 'text-primary')}
      >
        <span className="size-4 shrink-0">{isCurrent && <ChosenMark />}</span>
        <span className="max-w-60 truncate">
          {isSub ? translateName(preset.name) : preset.name}
        </span>
      </DropdownMenuItem>
      {!isSub && (
        <PresetActions
          preset={preset}
          open={hasOpenActions}
          onOpenChange={setActionsOpen}
          rowRef={row}
        />
      )}
    </div>
  );
}
