/*
 * Draws the tabs at the right edge and, beside them, the panel of the active resource. A click on
 * a tab writes `activeResourceKey`; the bar's width, the panel and the pressed look of the tabs
 * all follow from that one signal. In the modules' edit mode the bar is faded out and inert, but
 * the active key is kept, so the same panel is there again afterwards.
 */
import { AnimatePresence, motion } from 'motion/react';
import type { ReactNode } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { keepAim } from '../../kit/steadyAim';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { DeviceSignalDebugger } from '../keys/debugger/DeviceSignalDebugger';
import { BuiltInFunctionsPanel } from '../library/panel/BuiltInFunctionsPanel';
import { currentSceneProcessName } from '../presets/sceneList';
import { setSelectedPresetKey, UNSELECTED_PRESET_KEY_ID } from '../presets/selectedKey';
import { clearBuiltInFunctionAnchorRequest } from '../resources/builtInFunctionAnchor';
import {
  activeResourceKey,
  mappingModulesEditModeEnabled,
  ResourcesKey,
  setActiveResourceKey,
} from '../resources/resources';
import { ShortcutPanel } from '../shortcuts/ShortcutPanel';
import { Tooltip, TooltipContent, TooltipTrigger } from '../ui/Tooltip';
import { ClipStudioPaintPanel } from './ClipStudioPaintPanel';
import { getResourcesBarTabsByProcessName, type ResourcesBarTab } from './resourcesBarTabs';

const STRIP_WIDTH = 53;
const PANEL_WIDTH = 452;

/** The panels at the right edge; without an open one their tabs float over the content. */
export function ResourcesBar() {
  const isHidden = mappingModulesEditModeEnabled.value;
  const activeKey = activeResourceKey.value;
  // Open, the bar takes 452 + 53 = 505 pixels; without a panel, or when hidden, it takes 0. The
  // tabs remain visible at width 0 because they are anchored to the right edge and lie outside the
  // box that clips the panel.
  const width = activeKey && !isHidden ? PANEL_WIDTH + STRIP_WIDTH : 0;
  return (
    <>
      {/* The views make room at once, so that they are laid out once and not for each step of the bar. */}
      <div className="shrink-0" style={{ width }} />
      <motion.aside
        className="absolute inset-y-0 right-0 z-10"
        initial={false}
        animate={{ width, opacity: isHidden ? 0 : 1 }}
        transition={{ duration: 0.2, ease: 'easeOut' }}
        inert={isHidden}
      >
        <div className="absolute inset-0 overflow-hidden">
          <AnimatePresence initial={false}>
            {activeKey && (
              <ResourceMotion key={activeKey}>
                <ResourcePanel resourceKey={activeKey} />
              </ResourceMotion>
            )}
          </AnimatePresence>
        </div>
        <TabStrip isOpen={activeKey !== null} />
      </motion.aside>
    </>
  );
}

/** Of two panels, one fades out while the other fades in. */
function ResourceMotion({ children }: { children: ReactNode }) {
  // The panel keeps its full width while the bar around it grows or shrinks, so its content is
  // uncovered and not laid out again at each step. `AnimatePresence` tells panels apart by the key
  // the bar gives them: a new key mounts a second panel, and the old one stays until its exit has
  // ended.
  return (
    <motion.div
      className="absolute inset-y-0 left-0 border-[#e5e5ea] border-l bg-background"
      style={{ width: PANEL_WIDTH }}
      initial={{ opacity: 0 }}
      animate={{ opacity: 1 }}
      exit={{ opacity: 0 }}
      transition={{ duration: 0.1, ease: 'easeOut' }}
    >
      {children}
    </motion.div>
  );
}

function ResourcePanel({ resourceKey }: { resourceKey: ResourcesKey }) {
  // There is no default: a key added to `ResourcesKey` needs its own case, or the panel opens
  // empty.
  switch (resourceKey) {
    case ResourcesKey.Function:
      return <BuiltInFunctionsPanel />;
    case ResourcesKey.Shortcut:
      return <ShortcutPanel />;
    case ResourcesKey.MorvMenu:
      return <PanelTitle>{t('ResourcesBar.morvMenu')}</PanelTitle>;
    case ResourcesKey.Macro:
      return <PanelTitle>{t('ResourcesBar.macro')}</PanelTitle>;
    case ResourcesKey.Lrc:
      return <PanelTitle>{t('ResourcesBar.lrc')}</PanelTitle>;
    case ResourcesKey.CSP:
      return <ClipStudioPaintPanel />;
    case ResourcesKey.DeviceSignalDebugger:
      return <DeviceSignalDebugger />;
  }
}

function PanelTitle({ children }: { children: string }) {
  return <h2 className="p-4 font-semibold text-base">{children}</h2>;
}

function TabStrip({ isOpen }: { isOpen: boolean }) {
  // The choice of tabs depends on the process of the current scene, so it changes when another
  // scene becomes current.
  const tabs = getResourcesBarTabsByProcessName(currentSceneProcessName.value);
  return (
    <div
      className={cn(
        'absolute inset-y-0 right-0 flex flex-col items-center gap-2 pt-4',
        isOpen && 'border-[#e5e5ea] border-l bg-background',
      )}
      style={{ width: STRIP_WIDTH }}
    >
      {tabs.map(tab => (
        <TabButton key={tab.value} tab={tab} />
      ))}
    </div>
  );
}

function TabButton({ tab: { value, icon, title } }: { tab: ResourcesBarTab }) {
  // Each button compares the signal with its own key, so at most one of several different tabs
  // looks pressed.
  const isActive = activeResourceKey.value === value;
  return (
    <Tooltip disableHoverableContent>
      <TooltipTrigger asChild>
        <Button
          variant="ghost"
          size="icon-lg"
          aria-label={t(title)}
          aria-pressed={isActive}
          data-harmless
          onClick={({ currentTarget }) => {
            // Has to come before the toggle, while the bar still has the layout in which it was
            // clicked.
            keepAim(currentTarget.closest('aside'));
            toggleResource(value);
          }}
          className={cn('text-[#6d6d6f]', isActive && 'bg-[#eeecff] text-[#2b2b2c]')}
        >
          <MvDynamicIcon name={icon} size={20} />
        </Button>
      </TooltipTrigger>
      <TooltipContent side="left">{t(title)}</TooltipContent>
    </Tooltip>
  );
}

/**
 * With the macro panel open, a click on its own tab sets null and closes it, while a click on the
 * shortcut tab swaps the panels directly.
 */
function toggleResource(key: ResourcesKey): void {
  // The anchor request and the selected key are dropped whichever way the toggle goes, so neither
  // carries over into the next panel.
  clearBuiltInFunctionAnchorRequest();
  setSelectedPresetKey(UNSELECTED_PRESET_KEY_ID);
  setActiveResourceKey(activeResourceKey.peek() === key ? null : key);
}
