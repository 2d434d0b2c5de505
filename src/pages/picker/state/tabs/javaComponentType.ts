/*
 * Converts between the single text by which the device service names a component and the page's
 * pair of component type and config. Fixed texts are looked up in a table, a swatch card with an
 * id is matched by a pattern, and other texts pass through unchanged. The way back picks the text
 * from the type and the config values.
 */
import {
  CMYK_HIDDEN_COLOR_PANEL,
  FULL_HIDDEN_COLOR_PANEL,
  HSL_BAR_COLOR_WHEEL,
  HSL_RING_COLOR_WHEEL,
  HSV_BAR_COLOR_WHEEL,
  HSV_RING_COLOR_WHEEL,
  SWATCH_CARD,
  SWATCH_CARD_WITH_ID_PATTERN,
  VHSV_BAR_COLOR_WHEEL,
  VHSV_RING_COLOR_WHEEL,
} from '../../../../common/protocol/deviceServiceTexts';
import {
  type ComponentConfig,
  readBoundNumber,
  SWATCH_CARD_ID_CONFIG_KEY,
} from '../cards/swatchCardBinding';

// The device service tells a component and its presentation in one text: the mode and style of a
// wheel, the gamut of the LAB panel, the card of a swatch card.

interface WorkspaceComponentForm {
  componentType: string;
  config: Record<string, unknown>;
}

/**
 * A `Map` finds only the keys entered here, so a text such as "constructor" is not mistaken for an
 * inherited property.
 */
const presentations = new Map<string, WorkspaceComponentForm>([
  [HSL_BAR_COLOR_WHEEL, wheel('hsl', 'bar')],
  [HSV_BAR_COLOR_WHEEL, wheel('hsv', 'bar')],
  [VHSV_BAR_COLOR_WHEEL, wheel('v-hsv', 'bar')],
  [HSL_RING_COLOR_WHEEL, wheel('hsl', 'ring')],
  [HSV_RING_COLOR_WHEEL, wheel('hsv', 'ring')],
  [VHSV_RING_COLOR_WHEEL, wheel('v-hsv', 'ring')],
  [CMYK_HIDDEN_COLOR_PANEL, { componentType: 'hidden-color-panel', config: { mode: 'cmyk' } }],
  [FULL_HIDDEN_COLOR_PANEL, { componentType: 'hidden-color-panel', config: { mode: 'full' } }],
  [SWATCH_CARD, { componentType: SWATCH_CARD, config: { [SWATCH_CARD_ID_CONFIG_KEY]: 0 } }],
]);

function wheel(mode: string, wheelStyle: string): WorkspaceComponentForm {
  return { componentType: 'color-wheel', config: { mode, wheelStyle } };
}

/** A text that this page does not know becomes a component type of its own, and travels back as such. */
export function javaComponentTypeToWorkspace(type: string): WorkspaceComponentForm {
  const presentation = presentations.get(type);
  // The config is copied because the table entry is shared: `tabConfig.ts` writes card ids into
  // the config it receives, which would otherwise alter later lookups.
  if (presentation) return { ...presentation, config: { ...presentation.config } };
  // Without a match this is `Number(undefined)`, thus NaN, and falls through. So does an id beyond
  // the safe integers, such as 9007199254740993, which would lose digits as a number.
  const cardId = Number(SWATCH_CARD_WITH_ID_PATTERN.exec(type)?.[1]);
  if (Number.isSafeInteger(cardId)) {
    return { componentType: SWATCH_CARD, config: { [SWATCH_CARD_ID_CONFIG_KEY]: cardId } };
  }
  return { componentType: type, config: {} };
}

function colorWheelJavaType(mode: unknown, wheelStyle: unknown): string {
  const isBar = wheelStyle === 'bar';
  switch (mode) {
    case 'hsl':
      return isBar ? HSL_BAR_COLOR_WHEEL : HSL_RING_COLOR_WHEEL;
    case 'v-hsv':
      return isBar ? VHSV_BAR_COLOR_WHEEL : VHSV_RING_COLOR_WHEEL;
    // A missing or unfamiliar mode counts as HSV, as a style other than 'bar' counts as a ring.
    default:
      return isBar ? HSV_BAR_COLOR_WHEEL : HSV_RING_COLOR_WHEEL;
  }
}

export function workspaceComponentToJavaType(
  componentType: string,
  config: ComponentConfig,
): string {
  switch (componentType) {
    case 'color-wheel':
      return colorWheelJavaType(config.mode, config.wheelStyle);
    case 'hidden-color-panel':
      return config.mode === 'full' ? FULL_HIDDEN_COLOR_PANEL : CMYK_HIDDEN_COLOR_PANEL;
    case SWATCH_CARD: {
      const cardId = readBoundNumber(config, SWATCH_CARD_ID_CONFIG_KEY) ?? 0;
      // Id 3 is written with the suffix ":3", while 0 or no id gives the plain text.
      return cardId > 0 ? `${SWATCH_CARD}:${cardId}` : SWATCH_CARD;
    }
    default:
      return componentType;
  }
}
