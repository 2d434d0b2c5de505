import type { ColorValueSliderChannel } from '../../color/sliderDefinitions';
import { quantizeColorValue } from '../../color/sliderQuantization';

// The field beside a slider shows the formatted value; while the user types it holds a draft.

function getColorValueDisplayScale(channel: ColorValueSliderChannel): number {
  return channel.displayPercent ? 100 : 1;
}

function getColorValueDraftPrecision(channel: ColorValueSliderChannel): number {
  return channel.displayPercent ? 0 : channel.precision;
}

/** For the eye, with a real minus sign. A percentage keeps its "%" also without the unit. */
export function formatColorValue(
  value: number,
  channel: ColorValueSliderChannel,
  withUnit = true,
): string {
  const shown = quantizeColorValue(value, channel) * getColorValueDisplayScale(channel);
  const sign = channel.showPositiveSign && shown > 0 ? '+' : '';
  const digits = shown.toFixed(getColorValueDraftPrecision(channel)).replace('-', '−');
  if (channel.displayPercent) return `${sign}${digits}%`;
  return `${sign}${digits}${withUnit ? channel.unit : ''}`;
}

export function formatColorValueDraft(value: number, channel: ColorValueSliderChannel): string {
  const shown = quantizeColorValue(value, channel) * getColorValueDisplayScale(channel);
  return shown.toFixed(getColorValueDraftPrecision(channel));
}

/** Whether the user would see a difference in the field. */
export function hasColorValueDraftChanged(
  previous: number | null | undefined,
  next: number,
  channel: ColorValueSliderChannel,
): boolean {
  if (previous == null) return true;
  return formatColorValueDraft(previous, channel) !== formatColorValueDraft(next, channel);
}

/** Whether the text may stand in the field while typing: also the empty text or a lone "-". */
export function isAcceptedColorValueDraft(text: string, channel: ColorValueSliderChannel): boolean {
  const unsigned = channel.min < 0 ? text.replace(/^-/, '') : text;
  const precision = getColorValueDraftPrecision(channel);
  if (precision === 0) return /^\d*$/.test(unsigned);
  return new RegExp(`^\\d*(\\.\\d{0,${precision}})?$`).test(unsigned);
}

interface NormalizedColorValueDraft {
  draft: string;
  /** Null while the draft is not a number yet. */
  value: number | null;
}

/** Null for a text that the field must not take. A number out of range becomes the nearest bound. */
export function normalizeColorValueDraft(
  text: string,
  channel: ColorValueSliderChannel,
): NormalizedColorValueDraft | null {
  if (!isAcceptedColorValueDraft(text, channel)) return null;
  const draft = text.replace(/^(-?)\./, '$10.');
  if (draft === '' || draft === '-') return { draft, value: null };

  const typed = Number(draft);
  if (!Number.isFinite(typed)) return null;
  const scale = getColorValueDisplayScale(channel);
  const value = quantizeColorValue(typed / scale, channel);
  const inRange = typed >= channel.min * scale && typed <= channel.max * scale;
  return { draft: inRange ? draft : formatColorValueDraft(value, channel), value };
}

export function parseColorValueDraft(
  text: string,
  channel: ColorValueSliderChannel,
): number | null {
  return normalizeColorValueDraft(text, channel)?.value ?? null;
}
