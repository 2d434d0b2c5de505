import { computed, effect, type ReadonlySignal } from '@preact/signals-react';
import { dequal } from 'dequal';
import { dismissPickerMenus } from '../components/menus/closeMenus';
import { cancelActiveDrag } from '../drag/startPointerDrag';
import { swatchManageOpenRequest, swatchManagePreparing } from '../state/cards/libraryView';
import { swatchCardDuplicateFeedback, swatchCards } from '../state/cards/swatchCardStore';
import { colorPickerHomeMockBridge } from '../state/layout/pickerHomeStore';
import { width } from '../state/window/pickerSettings';
import type { Home } from './createHome';
import { showNotice } from './notice';
import { enterColorPickerEditLayout, refitPanelWidth } from './phases/editLayout';
import { scrollToTop } from './scroll/scrollToTop';
import { fitWindow } from './window/requestWindowLayout';
import { syncColorPickerWorkspaceContentHeight } from './workspace/contentHeight';

/** Calls back for every later value, but not for the present one. */
function onChange<T>(source: ReadonlySignal<T>, callback: (value: T) => void): () => void {
  let isFirst = true;
  return source.subscribe(value => {
    if (!isFirst) callback(value);
    isFirst = false;
  });
}

const activeTabId = computed(() => colorPickerHomeMockBridge.snapshot.value.activeTabId);

const theme = computed(() => colorPickerHomeMockBridge.snapshot.value.theme);

/** What the home view does when something else of the picker changes. Returns what ends it. */
export function followState(home: Home): () => void {
  let knownCards = swatchCards.peek();
  const stops = [
    onChange(activeTabId, () => {
      scrollToTop(home);
      dismissPickerMenus();
    }),
    onChange(theme, () => home.numberKeyboard.dismissShown('theme-change')),
    onChange(width, () => {
      home.numberKeyboard.dismissShown('panel-resize');
      refitPanelWidth(home);
      syncColorPickerWorkspaceContentHeight(home, { requestLayout: false });
      fitWindow(home, 'no layout for the new panel width');
    }),
    onChange(swatchCards, cards => {
      colorPickerHomeMockBridge.resolveSwatchCardBindings();
      const { isActive, isLeaving } = home.workspace.drag;
      // A dragged card or colour is known by its place, where another one may be now.
      if (!isActive && !dequal(cards, knownCards)) cancelActiveDrag();
      knownCards = cards;
      if (!isActive && !isLeaving) syncColorPickerWorkspaceContentHeight(home);
    }),
    onChange(swatchCardDuplicateFeedback, feedback => {
      if (feedback) showNotice(home, 'ColorPick.colorAlreadyOnCard');
    }),
    onChange(swatchManageOpenRequest, isRequested => {
      if (!isRequested) return;
      swatchManageOpenRequest.value = false;
      if (home.mode.requested !== 'work') return;
      swatchManagePreparing.value = true;
      void enterColorPickerEditLayout(home, 'swatch');
    }),
    effect(() => {
      if (home.mode.phase.value === 'edit') swatchManagePreparing.value = false;
    }),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
