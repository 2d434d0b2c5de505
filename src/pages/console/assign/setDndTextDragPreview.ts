import { setCustomNativeDragPreview } from '@atlaskit/pragmatic-drag-and-drop/element/set-custom-native-drag-preview';
import { areWindowsCut } from '../../kit/platform';

type DragPreview = Parameters<typeof setCustomNativeDragPreview>[0]['nativeSetDragImage'];

/** A small label under the pointer in place of a picture of what is dragged. */
export function setDndTextDragPreview(nativeSetDragImage: DragPreview, text: string): void {
  if (!nativeSetDragImage) return;
  setCustomNativeDragPreview({
    nativeSetDragImage,
    getOffset: () => ({ x: 0, y: 0 }),
    render({ container }) {
      // Where windows can't be transparent, the system would fill the corners with a grey of its own.
      if (areWindowsCut) container.style.background = 'white';
      const label = document.createElement('div');
      label.textContent = text;
      label.className =
        'max-w-60 min-w-[68px] truncate rounded-lg border border-border bg-white px-3 py-1.5 text-center text-[#4c4c4e] text-[13px] leading-5';
      container.append(label);
    },
  });
}
