import { expect, test } from 'vitest';
import {
  resolveSingleSwatchExportTarget,
  sanitizeSwatchExportName,
  sanitizeSwatchExportStem,
  takeFreeFileName,
} from './swatchExportNames';

test.each([
  ['Sky\tand\nsea', 'Sky_and_sea'],
  ['<a>:"b"/\\|?*c', '_a___b______c'],
  ['  A. ', 'A'],
  ['. . ', '未命名色板 3'],
  ['con', '_con'],
  ['LPT1.backup', '_LPT1.backup'],
  ['AUX', '_AUX'],
  ['auxiliary', 'auxiliary'],
  ['con1', 'con1'],
  ['com0', 'com0'],
  ['a'.repeat(200), 'a'.repeat(180)],
  ['é'.repeat(200), 'é'.repeat(115)],
  ['色'.repeat(200), '色'.repeat(76)],
  ['🎨'.repeat(200), '🎨'.repeat(57)],
])('a card titled %j is saved as %j', (title, stem) => {
  expect(sanitizeSwatchExportStem(title, 3)).toBe(stem);
});

test('the save dialog proposes a name without folders', () => {
  expect(sanitizeSwatchExportName('../../etc/Sky v1.2.ase')).toBe('.._.._etc_Sky v1.2.ase');
  expect(sanitizeSwatchExportName('AUX.ase')).toBe('_AUX.ase');
});

test.each([
  ['/a.b/Palette.Swatches', '/a.b/Palette.Swatches', 'swatches'],
  ['/a.b/Palette.GPL', '/a.b/Palette.GPL', 'gpl'],
  ['/a.b/Palette.png', '/a.b/Palette.ase', 'ase'],
  ['/a.b/Palette', '/a.b/Palette.ase', 'ase'],
])('%s is written to %s as %s', (chosen, filePath, format) => {
  expect(resolveSingleSwatchExportTarget(chosen)).toEqual({ filePath, format });
});

test('names differ by more than case and Unicode form', () => {
  const taken = new Set(['sky.gpl', 'caf\u00e9.gpl']);
  const names = ['Sky', 'sky', 'Sky', 'Cafe\u0301'].map(stem =>
    takeFreeFileName(stem, 'gpl', taken),
  );
  expect(names).toEqual(['Sky (2).gpl', 'sky (3).gpl', 'Sky (4).gpl', 'Cafe\u0301 (2).gpl']);
});
