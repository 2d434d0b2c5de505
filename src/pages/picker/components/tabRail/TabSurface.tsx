import type { ColorPickTheme } from '../../../../common/picker/theme';
import { getColorPickerSurfaceVisual } from '../../state/looks/surfaces';

/** A surface's colour and, in the same outline, its veil. */
export function TabSurface({
  path,
  active,
  resident,
  theme,
}: {
  path: string;
  active: boolean;
  resident: boolean;
  theme: ColorPickTheme;
}) {
  const kind = active ? 'main' : 'secondary';
  const { baseColor, baseOpacity, overlayOpacity } = getColorPickerSurfaceVisual(
    resident,
    kind,
    theme,
  );
  const fillRule = active ? 'nonzero' : 'evenodd';
  return (
    <>
      <path d={path} fillRule={fillRule} fill={baseColor} fillOpacity={baseOpacity} />
      <path
        d={path}
        fillRule={fillRule}
        fill={theme === 'light' ? 'black' : 'white'}
        fillOpacity={overlayOpacity}
      />
    </>
  );
}
