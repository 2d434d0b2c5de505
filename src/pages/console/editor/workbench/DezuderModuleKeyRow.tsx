import { useComputed } from '@preact/signals-react';
import { type MouseEvent, useCallback, useRef, useState } from 'react';
import type { KeyAction } from '../../../../common/preset/keyConfig';
import { cn } from '../../../kit/cn';
import { useDndSortableRow, type VerticalEdge } from '../../assign/useDndSortableRow';
import { usePresetKeyAssignDropTarget } from '../../assign/usePresetKeyAssignDropTarget';
import { KeyActionArea } from '../../keys/keyModel';
import {
  getPresetKeyConfigForwardByKeyId,
  getPresetKeyShouldShowReverseByKeyId,
} from '../../presets/keyConfigReads';
import {
  selectedPresetKeyActionArea,
  selectedPresetKeyId,
  setSelectedPresetKey,
} from '../../presets/selectedKey';
import type { KeySideClick } from '../keyRow/KeySide';
import { openPanelOfAction } from '../keyRow/keyAssignment';
import { PresetKeyConfig } from '../keyRow/PresetKeyConfig';
import type { MappingModuleRow } from './mappingModules';
import { RowActions } from './RowActions';
import { triggerDezuderTypeItemFlash } from './typeItemFlash';
import { useMappingModulesWorkbench } from './workbenchContext';

export type ReorderRows = (
  moduleId: string,
  draggedRowId: string,
  targetRowId: string,
  edge: VerticalEdge,
) => void;

interface DezuderModuleKeyRowProps {
  moduleId: string;
  row: MappingModuleRow;
  rowIndex?: number;
  /** The card is edited: nothing is selected or assigned. */
  editMode: boolean;
  /** The row can be moved among the others of its card, and taken off it. */
  dragEnabled: boolean;
  onDelete: () => void;
  onReorder?: ReorderRows;
}

/** One key of a card. */
export function DezuderModuleKeyRow({
  moduleId,
  row: { id: rowId, keyId },
  rowIndex,
  editMode,
  dragEnabled,
  onDelete,
  onReorder,
}: DezuderModuleKeyRowProps) {
  const element = useRef<HTMLDivElement>(null);
  const forwardArea = useRef<HTMLElement>(null);
  const reverseArea = useRef<HTMLElement>(null);
  const dragHandle = useRef<HTMLButtonElement>(null);
  const [menuArea, setMenuArea] = useState<KeyActionArea | null>(null);
  const selectedArea = useComputed(() =>
    selectedPresetKeyId.value === keyId ? selectedPresetKeyActionArea.value : null,
  ).value;
  const hasTwoSides = useComputed(() => getPresetKeyShouldShowReverseByKeyId(keyId)).value;

  const { isDragging, closestEdge } = useDndSortableRow({
    elementRef: element,
    dragHandleRef: dragHandle,
    enabled: dragEnabled,
    groupId: moduleId,
    rowId,
    getMeta: () => ({ keyId }),
    onReorder: (dragged, target, edge) => onReorder?.(moduleId, dragged, target, edge),
  });
  const { isAssignDragOver, assignDragOverActionArea, assignDropDisabled } =
    usePresetKeyAssignDropTarget({
      keyId,
      elementRef: element,
      forwardElementRef: forwardArea,
      reverseElementRef: reverseArea,
      dragEnabled: editMode,
      ...useMappingModulesWorkbench(),
    });

  const activeArea = menuArea ?? selectedArea;
  const sideClassName = (area: KeyActionArea) =>
    cn(
      activeArea === area && 'bg-[#f2f2f7]',
      assignDragOverActionArea === area && 'bg-[#376fff]/10 ring-1 ring-[#376fff]/40 ring-inset',
    );
  const select = useCallback(
    (area: KeyActionArea, action: KeyAction | undefined) => {
      if (editMode) return;
      setSelectedPresetKey(keyId, area);
      openPanelOfAction(keyId, action);
    },
    [keyId, editMode],
  );
  // The same at each rendering, so that a new layout of the cards leaves the row as it is.
  const onClickForward = useCallback<KeySideClick>(
    (_event, action) => select(KeyActionArea.Forward, action),
    [select],
  );
  const onClickReverse = useCallback<KeySideClick>(
    (_event, action) => select(KeyActionArea.Reverse, action),
    [select],
  );
  const onClick = ({ target }: MouseEvent) => {
    if (editMode) triggerDezuderTypeItemFlash(keyId);
    else if (![forwardArea, reverseArea].some(area => area.current?.contains(target as Node))) {
      select(KeyActionArea.Forward, getPresetKeyConfigForwardByKeyId(keyId));
    }
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the sides of the row are its buttons
    // biome-ignore lint/a11y/useKeyWithClickEvents: the sides of the row are its buttons
    <div
      ref={element}
      className={cn(
        'group/row relative rounded-lg transition-[background,opacity] duration-100',
        !hasTwoSides && activeArea && (menuArea ? 'bg-[#ececf1]' : 'bg-[#f2f2f7]'),
        isAssignDragOver && 'bg-[#376fff]/10 ring-1 ring-[#376fff]/40 ring-inset',
        !editMode && assignDropDisabled && 'opacity-40',
        isDragging && 'opacity-40',
      )}
      onClick={onClick}
    >
      <PresetKeyConfig
        keyId={keyId}
        compact={true}
        showName={false}
        disableEdit={editMode}
        cardRowIndex={rowIndex}
        className="h-9 px-1"
        classNameForward={sideClassName(KeyActionArea.Forward)}
        classNameReverse={sideClassName(KeyActionArea.Reverse)}
        forwardAreaRef={forwardArea}
        reverseAreaRef={reverseArea}
        onClickForward={onClickForward}
        onClickReverse={onClickReverse}
        onCompactActiveActionAreaChange={setMenuArea}
      />
      <RowActions disabled={!dragEnabled} dragHandleRef={dragHandle} onDelete={onDelete} />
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
