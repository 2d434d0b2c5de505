import { useRef, useState } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { COLOR_HISTORY_LIMIT } from '../../state/colors/colorHistory';
import { COLOR_PICKER_HISTORY_SIZE_VISUALS } from '../../state/looks/componentSizes';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { HistoryDot } from './HistoryDot';
import { HistoryDotMenu } from './HistoryDotMenu';

/** A menu that comes up under a moving pen must not delete at once. */
const HISTORY_DOT_MENU_GUARD_MS = 200;

interface OpenMenu {
  index: number;
  /** The host application may move the colours on while the menu is open. */
  hex: string;
  dot: HTMLElement;
  openedAt: number;
}

/** The last used colours in one row, newest first. */
export function History({
  size,
  layoutMode,
  theme = DEFAULT_THEME,
  colors,
  selectedIndex,
  onSelect,
  getHexAtPress = index => colors[index],
  onRemove,
}: {
  size: ColorPickerSizeLevel;
  layoutMode: 'work' | 'edit';
  theme?: ColorPickTheme;
  colors: readonly string[];
  /** -1 for none. */
  selectedIndex: number;
  /** Both mean the place that was pressed, and what stood there for the hand. */
  onSelect: (index: number) => void;
  getHexAtPress?: (index: number) => string | undefined;
  onRemove?: (index: number) => void;
}) {
  const { height, dotSize, hotZone, containerPaddingX, containerPaddingY } =
    COLOR_PICKER_HISTORY_SIZE_VISUALS[size];
  const [menu, setMenu] = useState<OpenMenu | null>(null);
  const closeMenu = () => setMenu(null);
  // A press closes the menu before its click arrives; that click then does nothing more.
  const menuAtPress = useRef<OpenMenu | null>(null);
  function takeMenuAtPress(): OpenMenu | null {
    const pressed = menuAtPress.current;
    menuAtPress.current = null;
    return pressed;
  }

  function select(index: number): void {
    if (!takeMenuAtPress() && !menu) onSelect(index);
  }

  function toggleMenu(index: number, dot: HTMLElement): void {
    const wasOpen = takeMenuAtPress()?.index === index;
    setMenu(wasOpen ? null : { index, hex: getHexAtPress(index) ?? '', dot, openedAt: Date.now() });
  }

  function removeMenuColor(): void {
    if (!menu || Date.now() - menu.openedAt < HISTORY_DOT_MENU_GUARD_MS) return;
    closeMenu();
    const index = colors.indexOf(menu.hex);
    if (index !== -1) onRemove?.(index);
  }

  return (
    <>
      <div
        data-color-picker-history-container=""
        className="box-border flex justify-center"
        style={{ height, padding: `${containerPaddingY}px ${containerPaddingX}px` }}
        onPointerDownCapture={() => {
          menuAtPress.current = menu;
        }}
      >
        {Array.from({ length: COLOR_HISTORY_LIMIT }, (_, index) => (
          <HistoryDot
            // biome-ignore lint/suspicious/noArrayIndexKey: a dot is a place, whatever colour it shows
            key={index}
            hex={colors[index] ?? null}
            {...{ dotSize, hotZone, theme }}
            selected={index === selectedIndex}
            editing={layoutMode === 'edit'}
            onSelect={() => select(index)}
            onOpenMenu={dot => toggleMenu(index, dot)}
          />
        ))}
      </div>
      <HistoryDotMenu
        dot={menu?.dot ?? null}
        {...{ size, theme }}
        onClose={closeMenu}
        onDelete={removeMenuColor}
      />
    </>
  );
}
