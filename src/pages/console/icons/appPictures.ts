import { getNameToIconUrlMapFromModules } from '../../kit/getNameToIconUrlMapFromModules';

const pictures = getNameToIconUrlMapFromModules(
  import.meta.glob<{ default: string }>('../../../assets/icons/app/*.png', {
    eager: true,
    query: '?inline',
  }),
);

/** By the process name of a scene. In the names of the files, "_" stands for "/". */
export const appNameToIconUrlMap: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(pictures).map(([name, url]) => [name.replace('_', '/'), url]),
);
