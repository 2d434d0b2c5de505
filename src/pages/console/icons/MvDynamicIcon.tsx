import type { MvIconProps } from '../../kit/icons/MvIcon';
import { iconRegistry } from './iconRegistry';

/** Draws an icon by its name, for names that stand in tables; nothing for an unknown one. */
export function MvDynamicIcon({ name, ...rest }: MvIconProps & { name: string }) {
  const Icon = Object.hasOwn(iconRegistry, name) ? iconRegistry[name] : undefined;
  return Icon ? <Icon {...rest} /> : null;
}
