/*
 * Binds icon data to the common icon component and gives the result a readable name.
 */
import type { FunctionComponent } from 'react';
import type { IconNode } from './drawIcon';
import { MvIcon, type MvIconProps } from './MvIcon';

/** The icon "color-setting-line" becomes a component that React knows as "MvColorSettingLine". */
export function createMvIcon(name: string, iconNode: IconNode[]): FunctionComponent<MvIconProps> {
  // The drawing comes after the properties, so none of them can replace it.
  return Object.assign((props: MvIconProps) => <MvIcon {...props} iconNode={iconNode} />, {
    displayName: `Mv${toPascalCase(name)}`,
  });
}

export function toPascalCase(text: string): string {
  return text
    .split(/[-_\s]+/)
    .map(word => word.charAt(0).toUpperCase() + word.slice(1))
    .join('');
}
