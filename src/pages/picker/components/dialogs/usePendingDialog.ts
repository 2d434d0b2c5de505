import { useEffect, useEffectEvent } from 'react';
import type { ColorPickTheme } from '../../../../common/picker/theme';
import type { ColorPickerSizeLevel } from '../../state/looks/sizeLevel';
import {
  type ColorPickerDialogAnswer,
  type ColorPickerDialogRequest,
  useColorPickerDialog,
} from './useColorPickerDialog';

/**
 * Opens a dialog for each new value of `pending`, and none for null. Only the answer to the newest one
 * counts: the others were closed by the dialog after them.
 */
export function usePendingDialog<Value>({
  pending,
  theme,
  size,
  describe,
  onAnswer,
}: {
  pending: Value | null;
  theme: ColorPickTheme;
  size: ColorPickerSizeLevel;
  describe: (value: Value) => Omit<ColorPickerDialogRequest, 'theme' | 'size'>;
  onAnswer: (answer: ColorPickerDialogAnswer) => void;
}): void {
  const openDialog = useColorPickerDialog();
  const describeNow = useEffectEvent(describe);
  const answerNow = useEffectEvent(onAnswer);

  useEffect(() => {
    if (pending === null) return;
    let isCurrent = true;
    void openDialog({ theme, size, ...describeNow(pending) }).then(answer => {
      if (isCurrent) answerNow(answer);
    });
    return () => {
      isCurrent = false;
    };
  }, [pending, theme, size, openDialog]);
}
