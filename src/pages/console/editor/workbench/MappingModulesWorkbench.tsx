/*
 * Joins the board of cards, the list of keys and the edit buttons, and decides which cards they
 * get. Outside edit mode the cards come from the stored preset, less the keys that the controller
 * lacks; in edit mode they come from a draft that takes every swap, removal and reordering. Saving
 * writes the draft to the preset in one step, and leaving without saving abandons it. The id of
 * the expanded card is local state, while edit mode and drag mode are signals shared with other
 * modules.
 */
import { computed } from '@preact/signals-react';
import { AnimatePresence } from 'motion/react';
import { useEffect, useState } from 'react';
import { logger } from '../../../kit/logger';
import { t } from '../../../kit/translations';
import { currentSupportedKeyMap } from '../../keys/devices';
import { currentPresetDezuder, presetIsLoading } from '../../presets/currentPreset';
import { setPresetDezuder } from '../../presets/moduleCards';
import {
  mappingModulesDragModeEnabled,
  mappingModulesEditModeEnabled,
  mappingModulesResourceLayoutMode,
  setMappingModulesDragModeEnabled,
  setMappingModulesEditModeEnabled,
} from '../../resources/resources';
import { assignBuiltInFunction, assignShortcut } from '../keyRow/keyAssignment';
import { DezuderSlotBoard } from './DezuderSlotBoard';
import { DezuderTypeList } from './DezuderTypeList';
import { DragModeToggle } from './DragModeToggle';
import { EditActions } from './EditActions';
import { createMappingModulesFromPresetDezuder, reorderRows } from './mappingModules';
import { triggerDezuderTypeItemFlash } from './typeItemFlash';
import { useWorkbenchDraft } from './useWorkbenchDraft';
import { MappingModulesWorkbenchProvider } from './workbenchContext';
import { closeWorkbenchToast, showWorkbenchToast } from './workbenchToast';

/**
 * The list, the shift of the board and the offset of the buttons all take this one width; if they
 * differed, the list would cover something or leave a gap.
 */
const DETAIL_PANEL_WIDTH = 452;

/** What a drop onto a key does; an open list of keys shows it, too. */
const assignHandlers = {
  onAssignBuiltInFunction(keyId: number, builtInFunctionId: number) {
    assignBuiltInFunction(keyId, builtInFunctionId);
    triggerDezuderTypeItemFlash(keyId);
  },
  // The flash depends on the result: a drop that assignShortcut answers with a falsy value leaves
  // the list still. The first argument is the key id.
  onAssignShortcut(...drop: Parameters<typeof assignShortcut>) {
    if (assignShortcut(...drop)) triggerDezuderTypeItemFlash(drop[0]);
  },
};

/** What the cards offer with the present controller; those that have nothing to offer are left out. */
const usableModules = computed(() =>
  createMappingModulesFromPresetDezuder(currentPresetDezuder.value)
    .map(module => ({
      ...module,
      rows: module.rows.filter(({ keyId }) => currentSupportedKeyMap.value[keyId]),
    }))
    .filter(({ rows }) => rows.length > 0),
);

/** The picture of the controller with cards that tell what its keys do. */
export function MappingModulesWorkbench() {
  const isEditing = mappingModulesEditModeEnabled.value;
  const isSwapping = mappingModulesDragModeEnabled.value;
  const { draftPresetDezuder, initDraft, swapModules, updateModuleItems } = useWorkbenchDraft(
    currentPresetDezuder.value,
  );
  // May name a card while no list is open; whether one opens is settled by expandedModule below.
  const [expandedModuleId, setExpandedModuleId] = useState<string | null>(null);

  // The draft is shown unfiltered, so that keys missing on the present controller can still be
  // arranged and are not lost on saving.
  const modules = isEditing
    ? createMappingModulesFromPresetDezuder(draftPresetDezuder)
    : usableModules.value;
  // Undefined outside edit mode, while cards are dragged, and when no card has the id. Looked up
  // at each rendering, it carries the latest rows of the draft.
  const expandedModule =
    isEditing && !isSwapping ? modules.find(({ id }) => id === expandedModuleId) : undefined;
  // An open list forces the compact layout, whatever the resource panels ask for.
  const layoutMode = expandedModule ? 'compact' : mappingModulesResourceLayoutMode.value;

  // Also runs once on mounting, because subscribe calls its listener at once with the present
  // value. The effect keeps the function of the first rendering, so it must not read state or
  // props here; the setters stay the same.
  const leaveEditMode = () => {
    setExpandedModuleId(null);
    setMappingModulesEditModeEnabled(false);
    closeWorkbenchToast();
  };
  // A draft ends when its preset is read again, or another one: it would undo what the file brings.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is the same at each rendering
  useEffect(() => presetIsLoading.subscribe(leaveEditMode), []);

  return (
    <div
      // Without an open panel, the icons of the panels float over the right edge.
      data-row-bar-margin={layoutMode === 'mini' ? 8 : 56}
      className="relative h-full overflow-hidden has-[[data-preset-key-config-row]:hover]:overflow-visible"
    >
      <DragModeToggle
        checked={isSwapping}
        hidden={!isEditing || expandedModule !== undefined}
        onCheckedChange={enabled => {
          setMappingModulesDragModeEnabled(enabled);
          // Turning the switch off needs nothing more. Turning it on closes the list, whose id
          // would otherwise open it again once dragging ends.
          if (!enabled) return;
          setExpandedModuleId(null);
          showWorkbenchToast(t('MappingModulesWorkbench.toggleDragModeToast'));
        }}
      />
      <MappingModulesWorkbenchProvider value={assignHandlers}>
        <DezuderSlotBoard
          modules={modules}
          editModeEnabled={isEditing}
          dragModeEnabled={isSwapping}
          expandedModuleId={expandedModuleId}
          layoutMode={layoutMode}
          rightOffset={expandedModule ? DETAIL_PANEL_WIDTH : 0}
          onSnap={swapModules}
          onCardClick={setExpandedModuleId}
          onDeleteRow={(moduleId, rowId) =>
            updateModuleItems(moduleId, ({ rows }) =>
              rows.filter(({ id }) => id !== rowId).map(({ keyId }) => keyId),
            )
          }
          onReorderRows={(moduleId, draggedId, targetId, edge) =>
            updateModuleItems(moduleId, ({ rows }) => reorderRows(rows, draggedId, targetId, edge))
          }
        />
      </MappingModulesWorkbenchProvider>
      <AnimatePresence>
        {expandedModule && (
          <DezuderTypeList
            type={expandedModule.dezuderType}
            selectedKeyIds={expandedModule.rows.map(({ keyId }) => keyId)}
            width={DETAIL_PANEL_WIDTH}
            onSelectedKeyIdsChange={keyIds => updateModuleItems(expandedModule.id, () => keyIds)}
            onClose={() => setExpandedModuleId(null)}
          />
        )}
      </AnimatePresence>
      <EditActions
        layoutMode={layoutMode}
        editModeEnabled={isEditing}
        detailPanelWidth={DETAIL_PANEL_WIDTH}
        detailPanelOpen={expandedModule !== undefined}
        onEnterEditMode={() => {
          // The draft was first filled on mounting and may hold abandoned edits, so it is filled
          // anew from the preset before it is shown. peek reads the value without subscribing to
          // it.
          initDraft(currentPresetDezuder.peek());
          setExpandedModuleId(null);
          setMappingModulesEditModeEnabled(true);
          showWorkbenchToast(t('MappingModulesWorkbench.enterEditModeToast'));
          logger.info('[console] the cards are edited');
        }}
        onSaveEdit={() => {
          // Stored before edit mode ends, as the board then draws from the preset again and would
          // otherwise show the old cards. The single call makes all edits one step for undo.
          setPresetDezuder(draftPresetDezuder);
          leaveEditMode();
        }}
        onCancelEdit={leaveEditMode}
      />
    </div>
  );
}
