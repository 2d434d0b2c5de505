/*
 * Draws the buttons that close and minimise a window, in one form for macOS and one for other
 * systems. CSS shows or hides each form by a data-platform attribute further out, so a page can
 * render the two together. Clicks go to the given handlers or else to the api, and useWindowFocus
 * tells the macOS form whether to colour its dots.
 */
import { useEffect, useState } from 'react';
import { Button } from './Button';
import { cn } from './cn';
import { MvCrossFilled, MvMinusFilled } from './icons/windowControlIcons';
import { t } from './translations';

interface WindowControlsProps {
  hideMinimize?: boolean;
  /** Default: closes or minimises the window that has the focus. */
  onClose?: () => void;
  onMinimize?: () => void;
}

/**
 * Wrapped so that the click event does not reach the api as an argument.
 */
const closeWindow = () => api.windowControl.close();
const minimizeWindow = () => api.windowControl.minimize();

/** Seen on macOS only. */
export function MacWindowControls({
  windowFocused,
  hideMinimize = false,
  onClose = closeWindow,
  onMinimize = minimizeWindow,
}: WindowControlsProps & { windowFocused?: boolean }) {
  // Called even when windowFocused is given, as hooks have to run in each render.
  const pageFocused = useWindowFocus(window);
  // A given false counts too; only without a value does the page's own focus decide.
  const isFocused = windowFocused ?? pageFocused;
  const dot = 'flex size-3 items-center justify-center rounded-full border-[0.8px]';
  const idle = 'border-[#c3c2c2] bg-[#d9dddf]/80';
  // The group makes both symbols appear when the pointer is over either dot.
  return (
    <div className="group app-no-drag hidden items-center gap-3 in-data-[platform=mac]:flex">
      <button
        type="button"
        data-window-control="close"
        aria-label={t('idClose')}
        className={cn(dot, isFocused ? 'border-[#E0443E] bg-[#FF5F56]' : idle)}
        onClick={onClose}
      >
        <MvCrossFilled size={8} className="text-[#4d0000] opacity-0 group-hover:opacity-100" />
      </button>
      {!hideMinimize && (
        <button
          type="button"
          data-window-control="minimize"
          aria-label={t('idMinimizeWindow')}
          className={cn(dot, isFocused ? 'border-[#dea123] bg-[#ffbd2e]' : idle)}
          onClick={onMinimize}
        >
          <MvMinusFilled size={8} className="text-[#975500] opacity-0 group-hover:opacity-100" />
        </button>
      )}
    </div>
  );
}

/** Seen on the other systems. */
export function WinWindowControls({
  hideMinimize = false,
  onClose = closeWindow,
  onMinimize = minimizeWindow,
}: WindowControlsProps) {
  return (
    <div className="app-no-drag flex items-center in-data-[platform=mac]:hidden">
      {!hideMinimize && (
        <Button
          variant="ghost"
          size="icon"
          data-window-control="minimize"
          aria-label={t('idMinimizeWindow')}
          onClick={onMinimize}
        >
          <MvMinusFilled size={16} className="text-[#4c4c4d]" />
        </Button>
      )}
      <Button
        variant="ghost"
        size="icon"
        data-window-control="close"
        aria-label={t('idClose')}
        onClick={onClose}
      >
        <MvCrossFilled size={16} className="text-[#4c4c4d]" />
      </Button>
    </div>
  );
}

/** Whether that window of this page, or one that it opened, has the focus. */
export function useWindowFocus(view: Window): boolean {
  // The events tell only of changes, so the state at the first render is asked for once.
  const [isFocused, setFocused] = useState(() => view.document.hasFocus());
  useEffect(() => {
    const onFocus = () => setFocused(true);
    const onBlur = () => setFocused(false);
    view.addEventListener('focus', onFocus);
    view.addEventListener('blur', onBlur);
    // Takes away the very functions that were added, when the view changes or the component goes.
    return () => {
      view.removeEventListener('focus', onFocus);
      view.removeEventListener('blur', onBlur);
    };
  }, [view]);
  return isFocused;
}
