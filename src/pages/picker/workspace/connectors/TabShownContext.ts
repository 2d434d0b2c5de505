import { createContext } from 'react';

/** Whether the tab around a component shows. Others stay on the page, but need not follow the colour. */
export const TabShownContext = createContext(true);
