import type { ReadonlySignal } from '@preact/signals-react';
import { useEffect, useEffectEvent } from 'react';
import type { ColorPickerSizeLevel } from '../../../../common/picker/sizeLevel';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import {
  type ColorPickerDialogAnswer,
  type ColorPickerDialogRequest,
  useColorPickerDialog,
} from './useColorPickerDialog';

/**
 * Opens a dialog for each value that comes up in `pending`. Only the answer to the newest one counts:
 * the others were closed by the dialog after them.
 */
export function usePendingDialog<Value>({
  pending,
  theme,
  size,
  describe,
  onAnswer,
}: {
  pending: ReadonlySignal<Value | null>;
  theme: ColorPickTheme;
  size: ColorPickerSizeLevel;
  describe: (value: Value) => Omit<ColorPickerDialogRequest, 'theme' | 'size'>;
  onAnswer: (answer: ColorPickerDialogAnswer) => void;
}): void {
  const value = pending.value;
  const openDialog = useColorPickerDialog();
  const describeNow = useEffectEvent(describe);
  const answerNow = useEffectEvent(onAnswer);

  useEffect(() => {
    if (value === null) return;
    let isCurrent = true;
    void openDialog({ theme, size, ...describeNow(value) }).then(answer => {
      if (isCurrent) answerNow(answer);
    });
    return () => {
      isCurrent = false;
    };
  }, [value, theme, size, openDialog]);
}
