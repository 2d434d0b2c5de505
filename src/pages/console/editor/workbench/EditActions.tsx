/*
 * Chooses what stands at the lower right of the workbench and how far from the edge. Edit mode
 * comes first and shows Save and Cancel; outside it, the mini layout shows undo and redo, and the
 * other layouts the button that starts editing. The buttons report clicks to the parent, which
 * owns the mode and the draft, while undo and redo work on the preset history themselves.
 */
import { motion } from 'motion/react';
import { Button } from '../../../kit/Button';
import { t } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { Tooltip, TooltipContent, TooltipTrigger } from '../../ui/Tooltip';
import type { BoardLayoutMode } from './boardLayout';
import { PresetUndoRedo } from './PresetUndoRedo';

interface EditActionsProps {
  layoutMode: BoardLayoutMode;
  editModeEnabled: boolean;
  detailPanelWidth: number;
  detailPanelOpen: boolean;
  onEnterEditMode: () => void;
  onSaveEdit: () => void;
  onCancelEdit: () => void;
}

/** The buttons at the workbench's right edge. */
export function EditActions({
  layoutMode,
  editModeEnabled,
  detailPanelWidth,
  detailPanelOpen,
  onEnterEditMode,
  onSaveEdit,
  onCancelEdit,
}: EditActionsProps) {
  // With initial={false} the group stands in its place at the first render; later changes of the
  // offset slide for 0.2 seconds.
  return (
    <motion.div
      // In the lowest windows it would lie over the last row of a card.
      className="absolute bottom-6 z-20 [@media(max-height:719px)]:bottom-2"
      initial={false}
      animate={{
        right: getRightOffset(layoutMode, editModeEnabled, detailPanelOpen ? detailPanelWidth : 0),
      }}
      transition={{ duration: 0.2, ease: 'easeOut' }}
    >
      {editModeEnabled ? (
        <div className="flex gap-2">
          <Button type="button" size="lg" onClick={onSaveEdit}>
            {t('MappingModulesWorkbench.save')}
          </Button>
          <Button type="button" size="lg" variant="outline" onClick={onCancelEdit}>
            {t('MappingModulesWorkbench.cancel')}
          </Button>
        </div>
      ) : layoutMode === 'mini' ? (
        <PresetUndoRedo />
      ) : (
        <DefaultEditAction onEnterEditMode={onEnterEditMode} />
      )}
    </motion.div>
  );
}

/**
 * An open panel outweighs mode and layout: a width of 452 gives 452 + 24 = 476. A closed one must
 * come in as 0, or the buttons would stay shifted.
 */
function getRightOffset(layoutMode: BoardLayoutMode, isEditing: boolean, panelWidth: number) {
  if (panelWidth > 0) return panelWidth + 24;
  if (layoutMode === 'mini') return 16;
  // Beside the icons of the resource panels, which edit mode hides.
  return isEditing ? 24 : 76;
}

function DefaultEditAction({ onEnterEditMode }: Pick<EditActionsProps, 'onEnterEditMode'>) {
  // The button shows just an icon, so this text serves as both its accessible name and its
  // tooltip.
  const label = t('DefaultEditAction.cardEdit');
  return (
    <Tooltip disableHoverableContent={true}>
      <TooltipTrigger asChild>
        <Button
          type="button"
          variant="outline"
          size="icon-lg"
          aria-label={label}
          data-harmless
          onClick={onEnterEditMode}
        >
          <MvDynamicIcon name="card-edit-line" size={20} />
        </Button>
      </TooltipTrigger>
      <TooltipContent side="left">{label}</TooltipContent>
    </Tooltip>
  );
}
