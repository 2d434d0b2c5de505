/*
 * Draws the delete button and the drag handle over the right end of a row. Deleting is reported
 * through a callback, while dragging is left to whoever holds the ref to the handle. The buttons
 * are hidden by opacity alone, so the delete button can still be reached with the keyboard, and
 * focus brings both into view.
 */
import type { Ref } from 'react';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';

interface RowActionsProps {
  disabled: boolean;
  dragHandleRef: Ref<HTMLButtonElement>;
  onDelete: () => void;
}

const button =
  'flex size-6 items-center justify-center rounded-md text-[#737780] outline-none hover:bg-hover focus-visible:ring-2 focus-visible:ring-ring';

/** Takes a key off its card, or moves it among the others; seen while the row is hovered. */
export function RowActions({ disabled, dragHandleRef, onDelete }: RowActionsProps) {
  // While disabled there is no handle in the page, so the ref has no element to drag by.
  if (disabled) return null;
  return (
    <div className="absolute inset-y-0 right-1 flex items-center rounded-lg bg-linear-to-r from-transparent to-20% to-white pl-4 opacity-0 focus-within:opacity-100 group-hover/row:opacity-100">
      <button
        type="button"
        data-snap-drag-ignore=""
        aria-label={t('MappingModulesWorkbench.deleteRow')}
        className={button}
        onClick={event => {
          // Otherwise the click would bubble on to the row and card around the button.
          event.stopPropagation();
          onDelete();
        }}
      >
        <MvDynamicIcon name="cross-line" size={14} />
      </button>
      <button
        ref={dragHandleRef}
        type="button"
        // It is for dragging alone.
        tabIndex={-1}
        data-snap-drag-ignore=""
        aria-label={t('MappingModulesWorkbench.moveRow')}
        className={`${button} cursor-grab active:cursor-grabbing`}
        onClick={event => event.stopPropagation()}
      >
        <MvDynamicIcon name="drag-handle-line" size={16} />
      </button>
    </div>
  );
}
