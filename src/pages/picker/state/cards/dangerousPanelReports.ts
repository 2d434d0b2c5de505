import { signal } from '@preact/signals-react';
import type { ColorPickDangerousPanelReport } from '../../../../common/protocol/colorPickConfig';

type Reports = readonly ColorPickDangerousPanelReport[];

/** Which swatch cards the panels of each of the controller's presets show. */
export const dangerousPanelReports = signal<Reports>([]);

/** A configuration without reports leaves them as they are. */
export function updateDangerousPanelReports(reports: Reports | null | undefined): void {
  if (reports) dangerousPanelReports.value = reports;
}

/** The presets that would be left without any card. */
export function findLastSwatchCardReports(cardId: number): Reports {
  return dangerousPanelReports
    .peek()
    .filter(({ swatchCardIds }) => swatchCardIds.length === 1 && swatchCardIds[0] === cardId);
}

export function removeSwatchCardIdFromDangerousReports(cardId: number): void {
  const reports = dangerousPanelReports.peek();
  if (!reports.some(({ swatchCardIds }) => swatchCardIds.includes(cardId))) return;
  dangerousPanelReports.value = reports.map(report => ({
    ...report,
    swatchCardIds: report.swatchCardIds.filter(id => id !== cardId),
  }));
}
