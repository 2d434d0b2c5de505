import { colorPickWindowIdQueryKey } from '../../common/picker/windowIdQueryKey';
import type { Specimen } from '../workbench/specimen';

/** The picker page itself, each in a frame that it sizes like its window. */
export const WholePicker: Specimen = ({ size, theme }) => (
  <iframe
    title={`Picker, ${size} and ${theme}`}
    src={`?${new URLSearchParams({ [colorPickWindowIdQueryKey]: '1', size, theme })}`}
    className="-m-4 max-w-none"
  />
);
