import type { CSSProperties } from 'react';
import { cn } from '../../kit/cn';

/** Covers its parent, below the parent's content: a layer to blur and tint what lies behind. */
export function FrostedGlassSurface({
  className,
  style,
}: {
  className?: string;
  style?: CSSProperties;
}) {
  return (
    <div
      aria-hidden
      data-color-picker-frosted-glass-surface
      className={cn('pointer-events-none absolute inset-0', className)}
      style={style}
    />
  );
}
