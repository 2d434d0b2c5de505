import type { TranslationKey } from '../../../../common/translations';

/** What a turning key feels like: how it vibrates, and how fast it acts. */
export type FeedbackType = 'wave' | 'rotate';

export type Level = 0 | 1 | 2;

interface FeedbackLevel {
  level: Level;
  textKey: TranslationKey;
  icon: string;
}

/** In the order of the menus. */
export const feedbackMenuConfig: Readonly<Record<FeedbackType, readonly FeedbackLevel[]>> = {
  wave: [
    { level: 0, textKey: 'PresetKeyConfig.close', icon: 'wave-none-line' },
    { level: 1, textKey: 'PresetKeyConfig.weak', icon: 'wave-weak-line' },
    { level: 2, textKey: 'PresetKeyConfig.strong', icon: 'wave-strong-line' },
  ],
  rotate: [
    { level: 2, textKey: 'PresetKeyConfig.fast', icon: 'rotate-fast-line' },
    { level: 1, textKey: 'PresetKeyConfig.centre', icon: 'rotate-medium-line' },
    { level: 0, textKey: 'PresetKeyConfig.slow', icon: 'rotate-slow-line' },
  ],
};

/** An unknown level looks like the first of the menu. */
export function getFeedbackIcon(type: FeedbackType, value: number): string {
  const levels = feedbackMenuConfig[type];
  return (levels.find(({ level }) => level === value) ?? levels[0])?.icon ?? '';
}
