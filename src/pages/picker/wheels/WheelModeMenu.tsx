/*
 * Fills the general `ColorModeSelect` with the choices of a wheel: three modes as the main options
 * and two styles, with pictures, as the footer. It keeps no state; a choice goes out through the
 * callbacks and shows once the parent passes it back as a prop.
 */
import hslBar from '../../../assets/wheelStyles/hsl-bar.webp';
import hslRing from '../../../assets/wheelStyles/hsl-ring.webp';
import hsvBar from '../../../assets/wheelStyles/hsv-bar.webp';
import hsvRing from '../../../assets/wheelStyles/hsv-ring.webp';
import vhsvBar from '../../../assets/wheelStyles/vhsv-bar.webp';
import vhsvRing from '../../../assets/wheelStyles/vhsv-ring.webp';
import type { ColorWheelMode, ColorWheelStyle } from '../../../common/picker/colorModes';
import type { ColorPickTheme } from '../../../common/picker/theme';
import { t } from '../../kit/translations';
import {
  MvColorPickerRectangle,
  MvColorPickerRectangleV,
  MvColorPickerTriangle,
} from '../state/looks/icons';
import type { ColorPickerSizeLevel } from '../state/looks/sizeLevel';
import { ColorModeSelect } from './ColorModeSelect';

/**
 * Both pictures of a mode share one `imageSize`.
 */
type StylePictures = Record<ColorWheelStyle, string> & { imageSize: number };
/**
 * The `Record` over `ColorWheelMode` makes the type checker ask for an entry when a mode is added.
 * The list of options below is not checked that way and needs its own new line.
 */
const stylePictures: Record<ColorWheelMode, StylePictures> = {
  hsl: { ring: hslRing, bar: hslBar, imageSize: 48 },
  hsv: { ring: hsvRing, bar: hsvBar, imageSize: 56 },
  vhsv: { ring: vhsvRing, bar: vhsvBar, imageSize: 48 },
};

export function WheelModeMenu({
  mode,
  wheelStyle,
  size,
  theme,
  onModeChange,
  onWheelStyleChange,
}: {
  mode: ColorWheelMode;
  wheelStyle: ColorWheelStyle;
  size: ColorPickerSizeLevel;
  theme: ColorPickTheme;
  onModeChange: (mode: ColorWheelMode) => void;
  onWheelStyleChange: (style: ColorWheelStyle) => void;
}) {
  // The footer's pictures follow the current mode: with `hsv` they are `hsvRing` and `hsvBar` at
  // size 56, with `hsl` the two others at 48.
  const { ring, bar, imageSize } = stylePictures[mode];
  return (
    <ColorModeSelect<ColorWheelMode, ColorWheelStyle>
      value={mode}
      title={t('ColorPick.wheelMode')}
      options={[
        { value: 'hsl', label: t('ColorPick.id4912'), icon: MvColorPickerTriangle },
        { value: 'hsv', label: t('ColorPick.id4911'), icon: MvColorPickerRectangle },
        { value: 'vhsv', label: t('ColorPick.id4913'), icon: MvColorPickerRectangleV },
      ]}
      onValueChange={onModeChange}
      footerValue={wheelStyle}
      footerTitle={t('ColorPick.switchWheelStyle')}
      footerOptions={[
        { value: 'ring', label: t('ColorPick.wheelStyleRing'), image: ring, imageSize },
        { value: 'bar', label: t('ColorPick.wheelStyleBar'), image: bar, imageSize },
      ]}
      onFooterValueChange={onWheelStyleChange}
      size={size}
      theme={theme}
    />
  );
}
