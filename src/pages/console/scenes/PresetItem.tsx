import type { ScenePresetEntry } from '../../../common/preset/sceneList';
import { cn } from '../../kit/cn';
import { DropdownMenuItem } from '../../kit/menu/DropdownMenu';
import { translateName } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { choosePreset, isCurrentPreset } from './choosePreset';
import { isSubPreset } from './isSubPreset';
import { PresetActions } from './PresetActions';

interface PresetItemProps {
  sceneId: number;
  preset: ScenePresetEntry;
}

export function PresetItem({ sceneId, preset }: PresetItemProps) {
  const isCurrent = isCurrentPreset(preset);
  const isSub = isSubPreset(preset);
  return (
    <div className="group relative">
      <DropdownMenuItem
        onSelect={() => choosePreset(sceneId, preset)}
        className={cn('h-10 cursor-pointer rounded-lg pr-10', isCurrent && 'text-primary')}
      >
        <span className="size-4 shrink-0">
          {isCurrent && <MvDynamicIcon name="check-circle-filled" size={16} />}
        </span>
        <span className="max-w-60 truncate">
          {isSub ? translateName(preset.name) : preset.name}
        </span>
      </DropdownMenuItem>
      {!isSub && <PresetActions preset={preset} />}
    </div>
  );
}
