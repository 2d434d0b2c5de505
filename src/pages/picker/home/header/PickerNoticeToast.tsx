import { useState } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { TranslationKey } from '../../../../common/translations';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { getColorPickerNoticeToastMaxWidth } from '../../components/panel/panelSize';
import { resolvePickerPanelBoundary } from '../../components/tooltip/resolvePickerPanelBoundary';
import {
  getColorPickerWarningToastIconBackground,
  getColorPickerWarningToastVisual,
} from '../../state/looks/floatingSurfaces';
import { MvEmphasizesFill } from '../../state/looks/icons';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { FrostedGlassSurface } from '../../workspace/FrostedGlassSurface';
import { PickerTopLayerPortal } from '../../workspace/PickerTopLayerPortal';

/** A short notice over the panel. */
export function PickerNoticeToast({
  messageKey,
  theme,
  size = 'small',
  editing = false,
}: {
  messageKey: TranslationKey;
  theme: ColorPickTheme;
  size?: ColorPickerSizeLevel;
  editing?: boolean;
}) {
  const [anchor] = useState(() => resolvePickerPanelBoundary() ?? null);
  return (
    <PickerTopLayerPortal anchor={anchor} zIndex={COLOR_PICKER_Z_LAYER.notice}>
      <div className="flex justify-center pt-12">
        <output
          data-color-picker-notice-toast
          className={cn(
            'relative flex items-center gap-2 rounded-lg py-2 pr-3 pl-2',
            'text-[13px] leading-[18px]',
            theme === 'light' ? 'text-black/85' : 'text-white/90',
          )}
          style={{ maxWidth: getColorPickerNoticeToastMaxWidth(size, editing) }}
        >
          <FrostedGlassSurface style={getColorPickerWarningToastVisual(theme)} />
          <span
            aria-hidden
            data-color-picker-warning-toast-icon
            className="relative flex size-6 shrink-0 items-center justify-center rounded-full"
            style={{ background: getColorPickerWarningToastIconBackground(theme) }}
          >
            <MvEmphasizesFill size={16} />
          </span>
          <span className="relative">{t(messageKey)}</span>
        </output>
      </div>
    </PickerTopLayerPortal>
  );
}
