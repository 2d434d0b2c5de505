/*
 * Places the module cards over the picture of the controller and scales both to the room beside
 * the key list. The measured width of the board yields one scale, which goes to the style of the
 * frame and to the swap board, so that drags are reckoned at the size on screen. Edit mode has two
 * exclusive states: with drag mode on, cards swap slots; with it off, they can be clicked and
 * their rows edited. Apart from the width, state belongs to the parent and changes leave through
 * callbacks.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { cn } from '../../../kit/cn';
import { DndSnapSwapBoard } from '../../../kit/snapSwap/DndSnapSwapBoard';
import { DndSnapSwapItem } from '../../../kit/snapSwap/DndSnapSwapItem';
import { currentProductId } from '../../keys/devices';
import {
  type BoardLayoutMode,
  boardLayouts,
  getBoardScale,
  resolveSlotClassName,
} from './boardLayout';
import { getSubjectFrameImage } from './controllerPicture';
import { DezuderModuleCard } from './DezuderModuleCard';
import type { ReorderRows } from './DezuderModuleKeyRow';
import type { MappingModule } from './mappingModules';

const SWAP_THRESHOLD = 0.7;

interface DezuderSlotBoardProps {
  modules: MappingModule[];
  editModeEnabled: boolean;
  /**
   * Counts only together with edit mode; on its own it changes nothing.
   */
  dragModeEnabled: boolean;
  /**
   * Marks this card as selected in edit mode, next to a card that is being dragged or pressed
   * long.
   */
  expandedModuleId: string | null;
  layoutMode: BoardLayoutMode;
  /** The room that the list of keys takes. */
  rightOffset: number;
  onSnap: (moduleIdA: string, moduleIdB: string) => void;
  onCardClick: (moduleId: string) => void;
  onDeleteRow: (moduleId: string, rowId: string) => void;
  onReorderRows: ReorderRows;
}

/** The picture of the controller with its cards around it. */
export function DezuderSlotBoard({
  modules,
  editModeEnabled,
  dragModeEnabled,
  expandedModuleId,
  layoutMode,
  rightOffset,
  onSnap,
  onCardClick,
  onDeleteRow,
  onReorderRows,
}: DezuderSlotBoardProps) {
  const board = useRef<HTMLDivElement>(null);
  // Measured on the outer element, whose right edge follows rightOffset. While that edge moves in
  // its transition, new widths arrive and the scale follows them.
  const scale = useBoardScale(board, layoutMode);
  // The cards get this combined flag as their drag mode, and hide the row actions while it is set.
  const isSwapping = editModeEnabled && dragModeEnabled;
  // A frame without a top is centred both ways: top becomes 50% and the frame moves back by half
  // its height. With a top it is centred only across. In the style, top has to come after the
  // spread frame, or an undefined top there would replace the 50%.
  const { frame, imageSize } = boardLayouts[layoutMode];
  return (
    <div
      ref={board}
      className="absolute inset-y-0 left-0 transition-[right] duration-200 ease-out"
      style={{ right: rightOffset }}
    >
      <DndSnapSwapBoard
        scope="mapping-modules"
        className="size-full"
        enabled={isSwapping}
        threshold={SWAP_THRESHOLD}
        coordinateScale={scale}
        onSwap={onSnap}
      >
        <div
          className="absolute left-1/2 bg-center bg-no-repeat transition-[top,width,height,background-size,translate,scale] duration-200 ease-out"
          style={{
            ...frame,
            top: frame.top ?? '50%',
            translate: frame.top === undefined ? '-50% -50%' : '-50% 0',
            scale,
            backgroundImage: `url("${getSubjectFrameImage(currentProductId.value)}")`,
            backgroundSize: `${imageSize}px ${imageSize}px`,
          }}
        >
          {modules.map(module => (
            <DndSnapSwapItem
              key={module.id}
              id={module.id}
              containerClassName={resolveSlotClassName(
                module.slotId,
                layoutMode,
                cn(
                  !editModeEnabled &&
                    'w-max hover:z-10 has-focus-visible:z-10 has-data-[state=open]:z-10',
                ),
              )}
            >
              {({ isDragging, isLongPressed }) => (
                <DezuderModuleCard
                  module={module}
                  editMode={editModeEnabled}
                  dragModeEnabled={isSwapping}
                  selected={
                    editModeEnabled &&
                    (isDragging || isLongPressed || module.id === expandedModuleId)
                  }
                  layoutMode={layoutMode}
                  onClick={
                    editModeEnabled && !dragModeEnabled ? () => onCardClick(module.id) : undefined
                  }
                  onDeleteRow={rowId => onDeleteRow(module.id, rowId)}
                  onReorderRows={onReorderRows}
                />
              )}
            </DndSnapSwapItem>
          ))}
        </div>
      </DndSnapSwapBoard>
    </div>
  );
}

/**
 * The width is 0 until the observer first reports, so getBoardScale has to give a usable scale for
 * 0 as well.
 */
function useBoardScale(
  board: React.RefObject<HTMLElement | null>,
  layoutMode: BoardLayoutMode,
): number {
  const [width, setWidth] = useState(0);
  useLayoutEffect(() => {
    if (!board.current) return;
    // An observer also reports once when it starts to observe, so the first width needs no
    // measurement of its own.
    const observer = new ResizeObserver(([entry]) => setWidth(entry?.contentRect.width ?? 0));
    observer.observe(board.current);
    // Ends the reports when the board goes away, so that no width is set for a component that is
    // gone.
    return () => observer.disconnect();
  }, [board]);
  return getBoardScale(layoutMode, width);
}
