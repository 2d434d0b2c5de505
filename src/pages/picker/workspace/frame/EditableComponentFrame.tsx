import { type ReactNode, type Ref, useId, useState } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { hoverListeners } from '../../../kit/hoverListeners';
import type { usePointerDraggable } from '../../drag/usePointerDraggable';
import { getColorPickerComponentFrameVisual } from '../../state/looks/surfaces';
import { COLOR_PICKER_PUBLIC_INTERACTION } from '../../state/looks/transitions';
import { FrostedGlassSurface } from '../FrostedGlassSurface';
import { NameBubble } from './NameBubble';
import { RemoveComponentButton } from './RemoveComponentButton';

/**
 * Stands around every component of the workspace. While the layout is edited it shows as a tile that
 * can be dragged and removed; else it only marks the component.
 */
export function EditableComponentFrame({
  name,
  componentType,
  instanceId,
  theme,
  editing,
  actionsEnabled,
  interactionsDisabled,
  hoverSuppressed,
  reduceMotion,
  minHeight,
  ref,
  dragListeners,
  onRemove,
  children,
}: {
  name: string;
  componentType: string;
  instanceId: string;
  theme: ColorPickTheme;
  /** Looks like a tile, already on the way into the edit layout. */
  editing: boolean;
  actionsEnabled: boolean;
  /** The component takes no input, on the way from one layout to the other. */
  interactionsDisabled: boolean;
  /** Something is dragged over it. */
  hoverSuppressed: boolean;
  reduceMotion: boolean;
  minHeight?: number;
  ref: Ref<HTMLElement>;
  dragListeners: ReturnType<typeof usePointerDraggable>['listeners'];
  onRemove: () => void;
  children: ReactNode;
}) {
  const [isFrameHovered, setFrameHovered] = useState(false);
  const [isButtonHovered, setButtonHovered] = useState(false);
  if (hoverSuppressed && isFrameHovered) setFrameHovered(false);
  // A button that goes is not left by the pointer.
  if ((hoverSuppressed || !actionsEnabled) && isButtonHovered) setButtonHovered(false);
  const isHovered = isFrameHovered || isButtonHovered;
  const state = editing && isHovered ? 'hover' : 'default';
  const anchorName = `--${useId()}`;
  const { duration, ease } = COLOR_PICKER_PUBLIC_INTERACTION;

  return (
    <article
      ref={ref}
      {...dragListeners}
      data-color-picker-component={componentType}
      data-color-picker-component-instance={instanceId}
      data-color-picker-component-frame-state={editing ? state : 'work'}
      aria-disabled={editing || interactionsDisabled}
      className={cn(
        'app-no-drag relative mx-2 flex',
        editing && 'mv-native-pointer cursor-grab active:cursor-grabbing',
      )}
      style={{ minHeight, anchorName }}
      {...hoverListeners({
        onEnter: () => setFrameHovered(!hoverSuppressed),
        onLeave: () => setFrameHovered(false),
      })}
    >
      <FrostedGlassSurface
        className="transition-all"
        style={{
          ...getColorPickerComponentFrameVisual(state, theme),
          opacity: editing ? 1 : 0,
          transitionDuration: `${reduceMotion ? 0 : duration}s`,
          transitionTimingFunction: `cubic-bezier(${ease})`,
        }}
      />
      {/* As wide as the panel: only the look of a tile is narrower. */}
      <div
        data-color-picker-component-content
        inert={interactionsDisabled}
        className="relative -mx-2 flex grow flex-col items-center justify-center"
      >
        {children}
      </div>
      {actionsEnabled && (
        <RemoveComponentButton
          name={name}
          isShown={isHovered}
          onHoverChange={setButtonHovered}
          onRemove={onRemove}
        />
      )}
      {actionsEnabled && isHovered && (
        <NameBubble name={name} theme={theme} anchorName={anchorName} />
      )}
    </article>
  );
}
