/*
 * Shows a label in a bubble beside its trigger, kept inside the picker's panel. Hover reaches
 * `changeOpen` through Radix and keyboard focus through a timer here, so both obey the suspension
 * given by the context. The open state is the trigger element itself, which the bubble needs for
 * its portal, its boundary and its measurements. Once mounted, the bubble is measured, and the
 * result sets its mask and the side on which it leaves room for the tail.
 */
import { Tooltip } from 'radix-ui';
import {
  type FocusEvent,
  type ReactElement,
  type ReactNode,
  type Ref,
  use,
  useEffect,
  useRef,
  useState,
} from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { getFloatingBackground } from '../../state/looks/floatingSurfaces';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import {
  COLOR_PICKER_TOOLTIP_BUBBLE,
  COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY,
  getColorPickerTooltipBubbleMaskStyle,
} from '../../state/looks/tooltipBubble';
import { MarqueeText } from './MarqueeText';
import { PICKER_TOOLTIP_DELAY_MS, PickerTooltipSuspendedContext } from './PickerTooltipProvider';
import { resolvePickerPanelBoundary } from './resolvePickerPanelBoundary';
import { useBubbleLayout } from './useBubbleLayout';

const { bodyPaddingX, bodyPaddingY, tailHeight } = COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY;
const { backdropFilter, color, fontSize, lineHeight, maxWidth } = COLOR_PICKER_TOOLTIP_BUBBLE;

interface PickerTooltipProps {
  label: ReactNode;
  theme?: ColorPickTheme;
  disabled?: boolean;
  /** One element, at which the tooltip points. */
  children: ReactElement;
}

/**
 * Disabling drops the wrapper with its open state and timer. As the tree changes its shape, React
 * mounts the child anew when `disabled` changes, and state inside it is lost.
 */
export function PickerTooltip({ disabled = false, ...props }: PickerTooltipProps) {
  return disabled ? props.children : <EnabledTooltip {...props} />;
}

function EnabledTooltip({ label, theme = DEFAULT_THEME, children }: PickerTooltipProps) {
  const isSuspended = use(PickerTooltipSuspendedContext);
  const trigger = useRef<HTMLElement>(null);
  const [openAt, setOpenAt] = useState<HTMLElement | null>(null);
  // What was open before does not come back when tooltips are allowed again.
  if (openAt && isSuspended) setOpenAt(null);
  // A request during suspension is dropped, not kept for later.
  const changeOpen = (open: boolean) => setOpenAt(open && !isSuspended ? trigger.current : null);
  // The timer calls the `changeOpen` of the render in which the focus came. If tooltips were
  // suspended since then, the check during render closes this one again.
  const delayedFocus = useDelayedFocus(() => changeOpen(true));

  return (
    <Tooltip.Root open={openAt !== null} onOpenChange={changeOpen}>
      <Tooltip.Trigger asChild={true} ref={trigger as Ref<HTMLButtonElement>} {...delayedFocus}>
        {children}
      </Tooltip.Trigger>
      {openAt && <Bubble trigger={openAt} label={label} theme={theme} />}
    </Tooltip.Root>
  );
}

function Bubble({
  trigger,
  label,
  theme,
}: {
  trigger: HTMLElement;
  label: ReactNode;
  theme: ColorPickTheme;
}) {
  // State instead of a ref: the element's arrival must cause a render, so that the layout effect
  // runs again with it.
  const [content, setContent] = useState<HTMLElement | null>(null);
  const layout = useBubbleLayout(trigger, content);
  // Until the first measurement the bubble is styled for the side that Radix is asked for.
  const side = layout?.side ?? 'top';
  // The tail takes its room from the padding that faces the trigger: at the bottom when the bubble
  // is above, at the top when it is below.
  const paddingAtTail = bodyPaddingY + tailHeight;
  return (
    <Tooltip.Portal container={trigger.ownerDocument.body}>
      <Tooltip.Content
        ref={setContent}
        side="top"
        collisionBoundary={resolvePickerPanelBoundary(trigger)}
        collisionPadding={0}
        aria-label={typeof label === 'string' ? label : undefined}
        className="pointer-events-none flex items-center justify-center select-none"
        style={{
          ...getColorPickerTooltipBubbleMaskStyle({ width: 0, ...layout }),
          maxWidth,
          padding: `${side === 'bottom' ? paddingAtTail : bodyPaddingY}px ${bodyPaddingX}px ${side === 'top' ? paddingAtTail : bodyPaddingY}px`,
          background: getFloatingBackground('tooltip', theme),
          backdropFilter,
          color,
          fontSize,
          lineHeight,
          zIndex: COLOR_PICKER_Z_LAYER.tip,
        }}
      >
        <MarqueeText>{label}</MarqueeText>
      </Tooltip.Content>
    </Tooltip.Portal>
  );
}

/** Radix opens a tooltip at once when its trigger gets the focus; here it waits as it does for the mouse. */
function useDelayedFocus(open: () => void) {
  const timer = useRef(0);
  // Without this, a trigger removed while the delay runs would still call `open`.
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    onFocus(event: FocusEvent<HTMLElement>) {
      // Radix skips its own focus handler when the event is already prevented; otherwise the
      // tooltip would open without the delay.
      event.preventDefault();
      clearTimeout(timer.current);
      // Focus that the browser does not mark as visible, as after a mouse click on a button,
      // starts no timer.
      if (event.currentTarget.matches(':focus-visible')) {
        timer.current = window.setTimeout(open, PICKER_TOOLTIP_DELAY_MS);
      }
    },
    onBlur: () => clearTimeout(timer.current),
    // A press during the delay counts as use of the element, so no tooltip follows.
    onPointerDown: () => clearTimeout(timer.current),
  };
}
