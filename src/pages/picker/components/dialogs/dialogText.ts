import { DIALOG_CONTENT_LINE_HEIGHT } from './dialogSize';

/** The look of a dialog's messages, by which they are also measured. */
export const DIALOG_TEXT_CLASS =
  'text-[13px] leading-[18px] whitespace-pre-line wrap-anywhere text-start';

/** How many lines the text takes in this width. The browser breaks it as it will in the dialog. */
export function getDialogContentLines(text: unknown, width: number): number {
  if (typeof text !== 'string' || text === '') return 1;
  const sample = document.createElement('div');
  sample.className = `${DIALOG_TEXT_CLASS} invisible fixed`;
  sample.style.width = `${width}px`;
  sample.textContent = text;
  document.body.append(sample);
  const lines = Math.round(sample.offsetHeight / DIALOG_CONTENT_LINE_HEIGHT);
  sample.remove();
  return Math.max(1, lines);
}
