import { cn } from '../../../kit/cn';
import type { SlotId } from './mappingModules';

/** How much room the cards have: all of it, that beside the list of keys, that beside a panel. */
export type BoardLayoutMode = 'default' | 'compact' | 'mini';

interface BoardLayout {
  /** Along its edges stand the cards, in its middle the picture. */
  frame: { width: number; height: number; top?: number };
  imageSize: number;
  /** Of a card: all are as wide in edit mode, and none is wider. */
  cardWidth: number;
}

const IMAGE_SIZE = 400;

export const boardLayouts: Readonly<Record<BoardLayoutMode, BoardLayout>> = {
  default: { frame: { width: 400, height: 400 }, imageSize: IMAGE_SIZE, cardWidth: 296 },
  compact: {
    frame: { width: 320, height: 320, top: 196 },
    imageSize: IMAGE_SIZE * 0.9,
    cardWidth: 220,
  },
  mini: {
    frame: { width: 300, height: 300, top: 212 },
    imageSize: IMAGE_SIZE * 0.75,
    cardWidth: 186,
  },
};

// A slot fixes a point beside the picture and the corner or edge of the card that lies on it.
const slotClassNameMap: Readonly<Record<BoardLayoutMode, Readonly<Record<SlotId, string>>>> = {
  default: {
    'top-left': 'right-[calc(100%-20px)] bottom-[calc(100%-88px)]',
    'top-center': 'left-1/2 -translate-x-1/2 bottom-[calc(100%-56px)]',
    'top-right': 'left-[calc(100%-20px)] bottom-[calc(100%-88px)]',
    'middle-left': 'right-full top-1/2 -translate-y-1/2',
    'middle-right': 'left-full top-1/2 -translate-y-1/2',
    'bottom-left': 'right-[calc(100%-20px)] top-[calc(100%-88px)]',
    'bottom-center': 'left-1/2 -translate-x-1/2 top-[calc(100%-52px)]',
    'bottom-right': 'left-[calc(100%-20px)] top-[calc(100%-88px)]',
  },
  compact: {
    'top-left': 'right-[calc(100%-34px)] bottom-[calc(100%-64px)]',
    'top-center': 'left-1/2 -translate-x-1/2 bottom-[calc(100%-30px)]',
    'top-right': 'left-[calc(100%-34px)] bottom-[calc(100%-64px)]',
    'middle-left': 'right-[calc(100%-14px)] top-1/2 -translate-y-1/2',
    'middle-right': 'left-[calc(100%-14px)] top-1/2 -translate-y-1/2',
    'bottom-left': 'right-[calc(100%-34px)] top-[calc(100%-52px)]',
    'bottom-center': 'left-1/2 -translate-x-1/2 top-[calc(100%-40px)]',
    'bottom-right': 'left-[calc(100%-34px)] top-[calc(100%-52px)]',
  },
  mini: {
    'top-left': 'right-[calc(100%-36px)] bottom-[calc(100%-52px)]',
    'top-center': 'left-1/2 -translate-x-1/2 bottom-[calc(100%-40px)]',
    'top-right': 'left-[calc(100%-36px)] bottom-[calc(100%-52px)]',
    'middle-left': 'right-[calc(100%-16px)] top-1/2 -translate-y-1/2',
    'middle-right': 'left-[calc(100%-16px)] top-1/2 -translate-y-1/2',
    'bottom-left': 'right-[calc(100%-36px)] top-[calc(100%-52px)]',
    'bottom-center': 'left-1/2 -translate-x-1/2 top-[calc(100%-40px)]',
    'bottom-right': 'left-[calc(100%-36px)] top-[calc(100%-52px)]',
  },
};

export function resolveSlotClassName(
  slotId: SlotId,
  layoutMode: BoardLayoutMode = 'default',
  className?: string,
): string {
  return cn('absolute', slotClassNameMap[layoutMode][slotId], className);
}

const MARGIN = 16;

/** Below 1 where the cards would not fit beside each other, in the smallest windows. */
export function getBoardScale(layoutMode: BoardLayoutMode, boardWidth: number): number {
  const { frame, cardWidth } = boardLayouts[layoutMode];
  const neededWidth = frame.width + 2 * (cardWidth + MARGIN);
  return boardWidth > 0 ? Math.min(1, boardWidth / neededWidth) : 1;
}
