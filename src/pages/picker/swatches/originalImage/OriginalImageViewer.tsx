/*
 * Draws the whole content of the picture window: a surface with a border, a header with logo and
 * close button, and the picture below. It holds no state and measures nothing; the caller gives
 * the picture's size and does the closing. Header height, side padding and corner radii come from
 * shared constants, so a window sized from the same constants fits around the picture.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { HeaderLogo } from '../../components/panel/HeaderLogo';
import { COLOR_PICKER_PANEL_CORNER_RADIUS } from '../../components/panel/panelSize';
import {
  getColorPickerPanelTopLineColor,
  getColorPickerSurfaceBackground,
  PANEL_BORDER_COLORS,
  PANEL_TOP_LINE_END,
} from '../../components/panel/panelSurface';
import { MvColorCrossLarge } from '../../state/looks/icons';
import {
  ORIGINAL_IMAGE_VIEWER_HEADER_HEIGHT,
  ORIGINAL_IMAGE_VIEWER_IMAGE_CORNER_RADIUS,
  ORIGINAL_IMAGE_VIEWER_SIDE_PADDING,
} from './viewerSize';

/** All that the window shows in which a card's picture stands. */
export function OriginalImageViewer({
  imageUrl,
  imageWidth,
  imageHeight,
  theme,
  resident,
  onClose,
}: {
  /**
   * Goes straight to the image element; there is no other view for a picture that fails to load.
   */
  imageUrl: string;
  /**
   * Width and height are applied as they are, in CSS pixels. The picture is stretched to them, so
   * the caller has to keep its proportions.
   */
  imageWidth: number;
  imageHeight: number;
  theme: ColorPickTheme;
  /**
   * Changes only the surface background and the colour of the border's top line.
   */
  resident: boolean;
  /**
   * Called by the button in the header; the viewer stays as it is until the caller acts.
   */
  onClose: () => void;
}) {
  // The border is a layer of its own, since it is a gradient: the mask cuts out the content box
  // and leaves one pixel of padding. That layer lies over the header and must let the pointer
  // through, or the close button would get no clicks. The button also opts out of the header's
  // drag area. On the picture, 'max-w-none' lifts the usual limit to the parent's width, so that
  // the given width holds.
  return (
    <section
      data-color-picker-theme={theme}
      data-color-picker-original-image
      className="relative size-full overflow-hidden"
      style={{
        background: getColorPickerSurfaceBackground(resident, 'main', theme),
        borderRadius: COLOR_PICKER_PANEL_CORNER_RADIUS,
      }}
    >
      <div
        aria-hidden
        className="pointer-events-none absolute inset-0 rounded-[inherit] p-px"
        style={{
          background: `linear-gradient(${getColorPickerPanelTopLineColor(resident)}, ${PANEL_BORDER_COLORS[theme]} ${PANEL_TOP_LINE_END}px)`,
          // Leaves the padding alone.
          mask: 'linear-gradient(#000 0 0) content-box exclude, linear-gradient(#000 0 0)',
        }}
      />
      <header
        className="app-drag flex items-center justify-between pr-1.5 pl-[15px]"
        style={{ height: ORIGINAL_IMAGE_VIEWER_HEADER_HEIGHT }}
      >
        <HeaderLogo theme={theme} />
        <button
          type="button"
          aria-label={t('ColorPick.close')}
          className={cn(
            'app-no-drag flex size-7 items-center justify-center rounded-md outline-none transition-colors duration-100',
            theme === 'light'
              ? 'text-black/60 hover:bg-black/6 hover:text-black/85'
              : 'text-white/65 hover:bg-white/8 hover:text-white',
          )}
          onClick={onClose}
        >
          <MvColorCrossLarge size={20} />
        </button>
      </header>
      <img
        src={imageUrl}
        alt=""
        draggable={false}
        className="max-w-none select-none"
        style={{
          width: imageWidth,
          height: imageHeight,
          marginInline: ORIGINAL_IMAGE_VIEWER_SIDE_PADDING,
          borderRadius: ORIGINAL_IMAGE_VIEWER_IMAGE_CORNER_RADIUS,
        }}
      />
    </section>
  );
}
