/*
 * Draws the undo and redo buttons and runs the matching step of the preset history on a click. The
 * history's signals decide which button is enabled, and the record that a step returns supplies
 * the text of the toast.
 */
import type { ReactNode } from 'react';
import { toast } from 'sonner';
import { t, translateName } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import type { HistoryRecord } from '../../presets/historyTimeline';
import { presetHistory } from '../../presets/presetHistory';
import { Tooltip, TooltipContent, TooltipTrigger } from '../../ui/Tooltip';

/** Takes changes of the preset back, and says which. */
export function PresetUndoRedo() {
  return (
    <div className="flex gap-1">
      <HistoryButton
        icon="undo-line"
        label={t('PresetUndoRedo.undo')}
        disabled={!presetHistory.canUndo.value}
        onClick={() => {
          // The step is taken here, before the text is looked at; a record without text therefore
          // still changes the preset, just without a toast.
          const actionText = getActionText(presetHistory.undo());
          if (!actionText) return;
          toast(t('PresetUndoRedo.undoToast', { actionText }), {
            icon: <MvDynamicIcon name="undo-line" size={16} />,
          });
        }}
      />
      <HistoryButton
        icon="redo-line"
        label={t('PresetUndoRedo.redo')}
        disabled={!presetHistory.canRedo.value}
        onClick={() => {
          const actionText = getActionText(presetHistory.redo());
          if (!actionText) return;
          toast.info(t('PresetUndoRedo.redoToast', { actionText }), {
            icon: <MvDynamicIcon name="redo-line" size={16} />,
          });
        }}
      />
    </div>
  );
}

/**
 * The default covers a step that returned undefined, and the fallback below a record without an
 * action; both give an empty string.
 */
function getActionText({ action }: Partial<HistoryRecord> = {}): string {
  const { textId, text = '' } = action ?? {};
  // A textId is translated, with the text as second argument or, if that is empty, the id itself.
  // Without a textId the plain text is used as it is.
  return textId ? translateName(textId, text || textId) : text;
}

interface HistoryButtonProps {
  icon: string;
  /**
   * Has to be a string or a number in practice: it also becomes the aria-label through String(),
   * which turns an element into "[object Object]".
   */
  label: ReactNode;
  disabled: boolean;
  onClick: () => void;
}

/**
 * The label serves twice, as tooltip and as accessible name, since the button shows just an icon.
 */
function HistoryButton({ icon, label, disabled, onClick }: HistoryButtonProps) {
  return (
    <Tooltip disableHoverableContent={true}>
      {/* Around the button, which says nothing while it is disabled. */}
      <TooltipTrigger asChild>
        <span>
          <button
            type="button"
            aria-label={String(label)}
            disabled={disabled}
            data-step
            className="flex size-7 items-center justify-center rounded-md border border-black/10 text-[#4c4c4e] outline-none hover:border-black/45 hover:bg-white focus-visible:ring-2 focus-visible:ring-ring disabled:pointer-events-none disabled:text-[#c7c7cc]"
            onClick={onClick}
          >
            <MvDynamicIcon name={icon} size={16} />
          </button>
        </span>
      </TooltipTrigger>
      <TooltipContent side="top">{label}</TooltipContent>
    </Tooltip>
  );
}
