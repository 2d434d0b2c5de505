/*
 * Shows the swatch card full, empty, and empty while the layout is edited. Colours and selection
 * are kept in state, so selecting, adding, moving and removing work, while the other actions do
 * nothing.
 */
import { useState } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import { PickerTooltipProvider } from '../tooltip/PickerTooltipProvider';
import { SwatchCard } from './SwatchCard';

/**
 * Index 1 gives 97, 151 and 113, so #619771. The steps are odd, so the first 256 indexes give
 * different colours.
 */
const hexOf = (index: number) =>
  `#${[37, 91, 53].map(step => ((index * step + 60) % 256).toString(16).padStart(2, '0')).join('')}`;

function card(count: number, layoutMode: ColorPickerLayoutMode): Specimen {
  return ({ size, theme }) => {
    const [colors, setColors] = useState(() => Array.from({ length: count }, (_, i) => hexOf(i)));
    const [selectedIndex, select] = useState(2);
    return (
      <PickerTooltipProvider>
        <SwatchCard
          size={size}
          theme={theme}
          layoutMode={layoutMode}
          title="Skin and shadows of an evening by the sea"
          colors={colors}
          colorNames={[]}
          selectedIndex={selectedIndex}
          boundCardIndex={0}
          onSelect={select}
          onAppendCurrentColor={() => setColors([...colors, hexOf(colors.length)])}
          onDropExternalColor={() => {}}
          onReorderColors={(from, to) => {
            // The target counts the moved colour as still there. Once it is taken out, later
            // places are one lower: from 4 to 8 inserts at 7.
            const others = colors.toSpliced(from, 1);
            setColors(others.toSpliced(to > from ? to - 1 : to, 0, colors[from] ?? ''));
          }}
          onTransferColor={() => {}}
          onRemoveColor={index => setColors(colors.toSpliced(index, 1))}
          onRenameColor={() => {}}
          onReplaceColor={() => {}}
        />
      </PickerTooltipProvider>
    );
  };
}

export const SwatchCardFull = card(24, 'work');
export const SwatchCardEmpty = card(0, 'work');
export const SwatchCardEmptyInEdit = card(0, 'edit');
