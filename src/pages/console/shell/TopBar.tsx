/*
 * Lays out the title bar in two groups: window controls and the current scene's preset on the
 * left, the scene list, buttons, avatar and the other window controls on the right.
 */
import { Button } from '../../kit/Button';
import { t } from '../../kit/translations';
import { MacWindowControls, WinWindowControls } from '../../kit/WindowControls';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';
import { CurrentScenePreset } from '../scenes/CurrentScenePreset';
import { SceneList } from '../scenes/SceneList';
import { Avatar, AvatarFallback } from '../ui/Avatar';
import { TooltipWindow } from '../ui/TooltipWindow';
import { Settings } from './Settings';

/** The window's title bar: it moves the window wherever nothing can be clicked. */
export function TopBar() {
  // The right group opts out of dragging as a whole, so clicks reach its buttons. `min-w-0` lets
  // the left group become narrower than its content; without it, a long name would push against
  // the right group, which `shrink-0` keeps at full width.
  return (
    <header className="app-drag flex h-14 shrink-0 items-center justify-between gap-4 border-[#e5e5ea] border-b px-4">
      {/* Long names give way, never the window's controls. */}
      <div className="flex min-w-0 items-center gap-[18px]">
        <MacWindowControls />
        <CurrentScenePreset />
      </div>
      <div className="app-no-drag flex shrink-0 items-center gap-2">
        <SceneList />
        <div className="h-6 w-px bg-[#e5e5ea]" />
        <TooltipWindow content={t('TopBar.notices')}>
          <Button variant="ghost" size="icon" aria-label={t('TopBar.notices')}>
            <MvDynamicIcon name="alert-line" size={20} />
          </Button>
        </TooltipWindow>
        <Settings />
        <Avatar>
          <AvatarFallback>CN</AvatarFallback>
        </Avatar>
        <WinWindowControls />
      </div>
    </header>
  );
}
