import type { PresetModuleCard } from '../../../../common/preset/preset';
import { DezuderType } from '../../keys/keyModel';

/** Where cards stand around the picture of the controller, clockwise. */
export const mappingModuleSlotIds = [
  'top-left',
  'top-center',
  'top-right',
  'middle-right',
  'bottom-right',
  'bottom-center',
  'bottom-left',
  'middle-left',
] as const;
export type SlotId = (typeof mappingModuleSlotIds)[number];

/** Every group of keys has a card; those that a preset does not name come in this order. */
const defaultMappingModuleDezuderTypes: readonly number[] = [
  DezuderType.ScrollOrBall,
  DezuderType.Horizontal,
  DezuderType.TopBar,
  DezuderType.AOrB,
  DezuderType.MorvOrWheel,
  DezuderType.C1OrC2,
  DezuderType.Knob,
  DezuderType.Cross,
];

export interface MappingModuleRow {
  id: string;
  keyId: number;
}

/** One card, made from the preset whenever it is drawn. */
export interface MappingModule {
  id: string;
  dezuderType: number;
  slotId: SlotId;
  rows: MappingModuleRow[];
}

/** The place in the list is the card's slot; a group that stands there twice keeps its first place. */
export function getPresetDezuderLayout(cards: readonly PresetModuleCard[]): PresetModuleCard[] {
  const itemsByType = new Map(cards.map(({ type, items }) => [type, items]));
  const types = [...cards.map(({ type }) => type), ...defaultMappingModuleDezuderTypes];
  return [...new Set(types)]
    .slice(0, mappingModuleSlotIds.length)
    .map(type => ({ type, items: [...(itemsByType.get(type) ?? [])] }));
}

/** In the default order of their groups, which decides which card lies above another. */
export function createMappingModulesFromPresetDezuder(
  cards: readonly PresetModuleCard[],
): MappingModule[] {
  return getPresetDezuderLayout(cards)
    .map(({ type, items }, index) => ({
      id: String(type),
      dezuderType: type,
      slotId: mappingModuleSlotIds[index] as SlotId,
      rows: items.map((keyId, place) => ({ id: `${type}-${keyId}-${place}`, keyId })),
    }))
    .sort((a, b) => getDezuderTypeOrder(a.dezuderType) - getDezuderTypeOrder(b.dezuderType));
}

function getDezuderTypeOrder(type: number): number {
  const order = defaultMappingModuleDezuderTypes.indexOf(type);
  return order < 0 ? Number.MAX_SAFE_INTEGER : order;
}

/** The two cards exchange their places and keep their keys. */
export function swapPresetDezuderByModuleId(
  cards: readonly PresetModuleCard[],
  idA: string,
  idB: string,
): PresetModuleCard[] {
  const layout = getPresetDezuderLayout(cards);
  const [a, b] = [idA, idB].map(id => layout.findIndex(({ type }) => String(type) === id));
  const cardA = layout[a ?? -1];
  const cardB = layout[b ?? -1];
  return layout.map(card => {
    if (!cardA || !cardB) return card;
    if (card === cardA) return cardB;
    return card === cardB ? cardA : card;
  });
}

/** The key ids after a row was dropped at an edge of another; nothing when the rows are not both there. */
export function reorderRows(
  rows: readonly MappingModuleRow[],
  draggedId: string,
  targetId: string,
  edge: 'top' | 'bottom',
): number[] | undefined {
  const dragged = rows.find(({ id }) => id === draggedId);
  const others = rows.filter(({ id }) => id !== draggedId);
  const target = others.findIndex(({ id }) => id === targetId);
  if (!dragged || target < 0) return undefined;
  return others
    .toSpliced(edge === 'bottom' ? target + 1 : target, 0, dragged)
    .map(row => row.keyId);
}
