import type { ReactNode, RefObject } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { COLOR_PICKER_PANEL_WIDTHS } from '../panel/panelSize';
import {
  ColorPickerDialogBody,
  type DialogButton,
  type ExpandableSection,
} from './ColorPickerDialogBody';
import {
  DIALOG_CHECKBOX_LATERAL_INSET,
  getColorPickerDialogHeight,
  getColorPickerDialogWidth,
  getColorPickerDialogWidthForWindow,
  getDialogContentWidth,
} from './dialogSize';
import { getDialogContentLines } from './dialogText';
import { openPortalDialog } from './dialogWindow';

export interface ColorPickerDialogRequest {
  theme: ColorPickTheme;
  size: ColorPickerSizeLevel;
  title: string;
  content: ReactNode;
  /** For content that is no text; a text is measured. */
  contentLines?: number;
  checkboxLabel?: string;
  buttons: readonly DialogButton[];
  /** Buttons as wide as their content; by default only over a wide panel. */
  hugButtons?: boolean;
  expandable?: ExpandableSection;
}

export interface ColorPickerDialogAnswer {
  /** A primary button ended the dialog. */
  confirmed: boolean;
  checkboxChecked: boolean;
}

let panelRef: RefObject<HTMLElement | null> | undefined;

/** Dialogs stand in the middle of this element, and are as wide as it allows. */
export function setColorPickerDialogPanelRef(ref: RefObject<HTMLElement | null>): void {
  panelRef = ref;
}

/** Nothing while the panel is not on the screen. */
function getDialogAnchorRect() {
  const rect = panelRef?.current?.getBoundingClientRect();
  if (!rect || rect.width <= 0) return undefined;
  const { left, top, width, height } = rect;
  return { left, top, width, height };
}

/** For components; others call `openColorPickerDialog` itself. */
export function useColorPickerDialog() {
  return openColorPickerDialog;
}

/** Asks the user; every end but a primary button counts as "no". */
export async function openColorPickerDialog({
  contentLines,
  hugButtons,
  ...request
}: ColorPickerDialogRequest): Promise<ColorPickerDialogAnswer> {
  const { size, checkboxLabel, content } = request;
  const anchor = getDialogAnchorRect();
  const width = anchor
    ? getColorPickerDialogWidthForWindow(anchor.width)
    : getColorPickerDialogWidth(size);
  const textWidth = getDialogContentWidth(width);
  const height = getColorPickerDialogHeight({
    size,
    checkbox: checkboxLabel !== undefined,
    checkboxLines: getDialogContentLines(checkboxLabel, textWidth - DIALOG_CHECKBOX_LATERAL_INSET),
    contentLines: contentLines ?? getDialogContentLines(content, textWidth),
  });
  const isOverWidePanel = anchor !== undefined && anchor.width > COLOR_PICKER_PANEL_WIDTHS[size];

  let checkboxChecked = false;
  const confirmed = await openPortalDialog({
    width,
    height,
    position: anchor && {
      anchorClientRect: anchor,
      placement: 'inside',
      alignX: 'center',
      alignY: 'center',
    },
    content: (
      <ColorPickerDialogBody
        {...request}
        width={width}
        collapsedHeight={height}
        hugButtons={hugButtons ?? isOverWidePanel}
        onCheckboxChange={checked => {
          checkboxChecked = checked;
        }}
      />
    ),
  });
  return { confirmed, checkboxChecked };
}
