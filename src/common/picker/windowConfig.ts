import type { z } from 'zod';
import type {
  ColorPickMode,
  ColorPickTabConfig,
  ColorPickWindowMode,
  colorPickConfigItemSchema,
} from '../protocol/colorPickConfig';
import { javaComponentTypeToColorPickMode } from '../protocol/javaComponentTypeToColorPickMode';
import type { colorPickShowDataSchema } from '../protocol/requests';
import { panelSizeToDimensions } from './panelSize';
import type { ColorPickTheme } from './theme';
import type { ColorPickWindowConfig } from './windowRecords';

// The device service describes a picker by its own records; these rules turn them into the
// configuration of one window. The main process and the page apply them alike.

/** Records as they were sent: fields may be null, and a tab may lack its height. */
type ConfigItem = z.input<typeof colorPickConfigItemSchema>;
type ModeConfig = NonNullable<ConfigItem['tempModeConfig']>;
type Tabs = NonNullable<ModeConfig['tabs']>;
type ShowData = Partial<z.input<typeof colorPickShowDataSchema>>;

/** What a show says about a window; its application is never among it. */
type MappedWindowConfig = Omit<ColorPickWindowConfig, 'application'>;

/** The size of a window before its first show; every show names a panel size. */
export const DEFAULT_COLOR_PICK_CONFIG: Readonly<ColorPickWindowConfig> = {
  color: '#ff0000',
  mode: 'hsv',
  width: 212,
  height: 312,
  isResident: false,
  application: 'CSP',
  openDirection: 5,
};

export function normalizeColorPickConfig(
  config?: Partial<ColorPickWindowConfig>,
): ColorPickWindowConfig {
  return {
    ...DEFAULT_COLOR_PICK_CONFIG,
    ...config,
    width: normalizeSide(config?.width, DEFAULT_COLOR_PICK_CONFIG.width),
    height: normalizeSide(config?.height, DEFAULT_COLOR_PICK_CONFIG.height),
  };
}

function normalizeSide(side: unknown, fallback: number): number {
  return Number.isFinite(side) ? Math.max(1, Math.round(side as number)) : fallback;
}

export function resolveColorPickWindowMode(request: {
  windowMode?: unknown;
  autoShow?: boolean | null;
}): ColorPickWindowMode | undefined {
  const { windowMode, autoShow } = request;
  if (windowMode === 'temporary' || windowMode === 'resident') return windowMode;
  if (autoShow === true) return 'resident';
  return autoShow === false ? 'temporary' : undefined;
}

/** The first wheel or hidden colour panel among the tabs decides. */
export function colorPickModeFromTabs(tabs: Tabs | null | undefined): ColorPickMode {
  for (const tab of tabs ?? []) {
    for (const type of tab.components) {
      const mode = javaComponentTypeToColorPickMode(type);
      if (mode) return mode;
    }
  }
  return 'hsv';
}

/** Null when the device service has no tabs of its own, so that the page keeps its defaults. */
export function resolveColorPickTabConfig(
  config: ConfigItem | null | undefined,
  windowMode: ColorPickWindowMode | undefined,
): ColorPickTabConfig[] | null {
  if (!config || !windowMode) return null;
  const modeConfig = windowMode === 'resident' ? config.residentModeConfig : config.tempModeConfig;
  const tabs = modeConfig?.tabs?.map(tab => ({ ...tab, height: tab.height ?? -1 }));
  if (!tabs) return null;
  const isUntouched =
    tabs.length === 4 && tabs.every(tab => tab.height === -1 && tab.components.length === 0);
  return isUntouched ? null : tabs;
}

function mapColorPickTheme(theme: number | null | undefined): ColorPickTheme | undefined {
  if (theme === 1) return 'light';
  return theme === 0 ? 'dark' : undefined;
}

function resolveTemporaryIsResident(override: unknown, configured: unknown): boolean {
  if (typeof override === 'boolean') return override;
  return configured === true;
}

interface MappingOptions {
  windowMode?: ColorPickWindowMode | null;
  isResident?: boolean;
  autoShow?: boolean | null;
  showWheelGuide?: boolean | null;
  showLabGuide?: boolean | null;
}

/** Fields that the result does not have leave the window's present values alone. */
export function mapConfigItemToWindowConfig(
  config: ConfigItem,
  options: MappingOptions,
): MappedWindowConfig {
  const windowMode = resolveColorPickWindowMode(options) ?? 'temporary';
  const isResidentWindow = windowMode === 'resident';
  const modeConfig = (isResidentWindow ? config.residentModeConfig : config.tempModeConfig) ?? {};
  const mode = colorPickModeFromTabs(modeConfig.tabs);
  const theme = mapColorPickTheme(modeConfig.theme);
  return {
    color: DEFAULT_COLOR_PICK_CONFIG.color,
    mode,
    ...(isResidentWindow && { residentMode: mode }),
    ...panelSizeToDimensions(modeConfig.panelSize),
    isResident: isResidentWindow
      ? (options.isResident ?? true)
      : resolveTemporaryIsResident(options.isResident, modeConfig.isResident),
    windowMode,
    autoShow: options.autoShow,
    showWheelGuide: options.showWheelGuide,
    showLabGuide: options.showLabGuide,
    preference: config.preference,
    openDirection: modeConfig.openDirection ?? undefined,
    ...(modeConfig.locations && { locations: modeConfig.locations }),
    ...(theme && { theme }),
  };
}

export function mapShowDataToWindowConfig(
  data: ShowData | null | undefined,
  override: { windowMode?: ColorPickWindowMode; isResident?: boolean } = {},
): MappedWindowConfig {
  const { config, autoShow, showWheelGuide, showLabGuide } = data ?? {};
  const windowMode = resolveColorPickWindowMode({
    windowMode: override.windowMode ?? data?.windowMode,
    autoShow,
  });
  const { isResident } = override;
  const options = { windowMode, isResident, autoShow, showWheelGuide, showLabGuide };
  if (config) return mapConfigItemToWindowConfig(config, options);
  return {
    ...options,
    color: DEFAULT_COLOR_PICK_CONFIG.color,
    mode: 'hsv',
    ...panelSizeToDimensions(0),
    isResident: isResident ?? windowMode === 'resident',
    openDirection: undefined,
  };
}
