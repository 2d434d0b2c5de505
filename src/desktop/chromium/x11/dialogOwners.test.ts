import { expect, it } from 'vitest';
import { readDialogOwners } from './dialogOwners';

const ROOT = 1;

it.each([
  ['of a dialog of a dialog', { 7: 6, 6: 5 }, [7, 6, 5]],
  ['of a dialog of all windows', { 7: ROOT }, [7]],
  ['of one that names itself', { 7: 7 }, [7]],
  ['of two that name each other', { 7: 6, 6: 7 }, [7, 6]],
])('finds the owners %s', async (_case, owners: Record<number, number>, found) => {
  const getNumbers = async (window: number) => (owners[window] ? [owners[window]] : []);
  expect(await readDialogOwners({ root: ROOT, getNumbers }, 7)).toEqual(found);
});
