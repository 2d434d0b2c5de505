/*
 * Shows the viewer with the picture of the fourth default card at a fixed size. The size setting
 * doubles as a switch here: medium shows the resident surface, other sizes the plain one.
 */
import type { Specimen } from '../../../workbench/specimen';
import { DEFAULT_SWATCH_CARDS } from '../../state/cards/defaultSwatchCards';
import { getSwatchCardOriginalImageUrl } from '../../state/cards/originalImage';
import { OriginalImageViewer } from './OriginalImageViewer';

export const OriginalImage: Specimen = ({ theme, size }) => (
  <div className="h-[240px]">
    <OriginalImageViewer
      imageUrl={getSwatchCardOriginalImageUrl(DEFAULT_SWATCH_CARDS[3] ?? {}) ?? ''}
      imageWidth={232}
      imageHeight={200}
      theme={theme}
      resident={size === 'medium'}
      onClose={() => {}}
    />
  </div>
);
