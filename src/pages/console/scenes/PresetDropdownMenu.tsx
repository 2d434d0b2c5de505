/*
 * Wraps a trigger in a menu with one PresetItem for each preset, and serves whole presets and
 * sub-presets alike. The caller owns the open state and gives the trigger as the child. An entry
 * for a new preset ends the list unless the list holds a sub-preset.
 */
import type { ReactNode } from 'react';
import type { ScenePresetEntry } from '../../../common/preset/sceneList';
import { cn } from '../../kit/cn';
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from '../../kit/menu/DropdownMenu';
import { t } from '../../kit/translations';
import { menuLook } from '../ui/menuLook';
import { isSubPreset } from './isSubPreset';
import { PresetItem } from './PresetItem';

interface PresetDropdownMenuProps {
  /**
   * Handed on to the items, which need it together with the preset to choose one.
   */
  sceneId: number;
  presets: readonly ScenePresetEntry[];
  /** The trigger. */
  children: ReactNode;
  align?: 'start' | 'center' | 'end';
  open: boolean;
  /**
   * Also called when the menu closes itself, so the caller must store the value or the menu stays
   * open.
   */
  onOpenChange: (open: boolean) => void;
  /** The trigger does not open the menu by itself. */
  disabled?: boolean;
}

/** The presets of one application, or the sub-presets among them. */
export function PresetDropdownMenu({
  sceneId,
  presets,
  children,
  align = 'start',
  open,
  onOpenChange,
  disabled,
}: PresetDropdownMenuProps) {
  // The trigger uses asChild, so children must be one element that accepts props and a ref.
  return (
    <DropdownMenu open={open} onOpenChange={onOpenChange}>
      <DropdownMenuTrigger asChild disabled={disabled}>
        {children}
      </DropdownMenuTrigger>
      <DropdownMenuContent align={align} sideOffset={12} className={cn(menuLook, 'min-w-[240px]')}>
        {presets.map(preset => (
          <PresetItem key={preset.tableId} sceneId={sceneId} preset={preset} />
        ))}
        {!presets.some(isSubPreset) && (
          <>
            <DropdownMenuSeparator />
            <DropdownMenuItem className="h-11 cursor-pointer justify-center text-[#376FFF] focus:text-[#376FFF]">
              {t('ScenePreset.newPreset')}
            </DropdownMenuItem>
          </>
        )}
      </DropdownMenuContent>
    </DropdownMenu>
  );
}
