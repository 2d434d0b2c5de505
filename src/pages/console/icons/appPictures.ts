import { getNameToIconUrlMapFromModules } from '../../kit/getNameToIconUrlMapFromModules';

/** By the process name of a scene. */
export const appNameToIconUrlMap: Readonly<Record<string, string>> = getNameToIconUrlMapFromModules(
  import.meta.glob<{ default: string }>('../../../assets/icons/app/*.png', {
    eager: true,
    query: '?inline',
  }),
);
