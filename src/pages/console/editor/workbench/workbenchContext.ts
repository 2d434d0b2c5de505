import { createContext, useContext } from 'react';
import type { PresetKeyAssignHandlers } from '../../assign/presetKeyAssignDrop';

type Workbench = Required<PresetKeyAssignHandlers>;

const MappingModulesWorkbenchContext = createContext<Workbench | null>(null);

/** Gives the key rows what they do with a function or shortcut that is dropped onto them. */
export const MappingModulesWorkbenchProvider = MappingModulesWorkbenchContext.Provider;

export function useMappingModulesWorkbench(): Workbench {
  const workbench = useContext(MappingModulesWorkbenchContext);
  if (!workbench) throw new Error('A key row has to stand inside a MappingModulesWorkbench');
  return workbench;
}
