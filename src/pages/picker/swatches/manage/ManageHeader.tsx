/*
 * Renders the controls above the cards: a menu that adds cards from files, from a picture or
 * blank, and the export of all cards. Both menus share the library's openMenu with those of the
 * single cards, so opening one takes the place of another. The work itself is done elsewhere and
 * is merely started here.
 */
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { swatchImageImportOpen } from '../../state/cards/libraryView';
import { swatchCards } from '../../state/cards/swatchCardStore';
import { MvCppAddLine } from '../../state/looks/icons';
import {
  SWATCH_CARD_ICON_SIZES,
  SWATCH_CARD_SIZE_VISUALS,
} from '../../state/looks/swatchCardSizes';
import type { CardLibrary } from '../createCardLibrary';
import { exportAllCards } from '../export/exportCards';
import { SwatchCardBatchExportControl } from '../export/SwatchCardBatchExportControl';
import { LibraryMenu } from '../LibraryMenu';
import { libraryButtonClass } from '../libraryButtonClass';
import type { LibraryLook } from '../libraryDialogs';
import { importPaletteFiles } from './importPaletteFiles';

/** The buttons above the cards: one adds to them, one exports them all. */
export function ManageHeader({ library, look }: { library: CardLibrary; look: LibraryLook }) {
  const { size, theme } = look;
  const { manageTitleHeight: height, fontSize } = SWATCH_CARD_SIZE_VISUALS[size];
  // Taken off the library object, so setMenu has to work without its this. The other two are still
  // signals and are read where they are needed.
  const { openMenu, isExporting, setMenu } = library;
  // The same name has to be given to setMenu below. Cards use their numeric ids there, so the two
  // can't be confused.
  const isAddOpen = openMenu.value === 'add';

  // With no cards there is nothing to export, hence the export control is disabled.
  return (
    <div className="flex shrink-0 gap-1 px-2" style={{ height }}>
      <div className="min-w-0 flex-1">
        <LibraryMenu
          open={isAddOpen}
          onOpenChange={isOpen => setMenu('add', isOpen)}
          look={look}
          align="start"
          mark="data-color-picker-swatch-manage-add-menu"
          itemMark="data-color-picker-swatch-manage-add-menu-item"
          items={[
            {
              key: 'file',
              label: t('ColorPick.swatchCardFromFile'),
              // Not awaited, as the menu has no use for the result. The look goes along for the
              // dialogs that tell the user how it went.
              action: () => void importPaletteFiles(library, look),
            },
            {
              key: 'image',
              label: t('ColorPick.swatchCardFromPicture'),
              // Sets a shared signal and adds no card by itself.
              action: () => {
                swatchImageImportOpen.value = true;
              },
            },
            { key: 'blank', label: t('ColorPick.swatchCardBlank'), action: library.addBlankCard },
          ]}
        >
          <button
            type="button"
            data-color-picker-swatch-manage-add-new
            data-no-component-drag
            aria-haspopup="menu"
            aria-expanded={isAddOpen}
            className={cn(libraryButtonClass(theme), 'w-full gap-1 px-2')}
            style={{ height, fontSize }}
            onClick={() => setMenu('add', !isAddOpen)}
          >
            <MvCppAddLine size={SWATCH_CARD_ICON_SIZES[size]} />
            <span className="truncate">{t('ColorPick.swatchCardAdd')}</span>
          </button>
        </LibraryMenu>
      </div>
      <SwatchCardBatchExportControl
        look={look}
        disabled={swatchCards.value.length === 0}
        busy={isExporting.value}
        open={openMenu.value === 'export'}
        onOpenChange={isOpen => setMenu('export', isOpen)}
        onExport={format => void exportAllCards(library, format, look)}
      />
    </div>
  );
}
