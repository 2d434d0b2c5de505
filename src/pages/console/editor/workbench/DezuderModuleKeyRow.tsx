/*
 * Draws one key of a card and decides what a click on it means. Outside edit mode a click selects
 * a side of the key; in edit mode it asks for the flash of the matching item in the type list. One
 * element ref serves both sorting within the card and dropping assignments, while the side refs
 * tell forward from reverse. The highlight combines the global selection with the menu that is
 * open in this row.
 */
import './cards.css';
import { useComputed } from '@preact/signals-react';
import { type MouseEvent, useRef, useState } from 'react';
import { cn } from '../../../kit/cn';
import { useDndSortableRow, type VerticalEdge } from '../../assign/useDndSortableRow';
import { usePresetKeyAssignDropTarget } from '../../assign/usePresetKeyAssignDropTarget';
import { KeyActionArea } from '../../keys/keyModel';
import { getPresetKeyShouldShowReverseByKeyId } from '../../presets/keyConfigReads';
import { selectedPresetKeyActionArea, selectedPresetKeyId } from '../../presets/selectedKey';
import { CardKeyConfig } from '../keyRow/CardKeyConfig';
import { selectKey } from '../keyRow/keyAssignment';
import type { MappingModuleRow } from './mappingModules';
import { RowActions } from './RowActions';
import { triggerDezuderTypeItemFlash } from './typeItemFlash';
import { useMappingModulesWorkbench } from './workbenchContext';

/**
 * The target row and the edge together name the gap where the dragged row goes. Rows are named by
 * row id, not by key id, and the move itself is left to the receiver.
 */
export type ReorderRows = (
  moduleId: string,
  draggedRowId: string,
  targetRowId: string,
  edge: VerticalEdge,
) => void;

interface DezuderModuleKeyRowProps {
  moduleId: string;
  row: MappingModuleRow;
  /**
   * Given only for cards in the two middle slots, where the direction of a menu depends on the
   * position of its row.
   */
  rowIndex?: number;
  /** The card is edited: nothing is selected or assigned. */
  editMode: boolean;
  /** The row can be moved among the others of its card, and taken off it. */
  showRowActions: boolean;
  onDelete: () => void;
  onReorder?: ReorderRows;
}

/** One key of a card. */
export function DezuderModuleKeyRow({
  moduleId,
  row: { id: rowId, keyId },
  rowIndex,
  editMode,
  showRowActions,
  onDelete,
  onReorder,
}: DezuderModuleKeyRowProps) {
  const element = useRef<HTMLDivElement>(null);
  const forwardArea = useRef<HTMLElement>(null);
  const reverseArea = useRef<HTMLElement>(null);
  const dragHandle = useRef<HTMLButtonElement>(null);
  // The side that the key config last reported as having its menu open, or null.
  const [menuArea, setMenuArea] = useState<KeyActionArea | null>(null);
  // Stays null while the selection moves between other keys, so such a change does not redraw this
  // row.
  const selectedArea = useComputed(() =>
    selectedPresetKeyId.value === keyId ? selectedPresetKeyActionArea.value : null,
  ).value;
  // Decides how a selection looks: a key with one side fills the whole row, a key with two fills
  // only the selected side.
  const hasTwoSides = useComputed(() => getPresetKeyShouldShowReverseByKeyId(keyId)).value;

  // The hook reports row ids without their card, so the module id is put in front here. If the
  // parent gave no handler, the move is dropped.
  const { isDragging, closestEdge } = useDndSortableRow({
    elementRef: element,
    dragHandleRef: dragHandle,
    enabled: showRowActions,
    groupId: moduleId,
    rowId,
    getMeta: () => ({ keyId }),
    onReorder: (dragged, target, edge) => onReorder?.(moduleId, dragged, target, edge),
  });
  // The workbench context is spread last, so a property of the same name there replaces the one
  // given here.
  const { isAssignDragOver, assignDragOverActionArea, assignDropDisabled } =
    usePresetKeyAssignDropTarget({
      keyId,
      elementRef: element,
      forwardElementRef: forwardArea,
      reverseElementRef: reverseArea,
      dragEnabled: editMode,
      ...useMappingModulesWorkbench(),
    });

  // An open menu goes before the selection: with Forward selected and the menu of Reverse open,
  // only Reverse is highlighted. Once the menu reports null, the highlight returns to Forward.
  const activeArea = menuArea ?? selectedArea;
  const sideClassName = (area: KeyActionArea) =>
    cn(
      activeArea === area && 'bg-hover',
      assignDragOverActionArea === area && 'bg-[#376fff]/10 ring-1 ring-[#376fff]/40 ring-inset',
    );
  const onClick = ({ target }: MouseEvent) => {
    // Clicks outside the reverse element, or in a row without one, count as Forward.
    const isReverse = reverseArea.current?.contains(target as Node);
    // In edit mode the selection stays as it is. The event is not stopped, so it goes on to the
    // card, and a click handler there runs as well.
    if (editMode) triggerDezuderTypeItemFlash(keyId);
    else selectKey(keyId, isReverse ? KeyActionArea.Reverse : KeyActionArea.Forward);
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the sides of the row are its buttons
    // biome-ignore lint/a11y/useKeyWithClickEvents: the sides of the row are its buttons
    <div
      ref={element}
      className={cn(
        'group/row relative transition-[background,opacity] duration-100',
        editMode ? 'rounded-lg' : 'card-row',
        menuArea && 'card-row-open',
        (menuArea || (selectedArea && !hasTwoSides)) && 'bg-(--row-fill)',
        isAssignDragOver && 'bg-[#376fff]/10 ring-1 ring-[#376fff]/40 ring-inset',
        !editMode && assignDropDisabled && 'opacity-40',
        isDragging && 'opacity-40',
      )}
      onClick={onClick}
    >
      <CardKeyConfig
        keyId={keyId}
        canEdit={!editMode}
        cardRowIndex={rowIndex}
        classNameForward={sideClassName(KeyActionArea.Forward)}
        classNameReverse={sideClassName(KeyActionArea.Reverse)}
        forwardAreaRef={forwardArea}
        reverseAreaRef={reverseArea}
        onCompactActiveActionAreaChange={setMenuArea}
      />
      <RowActions disabled={!showRowActions} dragHandleRef={dragHandle} onDelete={onDelete} />
      {closestEdge && (
        <span
          className={cn(
            'pointer-events-none absolute inset-x-2 h-0.5 rounded-full bg-[#376fff]',
            closestEdge === 'top' ? '-top-px' : '-bottom-px',
          )}
        />
      )}
    </div>
  );
}
