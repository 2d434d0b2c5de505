import { dropTargetForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import {
  type CSSProperties,
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useRef,
  useState,
} from 'react';
import { cn } from '../cn';
import { createSnapSwap, type SnapSwap, type SnapSwapOptions } from './createSnapSwap';
import { useDndMonitor } from './useDndMonitor';

const DEFAULT_THRESHOLD = 0.9;
const DEFAULT_LONG_PRESS_DELAY = 260;

const DndSnapSwapContext = createContext<{ board: SnapSwap; enabled: boolean } | undefined>(
  undefined,
);

export function useDndSnapSwapContext() {
  const context = useContext(DndSnapSwapContext);
  if (!context) throw new Error('A DndSnapSwapItem has to stand inside a DndSnapSwapBoard');
  return context;
}

interface DndSnapSwapBoardProps extends Partial<SnapSwapOptions> {
  scope: string;
  className?: string;
  style?: CSSProperties;
  children?: ReactNode;
}

/** Its items change places when one is dragged onto another. */
export function DndSnapSwapBoard({
  scope,
  enabled = true,
  threshold = DEFAULT_THRESHOLD,
  longPressDelay = DEFAULT_LONG_PRESS_DELAY,
  coordinateScale = 1,
  overlapBasis = 'smaller',
  onSwap,
  className,
  style,
  children,
}: DndSnapSwapBoardProps) {
  const options = {
    scope,
    enabled,
    threshold,
    longPressDelay,
    coordinateScale,
    overlapBasis,
    onSwap,
  };
  const [board] = useState(() => createSnapSwap(options));
  useEffect(() => board.configure(options));
  useDndMonitor({
    canMonitor: ({ source }) => board.accepts(source.data),
    onDragStart: board.startDrag,
    onDrag: board.moveDrag,
    onDrop: board.endDrag,
  });

  // A card may cover another while the pointer is between them, or even beside the board, which
  // therefore takes the whole window during a drag.
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!element.current) return;
    return dropTargetForElements({
      element: element.current,
      canDrop: ({ source }) => board.accepts(source.data),
    });
  }, [board]);

  const isDragging = board.activeId.value !== undefined;
  return (
    <DndSnapSwapContext value={{ board, enabled }}>
      <div
        ref={element}
        className={cn(isDragging && 'before:fixed before:inset-0', className)}
        style={style}
      >
        {children}
      </div>
    </DndSnapSwapContext>
  );
}
