import { createContext } from 'react';

/**
 * The body of the portal window that this part of the page is drawn into; none in the page's own window.
 * What opens above its surroundings, as menus do, belongs there.
 */
export const PortalBodyContext = createContext<HTMLElement | undefined>(undefined);
