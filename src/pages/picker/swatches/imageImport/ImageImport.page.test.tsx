/*
 * Runs the picture import in a browser: pictures are drawn on a canvas, dropped on the view as
 * files, and followed through decoding and recognition to the saved card. The view is mounted anew
 * before each test, with one card in the store and the import marked as open. Decoding and
 * recognition take their time, so the tests poll for colours and notices instead of reading them
 * once. Replies to picking and pasting come from the test transport, and the last table calls the
 * decoder directly.
 */
import { testTransport } from '../../../../bridge/testTransport';
import { swatchImageImportOpen } from '../../state/cards/libraryView';
import '../../../kit/kit.css';
import { beforeEach, expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { oklchToHex } from '../../../../common/color/oklch';
import { PortalWindowProvider } from '../../../kit/portal/PortalWindowProvider';
import { playPortalWindows } from '../../../kit/portal/testPortalWindows';
import { render } from '../../../testing/render';
import { COLOR_PICK_DIALOG_WINDOW_KEY } from '../../components/dialogs/dialogWindow';
import { PickerTooltipProvider } from '../../components/tooltip/PickerTooltipProvider';
import { setSwatchCards, swatchCards } from '../../state/cards/swatchCardStore';
import { createCardLibrary } from '../createCardLibrary';
import { decodeSwatchImageFile } from './decodeSwatchImageFile';
import { ImageImport } from './ImageImport';

/** A PNG file whose columns have these colours; "" is clear. */
async function drawPicture(width: number, height: number, ...columns: string[]): Promise<File> {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  const columnWidth = width / columns.length;
  for (const [index, color] of columns.entries()) {
    // An empty text would be ignored as a fill style and leave the former colour in place, so it
    // is turned into a transparent fill.
    context.fillStyle = color || 'transparent';
    context.fillRect(index * columnWidth, 0, columnWidth, height);
  }
  // The blob is a PNG by default, and the name has to end in a picture's extension, because the
  // drop handler looks at the name before it decodes anything.
  return new File([await canvas.convertToBlob()], 'flag.png');
}

let library: ReturnType<typeof createCardLibrary>;
let portals: ReturnType<typeof playPortalWindows>;
beforeEach(() => {
  portals = playPortalWindows();
  library = createCardLibrary();
  // The title matters: with "Picture 1" taken, the first test expects the new card to be "Picture
  // 2".
  setSwatchCards([{ id: 0, title: 'Picture 1', colors: [] }]);
  // This state outlives a test, and saving or finding no colours sets it to false, so it is set
  // again here.
  swatchImageImportOpen.value = true;
  render(
    <PortalWindowProvider>
      <PickerTooltipProvider>
        <div className="flex h-[438px] w-[248px] flex-col">
          <ImageImport library={library} look={{ size: 'small', theme: 'dark' }} />
        </div>
      </PickerTooltipProvider>
    </PortalWindowProvider>,
  );
});

/**
 * The cast hides that the result can be null; the tests for a missing replace layer count on that
 * null.
 */
const find = (part: string) =>
  document.querySelector(`[data-color-picker-swatch-image-import-${part}]`) as HTMLElement;
const foundColors = () =>
  [...document.querySelectorAll('[role=checkbox]')].map(({ ariaLabel }) => ariaLabel);
/**
 * Gives the empty text while no dialog is open, so that it can be polled before the notice
 * appears.
 */
const message = () => portals.contentOf(COLOR_PICK_DIALOG_WINDOW_KEY)?.textContent ?? '';

/**
 * Sends a drop as the browser would. The event has to bubble, because React listens at the root of
 * its tree and not on the drop zone itself.
 */
function drop(file: File): void {
  const dataTransfer = new DataTransfer();
  dataTransfer.items.add(file);
  const event = new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
  find('preview-drop-zone').dispatchEvent(event);
}

test('a picture becomes a card of the colours that the user keeps', async () => {
  expect(find('save')).toHaveProperty('disabled', true);
  drop(await drawPicture(96, 64, '#ff0000', '#00ff00', '#0000ff'));
  // The default precision of 69 gives cells of 1 + 100 - 69 = 32 pixels. Each column is 96 / 3 =
  // 32 pixels wide, so no cell mixes two colours.
  await expect.poll(foundColors).toEqual(['#ff0000', '#00ff00', '#0000ff']);
  // Three colours and 27 placeholders fill 30 places together.
  expect(
    document.querySelectorAll('[data-color-picker-swatch-image-import-placeholder]'),
  ).toHaveLength(27);
  // The preview is now the mosaic, with one pixel for each cell: 96 / 32 = 3.
  expect(find('preview').querySelector('img')?.naturalWidth).toBe(3);

  // Unticks the first colour, red, which is why the card below has only green and blue.
  await userEvent.click(document.querySelector('[role=checkbox]') as Element);
  // The new card goes in front, so the folded card moves from place 0 to place 1, and its mark has
  // to move along.
  library.collapsed.value = new Set([0]);
  await userEvent.click(find('save'));
  const [card] = swatchCards.value;
  expect(card?.title).toBe('Picture 2');
  expect(card?.colors.map(oklchToHex)).toEqual(['#00ff00', '#0000ff']);
  expect(library.collapsed.value).toEqual(new Set([1]));
  expect(swatchImageImportOpen.value).toBe(false);
});

test('the picture is looked at more closely once the slider rests', async () => {
  drop(await drawPicture(96, 64, '#ff0000', '#0000ff'));
  // Two columns of 48 pixels don't fit cells of 32: the middle cell covers pixels 32 to 63, half
  // red and half blue, and yields a third, mixed colour.
  await expect.poll(foundColors).toHaveLength(3);
  const thumb = document.querySelector('[role=slider]') as HTMLElement;
  thumb.focus();
  // End takes the slider to 100, where a cell is a single pixel and the mixed colour disappears.
  await userEvent.keyboard('{End}');
  expect(find('block-size-value').textContent).toBe('100');
  await expect.poll(foundColors).toEqual(['#ff0000', '#0000ff']);
  drop(await drawPicture(64, 64, '#00ff00'));
  await expect.poll(foundColors).toEqual(['#00ff00']);
  // A new picture starts again from the default precision, not from the one chosen for the last
  // picture.
  expect(find('block-size-value').textContent).toBe('69');
});

test('the picture can be replaced, and the next one is seen at once', async () => {
  drop(await drawPicture(64, 64, '#ff0000'));
  await expect.poll(foundColors).toEqual(['#ff0000']);
  // The click puts the focus on the preview, which brings up the buttons for replacing it.
  await userEvent.click(find('preview'));
  expect(find('replace')).not.toBeNull();
  drop(await drawPicture(64, 64, '#00ff00'));
  await expect.poll(foundColors).toEqual(['#00ff00']);
  expect(find('replace')).toBeNull();
});

test('a picture without colours ends the import', async () => {
  // A wholly clear picture can be decoded, so it gets as far as the recognition, which then
  // reports that there are no colours.
  drop(await drawPicture(64, 64, ''));
  await expect.poll(message).toContain('No colors were found in the picture');
  expect(swatchImageImportOpen.value).toBe(false);
});

test('what is no picture is refused', async () => {
  // The name alone is enough for the refusal: "gif" is not among the accepted extensions.
  drop(new File(['GIF89a'], 'photo.gif'));
  await expect.poll(message).toContain('The picture could not be read');
  expect(find('preview').querySelector('img')).toBeNull();
});

test.each([
  ['pick', { canceled: true }, ''],
  ['pick', { canceled: false, error: 'read-failed' }, 'The picture could not be read'],
  [
    'pick',
    { canceled: false, file: { fileName: 'photo.png.txt', data: new Uint8Array(9) } },
    'PNG',
  ],
  [
    'pick',
    { canceled: false, file: { fileName: 'photo.JPEG', data: new Uint8Array(9) } },
    'could not be read',
  ],
  ['paste', { canceled: true }, 'The clipboard contains no picture'],
  [
    'paste',
    { canceled: false, file: { fileName: 'clipboard.png', data: new Uint8Array(9) } },
    'copied picture',
  ],
])('"%s" that brings no picture says why (%#)', async (action, reply, expected) => {
  // Both requests get the same reply, but the button that is clicked sends just one of them. The
  // nine zero bytes pass the test of the name and fail in the decoder, whereas "photo.png.txt"
  // already fails by its name.
  testTransport.answer('ColorPickSwatchImageImportOpen', () => reply);
  testTransport.answer('ColorPickSwatchClipboardImageRead', () => reply);
  await userEvent.click(
    document.querySelector(`[data-color-picker-swatch-image-import-action=${action}]`) as Element,
  );
  await expect.poll(message).toContain(expected);
  expect(find('preview').querySelector('img')).toBeNull();
});

test.each([
  [4000, 3000, 1024, 768],
  [500, 20, 500, 20],
  [5000, 2, 1024, 1],
])('a picture of %i × %i is looked at in %i × %i', async (width, height, ...size) => {
  // 4000 × 3000 is scaled by 1024 / 4000 = 0.256 to 1024 × 768, and 500 × 20 is left alone. For
  // 5000 × 2 the height would be about 0.41 and round to 0, so it is held at 1.
  const { pixels } = await decodeSwatchImageFile(await drawPicture(width, height, '#ff0000'));
  expect([pixels.width, pixels.height]).toEqual(size);
  expect([...pixels.data.slice(0, 4)]).toEqual([255, 0, 0, 255]);
});
