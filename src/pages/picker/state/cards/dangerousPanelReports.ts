import { signal } from '@preact/signals-react';
import type { ColorPickDangerousPanelReport } from '../../../../common/protocol/colorPickConfig';
import { findSwatchCardById } from './swatchCard';
import { swatchCards } from './swatchCardStore';

type Reports = readonly ColorPickDangerousPanelReport[];

/** Which swatch cards the panels of each of the controller's presets show. */
export const dangerousPanelReports = signal<Reports>([]);

/** A configuration without reports leaves them as they are. */
export function updateDangerousPanelReports(reports: Reports | null | undefined): void {
  if (reports) dangerousPanelReports.value = reports;
}

/** The presets that would be left without any card. Reports may still name some that are gone. */
export function findLastSwatchCardReports(cardId: number): Reports {
  const cards = swatchCards.peek();
  return dangerousPanelReports.peek().filter(({ swatchCardIds }) => {
    const shownIds = swatchCardIds.filter(id => findSwatchCardById(cards, id));
    return shownIds.length === 1 && shownIds[0] === cardId;
  });
}

export function removeSwatchCardIdFromDangerousReports(cardId: number): void {
  const reports = dangerousPanelReports.peek();
  if (!reports.some(({ swatchCardIds }) => swatchCardIds.includes(cardId))) return;
  dangerousPanelReports.value = reports.map(report => ({
    ...report,
    swatchCardIds: report.swatchCardIds.filter(id => id !== cardId),
  }));
}
