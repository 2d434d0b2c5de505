import { batch } from '@preact/signals-react';
import type { Home } from '../createHome';
import type { PanelPreview, SteadyPanel } from './panelGeometry';

/** Where the panel stands in its window from now on; what is left out stays as it is. */
export function standPanel(
  { panel }: Home,
  place: { steady?: SteadyPanel | null; preview?: PanelPreview | null; bandTop?: number | null },
): void {
  batch(() => {
    if (place.steady !== undefined) panel.steady.value = place.steady;
    if (place.preview !== undefined) panel.preview.value = place.preview;
    if (place.bandTop !== undefined) panel.bandTop.value = place.bandTop;
  });
}
