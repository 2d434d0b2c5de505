/** Pictures by file name, from what `import.meta.glob` has loaded: "/app/CapCut.png" is "CapCut". */
export function getNameToIconUrlMapFromModules(
  modules: Record<string, { default: string }>,
): Record<string, string> {
  return Object.fromEntries(
    Object.entries(modules).map(([path, picture]) => [
      path.slice(path.lastIndexOf('/') + 1).replace(/\.png$/i, ''),
      picture.default,
    ]),
  );
}
