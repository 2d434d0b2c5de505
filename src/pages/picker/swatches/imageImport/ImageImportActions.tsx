/*
 * Draws the pick and paste buttons with a hint below them, and leaves the work to the callbacks it
 * is given. The preview uses it for its empty state, for replacing a picture and while a file is
 * dragged over.
 */
import type { ColorPickTheme } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { PickerTooltip } from '../../components/tooltip/PickerTooltip';
import { MvPasteLine, MvPictureLine } from '../../state/looks/icons';

/** The two buttons that bring a picture in, and what else can be done. */
export function ImageImportActions({
  onPickImage,
  onPasteImage,
  hint,
  theme,
  className,
}: {
  onPickImage: () => void;
  onPasteImage: () => void;
  /**
   * Says what else can be done at this moment, so it differs between the empty and the filled
   * preview.
   */
  hint: string;
  theme: ColorPickTheme;
  /** Colours of the buttons and the text. */
  className: string;
}) {
  // The key also ends up in the data attribute by which the tests find a button, so renaming one
  // breaks them.
  const actions = [
    { key: 'pick', label: t('ColorPick.id4985'), icon: MvPictureLine, action: onPickImage },
    { key: 'paste', label: t('ColorPick.id4986'), icon: MvPasteLine, action: onPasteImage },
  ];
  // The button surfaces are shades of the current text colour. One text colour in `className`
  // therefore suits icons, hint and buttons alike, on the panel as well as on a dark layer.
  return (
    <div className={cn('flex flex-col items-center gap-3 px-4 text-center', className)}>
      <div className="flex gap-2">
        {actions.map(({ key, label, icon: Icon, action }) => (
          <PickerTooltip key={key} label={label} theme={theme}>
            <button
              type="button"
              data-color-picker-swatch-image-import-action={key}
              aria-label={label}
              className="mv-native-pointer flex size-10 items-center justify-center rounded-lg bg-current/10 outline-none transition-colors duration-100 hover:bg-current/20 focus-visible:bg-current/20"
              onClick={action}
            >
              <Icon size={22} />
            </button>
          </PickerTooltip>
        ))}
      </div>
      <span className="text-[12px] leading-[18px] opacity-65">{hint}</span>
    </div>
  );
}
