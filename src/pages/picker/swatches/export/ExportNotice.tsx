/*
 * Shows the notice held by the card library at the lower edge of `anchor` and takes it away after
 * `NOTICE_MS`. The exports write `exportNotice`, this component reads it and later sets it back to
 * null, so the signal alone decides whether anything is seen. With a folder path there is also a
 * button that opens the folder.
 */
import { useEffect } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { getColorPickerWarningToastVisual } from '../../state/looks/floatingSurfaces';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import { FrostedGlassSurface } from '../../workspace/FrostedGlassSurface';
import { PickerTopLayerPortal } from '../../workspace/PickerTopLayerPortal';
import type { CardLibrary } from '../createCardLibrary';
import { openExportFolder } from './exportCards';

const NOTICE_MS = 4000;

/** Tells for a while that files were written, over `anchor`. */
export function ExportNotice({
  library: { exportNotice },
  anchor,
  theme,
}: {
  library: CardLibrary;
  anchor: Element | null;
  theme: ColorPickTheme;
}) {
  const notice = exportNotice.value;
  // The timer belongs to one notice object. A new notice, even with the same text, first clears
  // the old timer and then gets its full time: one that replaces another after 3000 ms stays until
  // 7000 ms.
  useEffect(() => {
    if (!notice) return;
    const timer = setTimeout(() => {
      exportNotice.value = null;
    }, NOTICE_MS);
    // Without this, the timer of an earlier notice would remove the later one too soon. It also
    // stops the timer on unmount.
    return () => clearTimeout(timer);
  }, [notice, exportNotice]);

  // Must come after the effect, since hooks have to run in the same order on every render.
  if (!notice) return null;
  // The export of a single card sets no `directoryPath`, so its notice has no folder button.
  const { message, directoryPath } = notice;
  return (
    <PickerTopLayerPortal anchor={anchor} zIndex={COLOR_PICKER_Z_LAYER.notice}>
      <div className="flex h-full items-end justify-center px-2 pb-1.5">
        <output
          data-color-picker-swatch-export-feedback
          className={cn(
            'relative flex flex-wrap items-center gap-x-2 rounded-lg px-3 py-2 text-[12px] leading-[18px]',
            theme === 'light' ? 'text-black/85' : 'text-white/90',
          )}
        >
          <FrostedGlassSurface style={getColorPickerWarningToastVisual(theme)} />
          <span className="relative">{message}</span>
          {directoryPath && (
            <button
              type="button"
              // Alone it takes the mouse: the rest covers buttons that are still wanted.
              className={cn(
                'app-no-drag mv-native-pointer pointer-events-auto relative outline-none hover:underline',
                theme === 'light' ? 'text-[#426bff]' : 'text-[#a9baff]',
              )}
              onClick={() => void openExportFolder(directoryPath)}
            >
              {t('ColorPick.openFolder')}
            </button>
          )}
        </output>
      </div>
    </PickerTopLayerPortal>
  );
}
