/*
 * Builds the menu of a card from the callbacks it gets and hangs it on a button with dots. Whether
 * it is open is decided outside: the button and the menu both report through onOpenChange and show
 * what open says. The button takes no width until the card is hovered, so the title has that room.
 */
import { cn } from '../../../kit/cn';
import { MvExportLine, MvZoomInLine } from '../../../kit/icons/sharedIcons';
import { t } from '../../../kit/translations';
import { MoreDotsIcon } from '../../components/menus/MoreDotsIcon';
import { MvDeletePanelLine } from '../../state/looks/icons';
import { LibraryMenu } from '../LibraryMenu';
import type { LibraryLook } from '../libraryDialogs';
import { iconButtonClass } from './iconButtonClass';

const MIN_WIDTH = 150;

/** The menu of one card, whose button shows while the pointer is over the card. */
export function ManageCardRowMenu({
  open,
  onOpenChange,
  look,
  guardClick,
  onViewOriginal,
  onExport,
  onDelete,
}: {
  open: boolean;
  /**
   * Gets the state that is wanted, not a request to toggle.
   */
  onOpenChange: (open: boolean) => void;
  look: LibraryLook;
  /** Keeps the release of a drag from counting as a click. */
  guardClick: (action: () => void) => () => void;
  /** For a card that has a picture. */
  onViewOriginal?: () => void;
  onExport: () => void;
  onDelete: () => void;
}) {
  // Without onViewOriginal the spread adds nothing, and the menu has two entries instead of three.
  // The button also stays wide while aria-expanded is true; otherwise it would shrink away as soon
  // as the pointer left the card for the open menu. Keyboard focus widens it too.
  return (
    <LibraryMenu
      {...{ open, onOpenChange, look }}
      minWidth={MIN_WIDTH}
      mark="data-color-picker-swatch-manage-row-menu"
      itemMark="data-color-picker-swatch-manage-row-menu-item"
      items={[
        ...(onViewOriginal
          ? [
              {
                key: 'viewOriginal',
                label: t('ColorPick.swatchCardViewOriginal'),
                icon: MvZoomInLine,
                action: onViewOriginal,
              },
            ]
          : []),
        {
          key: 'delete',
          label: t('ColorPick.id4963'),
          icon: MvDeletePanelLine,
          action: onDelete,
        },
        {
          key: 'export',
          label: t('ColorPick.swatchCardExport'),
          icon: MvExportLine,
          action: onExport,
        },
      ]}
    >
      <button
        type="button"
        aria-label={t('ColorPick.swatchCardMenu')}
        aria-haspopup="menu"
        aria-expanded={open}
        data-color-picker-swatch-manage-row-menu-open={open || undefined}
        className={cn(
          iconButtonClass(look.theme),
          'w-0 opacity-0 transition-all duration-100',
          'group-hover/card:w-6 group-hover/card:opacity-100',
          'focus-visible:w-6 focus-visible:opacity-100 aria-expanded:w-6 aria-expanded:opacity-100',
        )}
        onClick={guardClick(() => onOpenChange(!open))}
      >
        <MoreDotsIcon size={16} />
      </button>
    </LibraryMenu>
  );
}
