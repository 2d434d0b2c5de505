import { useState } from 'react';
import type { Specimen } from '../../workbench/specimen';
import { DndSnapSwapBoard } from './DndSnapSwapBoard';
import { DndSnapSwapItem } from './DndSnapSwapItem';

export const SnapSwapBoard: Specimen = ({ theme, size }) => {
  const [cards, setCards] = useState(['A', 'B', 'C', 'D']);
  const swap = (a: string, b: string) =>
    setCards(cards.map(card => (card === a ? b : card === b ? a : card)));
  return (
    <DndSnapSwapBoard scope={theme + size} className="grid grid-cols-2 gap-3 p-4" onSwap={swap}>
      {cards.map(card => (
        <DndSnapSwapItem key={card} id={card} className="bg-white p-3 text-black">
          <div className="flex h-12 items-center justify-between">
            {card}
            <button type="button">×</button>
          </div>
        </DndSnapSwapItem>
      ))}
    </DndSnapSwapBoard>
  );
};
