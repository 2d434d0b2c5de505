import { signal } from '@preact/signals-react';

// What other parts of the picker know of the swatch library's view.

/** A swatch card asks for the management panel; the home view takes the request back. */
export const swatchManageOpenRequest = signal(false);
/** The home view is on its way to the management panel. */
export const swatchManagePreparing = signal(false);
/** The panel that makes a card from an image is open. */
export const swatchImageImportOpen = signal(false);
