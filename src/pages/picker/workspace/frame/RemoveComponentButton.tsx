import { useId } from 'react';
import { createPortal } from 'react-dom';
import { cn } from '../../../kit/cn';
import { hoverListeners } from '../../../kit/hoverListeners';
import { isAimed, keepAim } from '../../../kit/steadyAim';
import { t } from '../../../kit/translations';
import { MvCppReduceLine } from '../../state/looks/icons';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';

/** Sits on the upper right corner of the frame around it, where the workspace would cut it off. */
export function RemoveComponentButton({
  name,
  isShown,
  onHoverChange,
  onRemove,
}: {
  name: string;
  isShown: boolean;
  /** It lies half beside the frame, which counts as hovered with it. */
  onHoverChange: (isHovered: boolean) => void;
  onRemove: () => void;
}) {
  const corner = `--${useId()}`;
  const button = (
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
        positionAnchor: corner,
        // A corner that is scrolled out of sight takes the button along.
        positionVisibility: 'anchors-visible',
        left: 'anchor(right)',
        top: 'anchor(top)',
        translate: '-50% -50%',
      }}
      {...hoverListeners({
        onEnter: () => onHoverChange(true),
        onLeave: () => onHoverChange(false),
      })}
      // The press would drag the component.
      onPointerDown={event => {
        event.preventDefault();
        event.stopPropagation();
      }}
      onClick={event => {
        event.stopPropagation();
        // After the last removal, another button may have come below the pointer. Keys have no place.
        if (event.detail > 0 && !isAimed(event.nativeEvent)) return;
        keepAim();
        onRemove();
      }}
    >
      <MvCppReduceLine size={12} />
    </button>
  );
  return (
    <>
      <span className="absolute top-0 right-0 size-px" style={{ anchorName: corner }} />
      {createPortal(button, document.body)}
    </>
  );
}
