import { createPortal } from 'react-dom';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { MvCppReduceLine } from '../../state/looks/icons';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';

/** Sits on the frame's upper right corner, where the workspace would cut it off. */
export function RemoveComponentButton({
  name,
  anchorName,
  isShown,
  onRemove,
}: {
  name: string;
  anchorName: string;
  isShown: boolean;
  onRemove: () => void;
}) {
  return createPortal(
    <button
      type="button"
      data-color-picker-remove-component
      aria-label={t('ColorPick.removeComponent', { name })}
      className={cn(
        'app-no-drag mv-native-pointer fixed flex size-4 items-center justify-center rounded-full',
        'bg-[#6b6f7d] text-white transition-[opacity,background-color] duration-100 ease-out',
        'hover:bg-destructive focus-visible:opacity-100',
        !isShown && 'opacity-0',
      )}
      style={{
        zIndex: COLOR_PICKER_Z_LAYER.hoverControl,
        positionAnchor: anchorName,
        // A frame that is scrolled out of sight takes its button along.
        positionVisibility: 'anchors-visible',
        left: 'anchor(right)',
        top: 'anchor(top)',
        translate: '-50% -50%',
      }}
      // The press would drag the component.
      onPointerDown={event => {
        event.preventDefault();
        event.stopPropagation();
      }}
      onClick={event => {
        event.stopPropagation();
        onRemove();
      }}
    >
      <MvCppReduceLine size={12} />
    </button>,
    document.body,
  );
}
