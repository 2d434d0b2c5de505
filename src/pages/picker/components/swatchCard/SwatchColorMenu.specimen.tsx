/*
 * Shows the colour menu open beside a small coloured square, with callbacks that do nothing.
 */
import { useState } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import { SwatchColorMenu } from './SwatchColorMenu';

export const ColorMenu: Specimen = ({ size, theme }) => {
  // State and not a ref: storing the element draws again, and only then has the menu something to
  // be placed by.
  const [dot, setDot] = useState<HTMLElement | null>(null);
  return (
    <div className="h-40 p-4">
      <div ref={setDot} className="ml-auto size-5 rounded bg-[#e6543c]" />
      {dot && (
        <SwatchColorMenu
          dot={dot}
          size={size}
          theme={theme}
          hex="#e6543c"
          onClose={() => {}}
          onRename={() => {}}
          onReplace={() => {}}
          onDelete={() => {}}
        />
      )}
    </div>
  );
};
