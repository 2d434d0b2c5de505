/*
 * Draws one application of the strip as a button with its picture, a hover tip, a dot when its
 * scene is selected, and the menu of its presets. The button's click opens the menu, and
 * onOpenChange stores what the menu reports, such as its closing.
 */
import { useState } from 'react';
import type { SceneListEntry } from '../../../common/preset/sceneList';
import { cn } from '../../kit/cn';
import { useHoverTip } from '../ui/useHoverTip';
import { AppPicture } from './AppPicture';
import { PresetDropdownMenu } from './PresetDropdownMenu';

export function SceneItem({ scene }: { scene: SceneListEntry }) {
  const { sceneId, selected, processName, processFriendlyName, presets = [] } = scene;
  const [isOpen, setOpen] = useState(false);
  // With || and not ??, an empty friendly name also gives way to the process name.
  const name = processFriendlyName || processName;
  const { events, tip } = useHoverTip(() => name);
  // The menu's trigger is disabled, and asChild could pass that on to the button; its own
  // disabled={false} keeps it clickable.
  return (
    // A press may begin a drag of the strip, so only a whole click opens the menu.
    <PresetDropdownMenu
      sceneId={sceneId}
      presets={presets}
      open={isOpen}
      onOpenChange={setOpen}
      disabled
    >
      <button
        type="button"
        disabled={false}
        aria-label={name}
        aria-current={selected}
        onClick={() => setOpen(true)}
        {...events}
        className="group relative flex size-full items-center justify-center outline-none"
      >
        <span
          className={cn(
            'size-9 rounded-lg p-1 transition group-hover:-translate-y-1',
            'group-focus-visible:ring-2 group-focus-visible:ring-ring',
            isOpen && '-translate-y-1 bg-gray-100',
          )}
        >
          <AppPicture processName={processName} />
        </span>
        {selected && <span className="absolute bottom-1 size-1 rounded-full bg-primary" />}
        {tip}
      </button>
    </PresetDropdownMenu>
  );
}
