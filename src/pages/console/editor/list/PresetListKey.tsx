/*
 * Draws one row of the key list, marks its selected side and takes clicks and drops for it. The
 * refs of the row and its two sides are shared: the key config receives the side refs, the drop
 * target uses them to tell the sides apart, and the click handler looks into the reverse one.
 * Selection lives in global signals, so the row keeps no state of its own.
 */
import { computed } from '@preact/signals-react';
import { type MouseEvent, memo, useMemo, useRef } from 'react';
import { cn } from '../../../kit/cn';
import { usePresetKeyAssignDropTarget } from '../../assign/usePresetKeyAssignDropTarget';
import { KeyActionArea } from '../../keys/keyModel';
import { selectedPresetKeyActionArea, selectedPresetKeyId } from '../../presets/selectedKey';
import { assignBuiltInFunction, assignShortcut, selectKey } from '../keyRow/keyAssignment';
import { PresetKeyConfig } from '../keyRow/PresetKeyConfig';

/** One key of the list: it can be selected, and takes functions and shortcuts. */
export const PresetListKey = memo(function PresetListKey({ keyId }: { keyId: number }) {
  const row = useRef<HTMLDivElement>(null);
  const forwardArea = useRef<HTMLElement>(null);
  const reverseArea = useRef<HTMLElement>(null);
  // Narrows the global selection to this key. When it moves from key 5 to key 7, the result
  // changes for those two rows and stays null for the others, which need no redraw. The memo keeps
  // one computed per key id instead of making one in each render.
  const selectedArea = useMemo(
    () =>
      computed(() =>
        selectedPresetKeyId.value === keyId ? selectedPresetKeyActionArea.value : null,
      ),
    [keyId],
  ).value;
  const { isAssignDragOver, assignDragOverActionArea, assignDropDisabled } =
    usePresetKeyAssignDropTarget({
      keyId,
      elementRef: row,
      forwardElementRef: forwardArea,
      reverseElementRef: reverseArea,
      onAssignBuiltInFunction: assignBuiltInFunction,
      onAssignShortcut: assignShortcut,
    });

  const onClick = ({ target }: MouseEvent) => {
    // Only a click inside the reverse element means Reverse. The padding of the row, or a row
    // whose reverse ref is empty, falls back to Forward.
    const isReverse = reverseArea.current?.contains(target as Node);
    selectKey(keyId, isReverse ? KeyActionArea.Reverse : KeyActionArea.Forward);
  };
  const sideClassName = (area: KeyActionArea) =>
    cn(
      'rounded-md px-1.5',
      selectedArea === area && 'bg-gray-100',
      assignDragOverActionArea === area && 'bg-(--list-fill) ring-(--list-color) ring-1',
    );

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the sides of the row are its buttons
    // biome-ignore lint/a11y/useKeyWithClickEvents: the sides of the row are its buttons
    <div
      ref={row}
      data-preset-list-key={keyId}
      className={cn(
        'list-row',
        assignDropDisabled ? 'opacity-30' : 'hover:bg-(--list-fill)',
        (selectedArea || isAssignDragOver) && 'list-row-marked',
      )}
      onClick={onClick}
    >
      <PresetKeyConfig
        keyId={keyId}
        classNameForward={sideClassName(KeyActionArea.Forward)}
        classNameReverse={sideClassName(KeyActionArea.Reverse)}
        forwardAreaRef={forwardArea}
        reverseAreaRef={reverseArea}
      />
    </div>
  );
});
