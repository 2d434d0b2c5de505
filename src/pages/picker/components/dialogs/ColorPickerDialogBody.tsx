/*
 * Composes the message, checkbox, expandable section and buttons of a dialog on its surface. A
 * button ends the dialog through `endColorPickerDialog`, with true if it is primary, while the
 * checkbox reports its changes to the caller as they happen. Expanding the section also resizes
 * the dialog's window, which is addressed by its key. The section therefore has to state its
 * height beforehand; nothing is measured here.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { portalWindowSignal } from '../../../kit/portal/portalWindowSignal';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import { ColorPickerDialogCheckbox } from './ColorPickerDialogCheckbox';
import { ColorPickerDialogSurface } from './ColorPickerDialogSurface';
import { dialogButtonClass } from './dialogButtonClass';
import { COLOR_PICKER_DIALOG_BUTTON_HEIGHTS } from './dialogSize';
import { COLOR_PICK_DIALOG_WINDOW_KEY, endColorPickerDialog } from './dialogWindow';

export interface DialogButton {
  /**
   * Also the button's accessible name and its React key, so it is needed next to an icon and must
   * be unique within the dialog.
   */
  label: string;
  /** Shown in place of the label. */
  icon?: ReactElement;
  /** A primary button confirms the dialog. */
  kind: 'primary' | 'secondary';
}

/** More under the message, on demand. */
export interface ExpandableSection {
  expandLabel: string;
  collapseLabel: string;
  content: ReactNode;
  /** By how much it makes the dialog higher. */
  height: number;
}

interface ColorPickerDialogBodyProps {
  theme: ColorPickTheme;
  size: ColorPickerSizeLevel;
  title: string;
  content: ReactNode;
  checkboxLabel?: string;
  buttons: readonly DialogButton[];
  /**
   * Makes the buttons as wide as their content instead of sharing the row equally.
   */
  hugButtons: boolean;
  expandable?: ExpandableSection;
  width: number;
  /**
   * The window's height without the section. Both heights that `toggle` sets are based on it, so
   * it must be the one the window was opened with.
   */
  collapsedHeight: number;
  onCheckboxChange: (checked: boolean) => void;
}

/** All that the dialog's window shows. */
export function ColorPickerDialogBody({
  theme,
  size,
  title,
  content,
  checkboxLabel,
  buttons,
  hugButtons,
  expandable,
  width,
  collapsedHeight,
  onCheckboxChange,
}: ColorPickerDialogBodyProps) {
  // Starts collapsed, to match `collapsedHeight`.
  const [isExpanded, setExpanded] = useState(false);
  const toggle = ({ height }: ExpandableSection) => {
    // Reckoned from the collapsed height and not from the current one, so repeated toggling can't
    // add up: with 134 and a section of 94 it alternates between 228 and 134.
    const nextHeight = collapsedHeight + (isExpanded ? 0 : height);
    // `peek` reads the signal without subscribing to it. The resize isn't waited for, and without
    // a portal window the section still opens, just in the same space.
    void portalWindowSignal.peek()?.setSize(COLOR_PICK_DIALOG_WINDOW_KEY, width, nextHeight);
    setExpanded(!isExpanded);
  };
  // A single button would otherwise stretch over the whole row.
  const isHugging = hugButtons || buttons.length === 1;

  return (
    <ColorPickerDialogSurface
      theme={theme}
      title={title}
      content={
        <>
          {content}
          {isExpanded && expandable?.content}
        </>
      }
      checkbox={
        checkboxLabel && (
          <ColorPickerDialogCheckbox
            theme={theme}
            label={checkboxLabel}
            onChange={onCheckboxChange}
          />
        )
      }
      footer={
        <div
          className="flex justify-end gap-1"
          style={{ height: COLOR_PICKER_DIALOG_BUTTON_HEIGHTS[size] }}
        >
          {expandable && (
            <button
              type="button"
              aria-expanded={isExpanded}
              className={dialogButtonClass({ theme, primary: false, hug: true })}
              onClick={() => toggle(expandable)}
            >
              {isExpanded ? expandable.collapseLabel : expandable.expandLabel}
            </button>
          )}
          {buttons.map(({ label, icon, kind }) => (
            <button
              key={label}
              type="button"
              aria-label={label}
              className={dialogButtonClass({ theme, primary: kind === 'primary', hug: isHugging })}
              onClick={() => endColorPickerDialog(kind === 'primary')}
            >
              {icon ?? label}
            </button>
          ))}
        </div>
      }
    />
  );
}
