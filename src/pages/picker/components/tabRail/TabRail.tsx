/*
 * Places the tab rail next to the panel, draws its two surfaces in one SVG and lays a button per
 * tab over them. The active tab comes from the parent: a click only calls `onTabChange`, and the
 * new `activeTabId` then moves the active shape by a CSS transition. `settledTop` keeps where the
 * shape last came to rest; while it differs from the wanted top, the idle surface is drawn without
 * a hole. The end of the transition brings the two together again. A hidden status line announces
 * the switch.
 */
import { type Ref, useState } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import type { ColorPickTabPlacement } from '../../../../common/picker/windowRecords';
import { t } from '../../../kit/translations';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  COLOR_PICKER_PUBLIC_INTERACTION,
  colorPickerLayoutTransition,
} from '../../state/looks/transitions';
import { COLOR_PICKER_SHADOW_MARGIN } from '../panel/panelSize';
import { TabButton } from './TabButton';
import { TabSurface } from './TabSurface';
import { getActiveTabPath, getIdleRailPath } from './tabRailPaths';
import { getColorPickerTabRailPositionStyle, type TabRailVerticalStyle } from './tabRailPosition';
import {
  COLOR_PICKER_TAB_RAIL_WIDTHS,
  COLOR_PICKER_TAB_ROW_HEIGHTS,
  getColorPickerTabRailHeight,
  getColorPickerTabRowPitch,
} from './tabRailSize';

export interface TabRailProps {
  size?: ColorPickerSizeLevel;
  tabs: readonly { readonly tabId: string; readonly title: string }[];
  /** With the id of no tab, the active shape stands at the first one and no title is marked. */
  activeTabId: string;
  placement: Readonly<ColorPickTabPlacement>;
  /** Without one the rail stands where `placement` puts it. */
  positionStyle?: TabRailVerticalStyle;
  /**
   * Lets top and bottom jump while left still glides.
   */
  verticalTransitionDisabled?: boolean;
  /**
   * Moves the rail only when it stands to the right of the panel.
   */
  panelVisualWidth: number;
  editModeEnabled: boolean;
  interactionsDisabled?: boolean;
  resident: boolean;
  theme?: ColorPickTheme;
  reduceMotion: boolean;
  railRef?: Ref<HTMLElement>;
  onTabChange: (tabId: string) => void;
  onClearTab: (tabId: string) => void;
}

/**
 * The tabs beside the panel. The rail is one surface; the active tab is a hole in it, filled with the
 * panel's own surface. While that slides to another tab the hole is closed.
 */
export function TabRail({
  size = 'medium',
  tabs,
  activeTabId,
  placement,
  positionStyle,
  verticalTransitionDisabled = false,
  panelVisualWidth,
  editModeEnabled,
  interactionsDisabled = false,
  resident,
  theme = DEFAULT_THEME,
  reduceMotion,
  railRef,
  onTabChange,
  onClearTab,
}: TabRailProps) {
  const width = COLOR_PICKER_TAB_RAIL_WIDTHS[size];
  const height = getColorPickerTabRailHeight(tabs.length, size);
  const rowHeight = COLOR_PICKER_TAB_ROW_HEIGHTS[size];
  // `findIndex` gives -1 for an unknown id; 0 keeps the shape inside the rail.
  const activeIndex = Math.max(
    0,
    tabs.findIndex(tab => tab.tabId === activeTabId),
  );
  // Index 2 at a pitch of 36 gives 72. This is also the value by which a slide is recognised.
  const activeTop = activeIndex * getColorPickerTabRowPitch(size);

  // Starts with an empty text, so that opening the picker announces nothing.
  const [spoken, setSpoken] = useState({ tabId: activeTabId, text: '' });
  // Compared and set during render, independent of the transition, so the switch is also announced
  // when motion is off. The stored id ends the repetition: on the next pass it equals
  // `activeTabId`.
  if (spoken.tabId !== activeTabId) {
    // With no tabs at all there is no title, and an empty one is used.
    const title = tabs[activeIndex]?.title ?? '';
    setSpoken({ tabId: activeTabId, text: t('ColorPick.tabSwitched', { title }) });
  }

  // Begins at the wanted place, so the first render has its hole and no slide.
  const [settledTop, setSettledTop] = useState(activeTop);
  // Without a transition no `transitionend` would ever come to settle the shape, so it is settled
  // here.
  if (reduceMotion && settledTop !== activeTop) setSettledTop(activeTop);
  const isSliding = !reduceMotion && settledTop !== activeTop;

  const { top, bottom } =
    positionStyle ?? getColorPickerTabRailPositionStyle(placement, tabs.length, size);
  // The paths are drawn with the panel at their right edge, so a rail to the right of it is
  // mirrored: at a width of 36, x = 36 becomes 0.
  const isRight = placement.side === 'right';
  // On the left the rail begins right after the shadow margin; on the right the panel's width is
  // added, such as 16 + 100 = 116.
  const left = COLOR_PICKER_SHADOW_MARGIN + (isRight ? panelVisualWidth : 0);
  const look = { resident, theme };

  return (
    <nav
      ref={railRef}
      aria-label={t('ColorPick.pickerTabs')}
      className="absolute"
      style={{
        ...{ top, bottom, left, width, height },
        transition: reduceMotion ? 'none' : moveTransition(verticalTransitionDisabled),
      }}
    >
      <svg
        aria-hidden="true"
        className="absolute inset-0"
        width={width}
        height={height}
        viewBox={`0 0 ${width} ${height}`}
      >
        <g transform={isRight ? `translate(${width} 0) scale(-1 1)` : undefined}>
          <g
            data-color-picker-tab-surface="idle"
            data-idle-tab-indexes={getColorPickerIdleTabIndexes(
              tabs.length,
              activeIndex,
              isSliding,
            ).join()}
          >
            <TabSurface
              {...look}
              active={false}
              path={getIdleRailPath(width, height, rowHeight, activeTop, isSliding)}
            />
          </g>
          <g
            data-color-picker-tab-surface="active"
            style={{
              transform: `translateY(${activeTop}px)`,
              transition: reduceMotion ? 'none' : slideTransition,
            }}
            onTransitionEnd={() => setSettledTop(activeTop)}
          >
            <TabSurface {...look} active path={getActiveTabPath(width, rowHeight)} />
          </g>
        </g>
      </svg>
      {tabs.map((tab, index) => (
        <TabButton
          key={tab.tabId}
          title={tab.title}
          size={size}
          theme={theme}
          index={index}
          isLast={index === tabs.length - 1}
          active={tab.tabId === activeTabId}
          disabled={interactionsDisabled}
          clearable={editModeEnabled}
          menuSide={isRight ? 'left' : 'right'}
          onChoose={() => onTabChange(tab.tabId)}
          onClear={() => onClearTab(tab.tabId)}
        />
      ))}
      <span role="status" className="sr-only">
        {spoken.text}
      </span>
    </nav>
  );
}

/** The tabs that the idle surface covers. */
function getColorPickerIdleTabIndexes(
  count: number,
  activeIndex: number,
  isSliding: boolean,
): number[] {
  // Of three tabs with index 1 active, this gives 0 and 2 at rest, and 0, 1 and 2 during a slide.
  return Array.from({ length: count }, (_, index) => index).filter(
    index => isSliding || index !== activeIndex,
  );
}

type Transition = { duration: number; ease: readonly number[] };

function cssTransition(property: string, { duration, ease }: Transition): string {
  // The duration is in seconds, and `ease` must hold the four numbers of a cubic Bézier. A
  // duration of 0.2 with 0.4, 0, 0.2, 1 on `left` gives "left 0.2s cubic-bezier(0.4,0,0.2,1)".
  return `${property} ${duration}s cubic-bezier(${ease.join()})`;
}

const slideTransition = cssTransition('transform', COLOR_PICKER_PUBLIC_INTERACTION);
const sidewaysTransition = cssTransition('left', colorPickerLayoutTransition);
/**
 * Both vertical edges are listed, as the rail may be held by its top or by its bottom.
 */
const allWaysTransition = ['top', 'bottom']
  .map(edge => cssTransition(edge, colorPickerLayoutTransition))
  .concat(sidewaysTransition)
  .join(', ');

function moveTransition(onlySideways: boolean): string {
  return onlySideways ? sidewaysTransition : allWaysTransition;
}
