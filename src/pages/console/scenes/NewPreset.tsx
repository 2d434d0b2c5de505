/*
 * Draws a plus button in a dashed frame that opens a menu with entries for a new preset, import
 * and export. No open state is passed to the dropdown, so it keeps that itself, unlike the preset
 * menus beside it.
 */
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '../../kit/menu/DropdownMenu';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { menuLook } from '../ui/menuLook';

/**
 * The button holds an icon and no text, so its accessible name comes from aria-label. The frame
 * takes the text colour through border-current and thus darkens while data-state is open.
 */
export function NewPreset() {
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <Button
          variant="outline"
          size="icon-lg"
          aria-label={t('ScenePreset.add')}
          className="border-transparent text-[#8e8e93] data-[state=open]:text-gray-900"
        >
          <span className="flex size-6 items-center justify-center rounded-[4px] border border-current border-dashed">
            <MvDynamicIcon name="add-line" size={14} />
          </span>
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent align="center" sideOffset={22} className={cn(menuLook, 'min-w-40')}>
        <DropdownMenuItem>
          <MvDynamicIcon name="add-line" size={16} />
          {t('ScenePreset.newPreset')}
        </DropdownMenuItem>
        <DropdownMenuItem>
          <MvDynamicIcon name="import-line" size={16} />
          {t('ScenePreset.import')}
        </DropdownMenuItem>
        <DropdownMenuItem>
          <MvDynamicIcon name="export-line" size={16} />
          {t('ScenePreset.export')}
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  );
}
