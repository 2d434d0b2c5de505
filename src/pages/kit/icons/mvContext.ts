import { createContext, useContext } from 'react';

export interface MvIconDefaults {
  size?: number;
  color?: string;
  color1?: string;
  color2?: string;
  color3?: string;
  strokeWidth?: number;
  /** The stroke keeps its width in pixels at every size. */
  absoluteStrokeWidth?: boolean;
}

/** The icon defaults of a subtree. */
export const MvProviderContext = createContext<MvIconDefaults>({});

export function useMvContext(): MvIconDefaults {
  return useContext(MvProviderContext);
}
