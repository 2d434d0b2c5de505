import { Button } from '../../kit/Button';
import { MacWindowControls, WinWindowControls } from '../../kit/WindowControls';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';

/** The window's title bar: it moves the window wherever nothing can be clicked. */
export function TopBar() {
  return (
    <header className="app-drag flex h-14 shrink-0 items-center justify-between border-[#e5e5ea] border-b px-4">
      <div className="flex items-center gap-[18px]">
        <MacWindowControls />
      </div>
      <div className="app-no-drag flex items-center gap-2">
        <Button variant="ghost" size="icon">
          <MvDynamicIcon name="alert-line" size={20} />
        </Button>
        <WinWindowControls />
      </div>
    </header>
  );
}
