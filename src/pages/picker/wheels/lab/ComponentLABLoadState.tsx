/*
 * Renders a short status text for the Lab plane, and counts as an awaited picture for as long as
 * it is not in the failed state.
 */
import { useLayoutEffect } from 'react';
import { type ColorPickTheme, DEFAULT_THEME } from '../../../../common/picker/theme';
import { cn } from '../../../kit/cn';
import { t } from '../../../kit/translations';
import { awaitPicture } from '../awaitedPictures';
import type { LabLoadState } from './labVolumeData';

/** Stands where the Lab plane is about to appear, or cannot. */
export function ComponentLABLoadState({
  state,
  theme = DEFAULT_THEME,
}: {
  state: LabLoadState;
  theme?: ColorPickTheme;
}) {
  // What awaitPicture returns becomes the effect's cleanup, so it runs when the state changes or
  // the text is unmounted.
  useLayoutEffect(() => (state === 'failed' ? undefined : awaitPicture()), [state]);
  return (
    <p
      role="status"
      data-color-picker-lab-load-state={state}
      className={cn(
        'px-4 text-center text-xs',
        theme === 'light' ? 'text-black/60' : 'text-white/60',
      )}
    >
      {t(state === 'failed' ? 'ColorPick.labPlaneFailed' : 'ColorPick.labPlaneLoading')}
    </p>
  );
}
