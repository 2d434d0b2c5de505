import type { ColorPickTheme } from '../../../../common/picker/theme';
import { areWindowsCut } from '../../../kit/platform';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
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
      {/* Idle tabs differ by what shines through them, and behind a cut window nothing does. */}
      {areWindowsCut && !active && (
        <path
          d={path}
          fillRule={fillRule}
          fill={getFloatingBackground('behindIdleTabs', theme, resident)}
        />
      )}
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
