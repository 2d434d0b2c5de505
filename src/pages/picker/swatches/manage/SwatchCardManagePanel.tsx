/*
 * Joins the parts of the card library into one panel. The panel makes the library object and hands
 * it down, so that the list, the image import, the export notice and the card actions work on the
 * same state. Which of the two views stands in the panel is decided by a signal outside it, and
 * the actions for single cards are built here and passed to the list.
 */
import { useEffect, useMemo, useState } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { logger } from '../../../kit/logger';
import { t } from '../../../kit/translations';
import { useWebSocket } from '../../../kit/webSocket/useWebSocket';
import { swatchImageImportOpen } from '../../state/cards/libraryView';
import { swatchCards } from '../../state/cards/swatchCardStore';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { createCardLibrary } from '../createCardLibrary';
import { ExportNotice } from '../export/ExportNotice';
import { exportCard } from '../export/exportCards';
import { ImageImport } from '../imageImport/ImageImport';
import { showLibraryNotice } from '../libraryDialogs';
import { useOriginalImageViewer } from '../originalImage/useOriginalImageViewer';
import { deleteCard } from './deleteCard';
import type { CardActions } from './ManageCardItem';
import { ManageCardList } from './ManageCardList';
import { restoreDefaultTabs } from './restoreDefaultTabs';
import { useCollapsedCards } from './useCollapsedCards';

/** The library of swatch cards, where they come in, go out and get their order. */
export function SwatchCardManagePanel({
  size,
  theme = DEFAULT_THEME,
  reduceMotion,
}: {
  size: ColorPickerSizeLevel;
  theme?: ColorPickTheme;
  reduceMotion: boolean;
}) {
  // The function itself is passed, so React calls it on mount only and the library outlives later
  // renders.
  const [library] = useState(createCardLibrary);
  // State and not a ref: setting it renders again, which gives the notice its anchor. It is null
  // during the first render.
  const [panel, setPanel] = useState<HTMLElement | null>(null);
  const client = useWebSocket();
  const openOriginalImage = useOriginalImageViewer();
  // Keeps its identity while size and theme stay the same; otherwise the actions below would be
  // made anew with each render.
  const look = useMemo(() => ({ size, theme }), [size, theme]);
  const actions = useMemo<CardActions>(
    () => ({
      async onViewOriginal(card) {
        try {
          // Without the await, a rejected promise would pass by the catch, and the user would see
          // no notice.
          await openOriginalImage(card);
        } catch (error) {
          logger.error(`[原图查看] ${card.title}`, error);
          showLibraryNotice(look, t('ColorPick.swatchImageUnreadable'));
        }
      },
      onExport: card => exportCard(library, card, look),
      // The last argument is only a callback: deleteCard runs it after a confirmed removal, and
      // only if the current preset was left without a card.
      onDelete: card => deleteCard(library, card.id, look, () => restoreDefaultTabs(client)),
    }),
    [library, look, client, openOriginalImage],
  );
  useCollapsedCards(library);
  useEffect(
    () => () => {
      // The signal outlives the panel. Left true, it would make the next mount begin with the
      // image import instead of the list.
      swatchImageImportOpen.value = false;
    },
    [],
  );
  // The import view and an empty list take all the height there is; a list with cards is only as
  // high as its content needs.
  const isFilled = swatchImageImportOpen.value || swatchCards.value.length === 0;

  return (
    <div
      ref={setPanel}
      data-color-picker-swatch-manage-panel
      className={cn(
        'relative flex min-h-0 flex-col',
        isFilled && 'flex-1',
        library.exportNotice.value && '[--covered-below:40px]',
      )}
    >
      <ExportNotice library={library} anchor={panel} theme={theme} />
      {swatchImageImportOpen.value ? (
        <ImageImport library={library} look={look} />
      ) : (
        <ManageCardList
          library={library}
          look={look}
          reduceMotion={reduceMotion}
          actions={actions}
        />
      )}
    </div>
  );
}
