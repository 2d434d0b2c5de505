/*
 * Shows the current preset as a button that opens the presets of the current scene, and beside it
 * a second button for sub-presets when there are some. Both take their data from the scene list
 * signals and hand it to the same dropdown menu, while each keeps its own open state. Choosing
 * happens inside that menu; the titles here simply follow the signals.
 */
import { motion } from 'motion/react';
import { type ReactNode, useState } from 'react';
import type { ScenePresetEntry } from '../../../common/preset/sceneList';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { translateName } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { currentPresetName } from '../presets/currentPreset';
import {
  currentSceneId,
  currentScenePresets,
  currentSceneProcessName,
  currentSceneSelectedParentPreset,
} from '../presets/sceneList';
import { Skeleton } from '../ui/Skeleton';
import { AppPicture, hasAppPicture } from './AppPicture';
import { PresetDropdownMenu } from './PresetDropdownMenu';

/** What the user edits now: the preset of an application, and which of its sub-presets. */
export function CurrentScenePreset() {
  // A preset without sub-presets adds nothing: one with none and one with two give a list of two.
  // With an empty list the divider and the second button are left out.
  const subPresets = currentScenePresets.value.flatMap(preset => preset.subPresets ?? []);
  return (
    <div className="app-no-drag flex min-w-0 items-center gap-1">
      <PresetButton />
      {subPresets.length > 0 && (
        <>
          <div className="h-[14px] w-px shrink-0 bg-[#E5E5EA]" />
          <SubPresetButton subPresets={subPresets} />
        </>
      )}
    </div>
  );
}

function PresetButton() {
  const [isOpen, setOpen] = useState(false);
  // Kept in state and not as a CSS hover class, because Highlight animates from one boolean that
  // must also stay true while the menu is open.
  const [isHovered, setHovered] = useState(false);
  const processName = currentSceneProcessName.value;
  // While a parent preset is known it gives the title, since the second button already names the
  // sub-preset; otherwise the current preset's own name is used. With neither, a placeholder is
  // drawn.
  const title = currentSceneSelectedParentPreset.value?.name ?? currentPresetName.value;
  return (
    <PresetDropdownMenu
      sceneId={currentSceneId.value}
      presets={currentScenePresets.value}
      open={isOpen}
      onOpenChange={setOpen}
    >
      <Button
        variant="ghost"
        size="lg"
        onMouseEnter={() => setHovered(true)}
        onMouseLeave={() => setHovered(false)}
        className="relative min-w-0 shrink gap-2 px-2 hover:bg-transparent"
      >
        <Highlight isShown={isHovered || isOpen} arrow={<MenuArrow isOpen={isOpen} />}>
          <span className="size-6 shrink-0">
            {hasAppPicture(processName) ? (
              <AppPicture processName={processName} />
            ) : (
              <Skeleton className="size-full rounded-md" />
            )}
          </span>
          {title ? (
            <span className="max-w-60 truncate">{title}</span>
          ) : (
            <Skeleton className="h-4 w-24 rounded-sm" />
          )}
        </Highlight>
      </Button>
    </PresetDropdownMenu>
  );
}

/**
 * In seconds, as motion counts them; the leave delays below are multiples of it.
 */
const HOVER_DURATION = 0.2;
/**
 * In pixels: 14 for the arrow, and 4 that justify-end leaves before it as a gap to the title.
 */
const ARROW_SLOT_WIDTH = 18;

interface HighlightProps {
  isShown: boolean;
  arrow: ReactNode;
  children: ReactNode;
}

/** Fill and arrow come together; the arrow goes first. */
function Highlight({ isShown, arrow, children }: HighlightProps) {
  // On showing, fill and arrow start at once. On leaving, the arrow waits 0.2 s and is gone at 0.4
  // s, which is when the fill begins to fade, ending at 0.6 s. A change of HOVER_DURATION keeps
  // this sequence.
  const after = (leaveDelay: number) => ({
    duration: HOVER_DURATION,
    ease: 'easeOut' as const,
    delay: isShown ? 0 : leaveDelay,
  });
  return (
    <>
      <motion.span
        className="absolute inset-0 -z-10 rounded-lg bg-[#f2f2f7]"
        initial={false}
        animate={{ opacity: isShown ? 1 : 0 }}
        transition={after(2 * HOVER_DURATION)}
      />
      {children}
      <motion.span
        className="flex shrink-0 justify-end overflow-hidden"
        initial={false}
        animate={{ width: isShown ? ARROW_SLOT_WIDTH : 0, opacity: isShown ? 1 : 0 }}
        transition={after(HOVER_DURATION)}
      >
        {arrow}
      </motion.span>
    </>
  );
}

function SubPresetButton({ subPresets }: { subPresets: readonly ScenePresetEntry[] }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <PresetDropdownMenu
      sceneId={currentSceneId.value}
      presets={subPresets}
      open={isOpen}
      onOpenChange={setOpen}
    >
      <Button variant="ghost" size="lg" className="min-w-0 shrink gap-1 px-2">
        <span className="max-w-60 truncate">{translateName(currentPresetName.value ?? '')}</span>
        <MenuArrow isOpen={isOpen} />
      </Button>
    </PresetDropdownMenu>
  );
}

function MenuArrow({ isOpen }: { isOpen: boolean }) {
  return (
    <MvDynamicIcon
      name="arrow-down-line"
      size={14}
      className={cn('shrink-0 transition-transform duration-200', isOpen && 'rotate-180')}
    />
  );
}
