import { useState } from 'react';
import type { PresetModuleCard } from '../../../../common/preset/preset';
import {
  createMappingModulesFromPresetDezuder,
  getPresetDezuderLayout,
  type MappingModule,
  swapPresetDezuderByModuleId,
} from './mappingModules';

/** The cards while they are edited; the preset learns of them when they are saved. */
export function useWorkbenchDraft(initial: readonly PresetModuleCard[]) {
  const [draftPresetDezuder, setDraft] = useState(() => getPresetDezuderLayout(initial));
  // Each change starts from the latest draft, so that several in one turn all count.
  const [operations] = useState(() => ({
    initDraft: (cards: readonly PresetModuleCard[]) => setDraft(getPresetDezuderLayout(cards)),
    swapModules: (idA: string, idB: string) =>
      setDraft(draft => swapPresetDezuderByModuleId(draft, idA, idB)),
    /** The updater answers the card's new keys, or nothing to leave it. */
    updateModuleItems: (id: string, update: (module: MappingModule) => number[] | undefined) =>
      setDraft(draft => {
        const module = createMappingModulesFromPresetDezuder(draft).find(card => card.id === id);
        const items = module && update(module);
        return items
          ? draft.map(card => (String(card.type) === id ? { ...card, items } : card))
          : draft;
      }),
  }));
  return { draftPresetDezuder, ...operations };
}
