import { Tooltip } from 'radix-ui';
import {
  type FocusEvent,
  type ReactElement,
  type ReactNode,
  use,
  useEffect,
  useRef,
  useState,
} from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import {
  COLOR_PICKER_TOOLTIP_BUBBLE,
  COLOR_PICKER_TOOLTIP_BUBBLE_GEOMETRY,
  getColorPickerTooltipBubbleBackground,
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

export function PickerTooltip({ disabled = false, ...props }: PickerTooltipProps) {
  return disabled ? props.children : <EnabledTooltip {...props} />;
}

function EnabledTooltip({ label, theme = DEFAULT_THEME, children }: PickerTooltipProps) {
  const isSuspended = use(PickerTooltipSuspendedContext);
  const [isWanted, setIsWanted] = useState(false);
  const [trigger, setTrigger] = useState<HTMLElement | null>(null);
  const [content, setContent] = useState<HTMLElement | null>(null);
  const isOpen = isWanted && !isSuspended;
  const layout = useBubbleLayout(trigger, isOpen ? content : null);
  const delayedFocus = useDelayedFocus(() => setIsWanted(true));

  // What was open before does not come back when tooltips are allowed again.
  useEffect(() => {
    if (isSuspended) setIsWanted(false);
  }, [isSuspended]);

  const side = layout?.side ?? 'top';
  const paddingAtTail = bodyPaddingY + tailHeight;
  return (
    <Tooltip.Root open={isOpen} onOpenChange={open => setIsWanted(open && !isSuspended)}>
      <Tooltip.Trigger asChild={true} ref={setTrigger} {...delayedFocus}>
        {children}
      </Tooltip.Trigger>
      <Tooltip.Portal container={trigger?.ownerDocument.body}>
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
            background: getColorPickerTooltipBubbleBackground(theme),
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
    </Tooltip.Root>
  );
}

/** Radix opens a tooltip at once when its trigger gets the focus; here it waits as it does for the mouse. */
function useDelayedFocus(open: () => void) {
  const timer = useRef(0);
  useEffect(() => () => clearTimeout(timer.current), []);
  return {
    onFocus(event: FocusEvent<HTMLElement>) {
      event.preventDefault();
      clearTimeout(timer.current);
      if (event.currentTarget.matches(':focus-visible')) {
        timer.current = window.setTimeout(open, PICKER_TOOLTIP_DELAY_MS);
      }
    },
    onBlur: () => clearTimeout(timer.current),
    onPointerDown: () => clearTimeout(timer.current),
  };
}
