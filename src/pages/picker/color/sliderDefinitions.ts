/**
 * Describes the sliders of each colour mode: which channels there are, in what order, and on what
 * grid of numbers each one moves. Quantization, stepping and the conversion to colours take their
 * limits and steps from here, so a changed range reaches all of them. Callers look a mode up
 * together with the OK switch, which exchanges the channels of Lab and LCh but leaves their mode
 * and title as they are. Some channel objects are shared between modes, so changing one changes it
 * in each of them.
 */
export type ColorValueSliderMode = 'rgb' | 'hsl' | 'hsv' | 'vhsv' | 'lab' | 'lch' | 'cmyk';

/** Channel key → number. HSV and V-HSV keep their value under "l". */
export type ColorSliderValues = Record<string, number>;

/** Values lie on the grid `min` + k × `step`, up to and including `max`. */
export interface ColorValueSliderChannel {
  /**
   * Also the key under which `ColorSliderValues` holds the channel's number; it must be unique
   * within a mode, as the lookup returns the first match.
   */
  key: string;
  label: string;
  min: number;
  max: number;
  /**
   * Has to fit `precision`: a step finer than the decimals kept would be rounded away, and the
   * slider could stand still.
   */
  step: number;
  unit: '' | '°' | '%';
  /** Decimals that a quantised value keeps. */
  precision: 0 | 2;
  showPositiveSign?: boolean;
  /** Shown and typed as a whole percentage of the value. */
  displayPercent?: boolean;
}

interface ColorValueSliderDefinition {
  mode: ColorValueSliderMode;
  title: string;
  channels: readonly ColorValueSliderChannel[];
}

/**
 * Both presets pair a step with the decimals it needs, 1 with none and 0.01 with two.
 */
const whole = { step: 1, precision: 0 } as const;
/**
 * With `displayPercent`, a value of 0.25 is shown and typed as 25, while the numbers passed around
 * stay 0.25.
 */
const hundredths = { step: 0.01, precision: 2, unit: '', displayPercent: true } as const;

/**
 * The range ends at 359, since 360 would be the same hue as 0. A stored 359.6 rounds to 360 and is
 * then held at 359.
 */
const HUE_CHANNEL: ColorValueSliderChannel = {
  ...whole,
  key: 'h',
  label: 'H',
  min: 0,
  max: 359,
  unit: '°',
};

/**
 * Serves OK mode too: OKLab and OKLCH keep lightness from 0 to 1, so the conversions multiply by
 * 100 on the way in and divide on the way out.
 */
const LIGHTNESS_CHANNEL: ColorValueSliderChannel = {
  ...whole,
  key: 'l',
  label: 'L',
  min: 0,
  max: 100,
  unit: '',
};

function byteChannel(key: string, label: string): ColorValueSliderChannel {
  return { ...whole, key, label, min: 0, max: 255, unit: '' };
}

/**
 * Whole percent from 0 to 100, also for CMYK, whose stored fractions are scaled before they get
 * here.
 */
function percentChannel(key: string, label: string): ColorValueSliderChannel {
  return { ...whole, key, label, min: 0, max: 100, unit: '%' };
}

/**
 * The 256 whole numbers of a signed byte; zero is the neutral middle, so positive numbers carry
 * their sign.
 */
function cieLabChannel(key: string, label: string): ColorValueSliderChannel {
  return { ...whole, key, label, min: -128, max: 127, unit: '', showPositiveSign: true };
}

/**
 * The third channel is labelled V but has the key "l", so code that looks for "v" finds no
 * channel.
 */
const HSV_SLIDER_CHANNELS: readonly ColorValueSliderChannel[] = [
  HUE_CHANNEL,
  percentChannel('s', 'S'),
  percentChannel('l', 'V'),
];

export const CIE_LCH_C_CHANNEL: ColorValueSliderChannel = {
  ...whole,
  key: 'c',
  label: 'C',
  min: 0,
  max: 150,
  unit: '',
};

/**
 * Has 38 positions, 0 to 0.37, shown as 0 to 37.
 */
const OK_LCH_C_CHANNEL: ColorValueSliderChannel = {
  ...hundredths,
  key: 'c',
  label: 'C',
  min: 0,
  max: 0.37,
};

/**
 * 81 positions from -0.4 to 0.4. Position 41 is -0.4 + 0.41, which has to be rounded to give
 * exactly 0.01.
 */
export const OK_LAB_A_CHANNEL: ColorValueSliderChannel = {
  ...hundredths,
  key: 'a',
  label: 'A',
  min: -0.4,
  max: 0.4,
  showPositiveSign: true,
};

const OK_LAB_B_CHANNEL: ColorValueSliderChannel = {
  ...OK_LAB_A_CHANNEL,
  key: 'b',
  label: 'B',
};

/**
 * Holds the CIE channels for Lab and LCh. The OK variants are not in this table, so reading it
 * directly passes over OK mode.
 */
export const COLOR_VALUE_SLIDER_DEFINITIONS: Readonly<
  Record<ColorValueSliderMode, ColorValueSliderDefinition>
> = {
  rgb: {
    mode: 'rgb',
    title: 'RGB',
    channels: [byteChannel('r', 'R'), byteChannel('g', 'G'), byteChannel('b', 'B')],
  },
  hsl: {
    mode: 'hsl',
    title: 'HSL',
    channels: [HUE_CHANNEL, percentChannel('s', 'S'), percentChannel('l', 'L')],
  },
  hsv: { mode: 'hsv', title: 'HSV', channels: HSV_SLIDER_CHANNELS },
  vhsv: { mode: 'vhsv', title: 'V-HSV', channels: HSV_SLIDER_CHANNELS },
  lab: {
    mode: 'lab',
    title: 'LAB',
    channels: [LIGHTNESS_CHANNEL, cieLabChannel('a', 'A'), cieLabChannel('b', 'B')],
  },
  lch: { mode: 'lch', title: 'LCH', channels: [LIGHTNESS_CHANNEL, CIE_LCH_C_CHANNEL, HUE_CHANNEL] },
  cmyk: {
    mode: 'cmyk',
    title: 'CMYK',
    channels: [
      percentChannel('c', 'C'),
      percentChannel('m', 'M'),
      percentChannel('y', 'Y'),
      percentChannel('k', 'K'),
    ],
  },
};

/**
 * Takes over mode and title, so OK mode can't be told from the definition's `mode`, only from its
 * channels or from `okMode`.
 */
const OK_LAB_DEFINITION: ColorValueSliderDefinition = {
  ...COLOR_VALUE_SLIDER_DEFINITIONS.lab,
  channels: [LIGHTNESS_CHANNEL, OK_LAB_A_CHANNEL, OK_LAB_B_CHANNEL],
};

const OK_LCH_DEFINITION: ColorValueSliderDefinition = {
  ...COLOR_VALUE_SLIDER_DEFINITIONS.lch,
  channels: [LIGHTNESS_CHANNEL, OK_LCH_C_CHANNEL, HUE_CHANNEL],
};

function resolveLabSliderDefinition(okMode: boolean): ColorValueSliderDefinition {
  return okMode ? OK_LAB_DEFINITION : COLOR_VALUE_SLIDER_DEFINITIONS.lab;
}

function resolveLchSliderDefinition(okMode: boolean): ColorValueSliderDefinition {
  return okMode ? OK_LCH_DEFINITION : COLOR_VALUE_SLIDER_DEFINITIONS.lch;
}

/** With `okMode` the "lab" and "lch" sliders work in OKLab and OKLCh. */
export function getColorValueSliderDefinition(
  mode: ColorValueSliderMode,
  okMode: boolean,
): ColorValueSliderDefinition {
  if (mode === 'lab') return resolveLabSliderDefinition(okMode);
  if (mode === 'lch') return resolveLchSliderDefinition(okMode);
  // The other modes have no OK variant, so `okMode` makes no difference to them.
  return COLOR_VALUE_SLIDER_DEFINITIONS[mode];
}

export function getColorValueSliderChannel(
  mode: ColorValueSliderMode,
  key: string,
  okMode: boolean,
): ColorValueSliderChannel | undefined {
  // An unknown key gives undefined, which the edit functions take as "no such channel" and pass
  // on.
  return getColorValueSliderDefinition(mode, okMode).channels.find(channel => channel.key === key);
}
