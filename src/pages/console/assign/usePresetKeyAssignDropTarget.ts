import { batch, computed } from '@preact/signals-react';
import { type RefObject, useMemo, useState } from 'react';
import { isOneSided } from '../../../common/preset/keyConfig';
import { KeyActionArea } from '../keys/keyModel';
import { getPresetKeyConfigByKeyId } from '../presets/keyConfigReads';
import { selectedPresetKeyId, setSelectedPresetKey } from '../presets/selectedKey';
import { draggingAssignSource } from './draggedAssignment';
import {
  assignPresetKeyFromSource,
  getPresetKeyAssignSource,
  getPresetKeyAssignTargetKeyTypeByKeyId,
  type PresetKeyAssignHandlers,
  PresetKeyAssignKind,
  type PresetKeyAssignSource,
  validatePresetKeyAssignDrop,
} from './presetKeyAssignDrop';
import { useDndDropTarget } from './useDndDropTarget';

type ElementRef = RefObject<HTMLElement | null>;

interface AssignDropTargetOptions extends PresetKeyAssignHandlers {
  keyId: number;
  /** The whole row and its two sides; a key with one side has no reverse element. */
  elementRef: ElementRef;
  forwardElementRef: ElementRef;
  reverseElementRef: ElementRef;
  /** The cards are being arranged: their rows are dragged, and take nothing. */
  dragEnabled?: boolean;
  lockToSelectedKey?: boolean;
}

interface Hover {
  isOver: boolean;
  actionArea: KeyActionArea | null;
}

const NO_HOVER: Hover = { isOver: false, actionArea: null };

/** Lets functions and shortcuts be dropped onto a key, and tells how the key shows it. */
export function usePresetKeyAssignDropTarget({
  keyId,
  elementRef,
  forwardElementRef,
  reverseElementRef,
  dragEnabled = false,
  lockToSelectedKey = true,
  ...handlers
}: AssignDropTargetOptions) {
  const [hover, setHover] = useState(NO_HOVER);
  const { targetKeyType, validate, assignDropDisabled } = useMemo(() => {
    const targetKeyType = computed(() => getPresetKeyAssignTargetKeyTypeByKeyId(keyId));
    const validate = (source: PresetKeyAssignSource | null) =>
      validatePresetKeyAssignDrop({
        source,
        dragEnabled,
        lockToSelectedKey,
        selectedKeyId: selectedPresetKeyId.value,
        targetKeyId: keyId,
        targetKeyType: targetKeyType.value,
      });
    const assignDropDisabled = computed(() => {
      const source = draggingAssignSource.value;
      return source !== null && !validate(source).accepted;
    });
    return { targetKeyType, validate, assignDropDisabled };
  }, [keyId, dragEnabled, lockToSelectedKey]);

  /** A turning key has a shortcut for each direction, and a button whose presses take turns for each turn. */
  const needsSide = (source: PresetKeyAssignSource) => {
    if (source.kind !== PresetKeyAssignKind.Shortcut) return false;
    const config = getPresetKeyConfigByKeyId(keyId);
    return config ? !isOneSided(config) : targetKeyType.value === 'rot';
  };
  const getSideAt = (x: number, y: number): KeyActionArea | null => {
    if (isPointInsideElement(forwardElementRef.current, x, y)) return KeyActionArea.Forward;
    return isPointInsideElement(reverseElementRef.current, x, y) ? KeyActionArea.Reverse : null;
  };
  const follow = (data: unknown, { clientX, clientY }: { clientX: number; clientY: number }) => {
    const source = getPresetKeyAssignSource(data);
    let next: Hover = NO_HOVER;
    if (source && validate(source).accepted) {
      if (!needsSide(source)) next = { isOver: true, actionArea: null };
      else if (!reverseElementRef.current)
        next = { isOver: true, actionArea: KeyActionArea.Forward };
      else next = { isOver: false, actionArea: getSideAt(clientX, clientY) };
    }
    setHover(present =>
      present.isOver === next.isOver && present.actionArea === next.actionArea ? present : next,
    );
  };

  useDndDropTarget({
    elementRef,
    enabled: !dragEnabled,
    getDropValidation: ({ source }) => validate(getPresetKeyAssignSource(source.data)),
    onDragEnter: ({ source, location }) => follow(source.data, location.current.input),
    onDrag: ({ source, location }) => follow(source.data, location.current.input),
    onDragLeave: () => setHover(NO_HOVER),
    onDrop({ source: { data }, location }) {
      setHover(NO_HOVER);
      const source = getPresetKeyAssignSource(data);
      if (!source || !validate(source).accepted) return;
      const { clientX, clientY } = location.current.input;
      let side: KeyActionArea | undefined;
      if (needsSide(source)) {
        const sideUnderPointer = getSideAt(clientX, clientY);
        if (!sideUnderPointer && reverseElementRef.current) return;
        side = sideUnderPointer ?? KeyActionArea.Forward;
      }
      // At once, or panels would take the key for what it was before.
      batch(() => {
        setSelectedPresetKey(keyId, side);
        assignPresetKeyFromSource(keyId, source, handlers, side);
      });
    },
  });

  return {
    isAssignDragOver: hover.isOver,
    assignDragOverActionArea: hover.actionArea,
    /** This key would refuse what is being dragged. */
    assignDropDisabled: assignDropDisabled.value,
  };
}

export function isPointInsideElement(element: Element | null, x: number, y: number): boolean {
  if (!element) return false;
  const { left, right, top, bottom } = element.getBoundingClientRect();
  return x >= left && x <= right && y >= top && y <= bottom;
}
