import {
  type KeyboardEvent,
  memo,
  type PointerEvent,
  use,
  useCallback,
  useRef,
  useState,
} from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import type { PointerInput } from '../../drag/dragSession';
import { useColorChipDrag } from '../../drag/useColorChipDrag';
import { ColorDotVisual } from '../chips/ColorDotVisual';
import { PickerTooltip } from '../tooltip/PickerTooltip';
import { PickerTooltipSuspendedContext } from '../tooltip/PickerTooltipProvider';
import { DotFlash } from './DotFlash';
import { getSwatchCardDotTooltipLabel } from './dotTooltipLabel';
import { getSwatchCardDotPresentation, SWATCH_CARD_CHIP_GHOST_SCALE } from './swatchCardPress';
import { useDotPress } from './useDotPress';

interface SwatchCardDotProps {
  dotSize: number;
  /** Side of the square that takes the pointer. */
  hotZone: number;
  /** None for a place without a colour. */
  hex?: string;
  name?: string;
  selected?: boolean;
  /** Without it the dot only shows its colour. */
  interactive?: boolean;
  theme: ColorPickTheme;
  /** Of the card in the list, and of the colour in the card. */
  cardIndex?: number;
  colorIndex?: number;
  /** The dot flashes at each new one. */
  flashNonce?: number;
  replaceHighlighted?: boolean;
  suppressTooltip?: boolean;
  onSelect?: (colorIndex: number) => void;
  /** The menu stands beside the dot's element. */
  onOpenMenu?: (colorIndex: number, dot: HTMLElement) => void;
  /** For whoever lets a dot that is not interactive drag something else. */
  onLongPressDrag?: (press: PointerEvent<HTMLElement>, from: PointerInput) => void;
}

/** A colour on a swatch card: a tap selects it, a held press opens its menu, and it can be dragged. */
export const SwatchCardDot = memo(function SwatchCardDot({
  dotSize,
  hotZone,
  hex,
  name,
  selected = false,
  interactive = true,
  theme,
  cardIndex = -1,
  colorIndex = -1,
  flashNonce,
  replaceHighlighted = false,
  suppressTooltip = false,
  onSelect,
  onOpenMenu,
  onLongPressDrag,
}: SwatchCardDotProps) {
  const [isHovered, setHovered] = useState(false);
  const isSuspended = use(PickerTooltipSuspendedContext);
  const element = useRef<HTMLElement>(null);
  const isLive = interactive && hex !== undefined;
  const takesPresses = hex !== undefined && (interactive || onLongPressDrag !== undefined);

  const { setNodeRef, listeners, isDragging } = useColorChipDrag({
    chip: { sourceKind: 'swatch-card', hex: hex ?? '', cardIndex, colorIndex },
    chipSize: dotSize,
    scale: SWATCH_CARD_CHIP_GHOST_SCALE,
    disabled: !isLive,
  });
  const setElement = useCallback(
    (node: HTMLElement | null) => {
      element.current = node;
      setNodeRef(node);
    },
    [setNodeRef],
  );
  const select = () => isLive && onSelect?.(colorIndex);
  const openMenu = () => isLive && element.current && onOpenMenu?.(colorIndex, element.current);
  const { isArmed, forgetPress, pressListeners } = useDotPress({
    onTap: select,
    onHold: openMenu,
    onDragReady(press, from, isHeld) {
      listeners.onPointerDown(press, from);
      if (isHeld) onLongPressDrag?.(press, from);
    },
  });

  const { opacity, scale } = getSwatchCardDotPresentation({
    interactive,
    dragArmed: isArmed,
    isDragging,
  });
  const Element = interactive ? 'button' : 'span';
  return (
    // Disabled, it would put a new dot in the place of the one that the menu stands beside.
    <PickerTooltipSuspendedContext value={isSuspended || suppressTooltip}>
      <PickerTooltip
        label={getSwatchCardDotTooltipLabel(name, hex)}
        theme={theme}
        disabled={!isLive}
      >
        <Element
          ref={setElement}
          data-color-picker-swatch-card-dot={hex === undefined ? 'empty' : 'color'}
          data-color-picker-swatch-card-dot-selected={selected ? '' : undefined}
          data-color-picker-swatch-card-dot-replace={replaceHighlighted ? '' : undefined}
          className={cn(
            'mv-native-pointer relative flex items-center justify-center outline-none',
            'transition-transform duration-100 ease-out',
            isDragging && 'z-50',
            !takesPresses && 'pointer-events-none',
          )}
          style={{ width: hotZone, height: hotZone, opacity, scale }}
          aria-label={hex}
          {...(interactive
            ? { type: 'button' as const, 'aria-pressed': selected, tabIndex: hex ? 0 : -1 }
            : { role: hex && 'img' })}
          onPointerEnter={() => setHovered(true)}
          onPointerLeave={() => setHovered(false)}
          {...(takesPresses && pressListeners)}
          onContextMenu={event => {
            if (!isLive || !onOpenMenu) return;
            event.preventDefault();
            forgetPress();
            openMenu();
          }}
          onKeyDown={(event: KeyboardEvent) => {
            if (!isLive || (event.key !== 'Enter' && event.key !== ' ')) return;
            event.preventDefault();
            select();
          }}
        >
          <ColorDotVisual
            hex={hex ?? null}
            size={dotSize}
            theme={theme}
            hovered={isHovered && isLive}
            selected={selected}
            replaceHighlighted={replaceHighlighted}
          />
          {flashNonce !== undefined && (
            <DotFlash key={flashNonce} dotSize={dotSize} theme={theme} />
          )}
        </Element>
      </PickerTooltip>
    </PickerTooltipSuspendedContext>
  );
});
