/*
 * Renders a bare track and thumb and leaves their behaviour to `followScroll`, which changes both
 * elements directly without rendering again. It starts once the elements are mounted, and the
 * function it returns is the effect's cleanup.
 */
import { type RefObject, useEffect, useRef } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { followScroll } from './followScroll';

/** A thin scroll bar at the right edge of the element around it, for the area in `scrollRef`. */
export function WorkspaceScrollIndicator({
  scrollRef,
  theme,
  onManualScrollStart,
}: {
  scrollRef: RefObject<HTMLElement | null>;
  theme: ColorPickTheme;
  onManualScrollStart?: () => void;
}) {
  const track = useRef<HTMLDivElement>(null);
  const thumb = useRef<HTMLDivElement>(null);
  // Holds the callback of the latest render. The effect below can so depend on `scrollRef` alone,
  // and a callback that is new on each render does not tear down the listeners or break off a
  // drag.
  const manualScrollStart = useRef(onManualScrollStart);
  useEffect(() => {
    manualScrollStart.current = onManualScrollStart;
  });

  useEffect(() => {
    if (!scrollRef.current || !track.current || !thumb.current) return;
    return followScroll(scrollRef.current, track.current, thumb.current, () =>
      manualScrollStart.current?.(),
    );
  }, [scrollRef]);

  return (
    <div
      ref={track}
      aria-hidden
      data-color-picker-scrollbar
      className="app-no-drag mv-native-pointer absolute inset-y-0 right-0 z-10 w-2 touch-none"
    >
      <div
        ref={thumb}
        className={cn(
          'absolute inset-x-0.5 rounded-full opacity-0 transition-opacity duration-100',
          theme === 'light' ? 'bg-black/25' : 'bg-white/25',
        )}
      />
    </div>
  );
}
