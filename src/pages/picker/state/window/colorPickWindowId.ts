import { colorPickWindowIdQueryKey } from '../../../../common/picker/windowIdQueryKey';

/** The window of this page, as the main process numbers them; 0 in a page that is no picker. */
export const colorPickWindowId = Number(
  new URLSearchParams(globalThis.location?.search).get(colorPickWindowIdQueryKey),
);
