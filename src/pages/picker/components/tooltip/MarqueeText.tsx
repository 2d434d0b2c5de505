import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { cn } from '../../../kit/cn';
import { getMarqueeDuration, MARQUEE_GAP_PX } from './marqueeMotion';

/** One line of text, which runs sideways when it is too long for its box. */
export function MarqueeText({ children, className }: { children: ReactNode; className?: string }) {
  const boxRef = useRef<HTMLSpanElement>(null);
  const trackRef = useRef<HTMLSpanElement>(null);
  const textRef = useRef<HTMLSpanElement>(null);
  const [duration, setDuration] = useState<number | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text has another width
  useLayoutEffect(() => {
    const box = boxRef.current;
    const text = textRef.current;
    if (!box || !text) return;
    const measure = () => {
      const boxWidth = box.getBoundingClientRect().width;
      if (boxWidth > 0) {
        setDuration(getMarqueeDuration(text.getBoundingClientRect().width, boxWidth));
      }
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(box);
    observer.observe(text);
    return () => observer.disconnect();
  }, [children]);

  useLayoutEffect(() => {
    if (duration === null) return;
    // The track holds the text twice, so after half of it the picture is the same again.
    const run = trackRef.current?.animate(
      { transform: ['translateX(0)', 'translateX(-50%)'] },
      { duration: duration * 1000, iterations: Number.POSITIVE_INFINITY },
    );
    return () => run?.cancel();
  }, [duration]);

  const gap = duration === null ? 0 : MARQUEE_GAP_PX;
  return (
    <span ref={boxRef} className={cn('block min-w-0 overflow-hidden whitespace-nowrap', className)}>
      <span ref={trackRef} className="inline-flex align-top">
        <span ref={textRef} className="shrink-0" style={{ marginRight: gap }}>
          {children}
        </span>
        {duration !== null && (
          <span aria-hidden={true} className="shrink-0" style={{ marginRight: gap }}>
            {children}
          </span>
        )}
      </span>
    </span>
  );
}
