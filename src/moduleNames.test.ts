import { expect, test } from 'vitest';

test('no two modules differ only by a capital: Windows and macOS would take one for the other', () => {
  const names = Object.keys(import.meta.glob('./**/*.{ts,tsx}')).map(path =>
    path.replace(/\.tsx?$/, '').toLowerCase(),
  );
  expect(names.length).toBeGreaterThan(0);
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});
