/*
 * Draws an empty box that fades in where a dragged card would go, and hides it from screen
 * readers, as it is just a visual hint.
 */
import { motion } from 'motion/react';
import { COLOR_CHIP_PLACEHOLDER_BACKGROUND } from '../../state/looks/colorChip';
import { getManageRowTransition } from './manageRowTransition';

/** The gap where a dragged card would land. */
export function ManageDropPlaceholder({
  height,
  reduceMotion,
}: {
  /**
   * In pixels; the list passes the dragged card's sourceHeight.
   */
  height: number;
  reduceMotion: boolean;
}) {
  return (
    <motion.div
      aria-hidden
      data-color-picker-swatch-manage-drop-placeholder
      className="mx-2 rounded-lg"
      style={{ height, background: COLOR_CHIP_PLACEHOLDER_BACKGROUND }}
      initial={{ opacity: 0 }}
      animate={{ opacity: 1 }}
      transition={getManageRowTransition(reduceMotion)}
    />
  );
}
