import { computed, signal } from '@preact/signals-react';
import { keepAim } from '../../kit/steadyAim';

/** The panels at the console's right edge. */
export const ResourcesKey = {
  Function: 'Function',
  Shortcut: 'Shortcut',
  MorvMenu: 'MorvMenu',
  Macro: 'Macro',
  Lrc: 'Lrc',
  /** Also the name by which pickers know the application. */
  CSP: 'CSP',
  DeviceSignalDebugger: 'DeviceSignalDebugger',
} as const;
export type ResourcesKey = (typeof ResourcesKey)[keyof typeof ResourcesKey];

interface Resources {
  activeResourceKey: ResourcesKey | null;
  /** The user exchanges cards of the workbench; only in edit mode. */
  mappingModulesDragModeEnabled: boolean;
  mappingModulesEditModeEnabled: boolean;
}

const resourcesSignal = signal<Resources>({
  activeResourceKey: null,
  mappingModulesDragModeEnabled: false,
  mappingModulesEditModeEnabled: false,
});

const change = (changes: Partial<Resources>) => {
  resourcesSignal.value = { ...resourcesSignal.peek(), ...changes };
};

export const activeResourceKey = computed(() => resourcesSignal.value.activeResourceKey);
export const mappingModulesDragModeEnabled = computed(
  () => resourcesSignal.value.mappingModulesDragModeEnabled,
);
export const mappingModulesEditModeEnabled = computed(
  () => resourcesSignal.value.mappingModulesEditModeEnabled,
);
/** An open panel leaves less room for the cards. */
export const mappingModulesResourceLayoutMode = computed(() =>
  activeResourceKey.value ? 'mini' : 'default',
);

/** Opens a panel; null closes the open one. */
export function setActiveResourceKey(key: ResourcesKey | null): void {
  keepAim();
  change({ activeResourceKey: key });
}

export function setMappingModulesEditModeEnabled(enabled: boolean): void {
  change({
    mappingModulesEditModeEnabled: enabled,
    mappingModulesDragModeEnabled: enabled && resourcesSignal.peek().mappingModulesDragModeEnabled,
  });
}

export function setMappingModulesDragModeEnabled(enabled: boolean): void {
  change({
    mappingModulesDragModeEnabled: enabled && resourcesSignal.peek().mappingModulesEditModeEnabled,
  });
}
