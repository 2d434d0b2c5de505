/*
 * Checks that the program name comes out without folder, arguments or ".exe", and that an empty
 * command line gives an empty name.
 */
import { expect, test } from 'vitest';
import { programName } from './foregroundApplication';

test.each([
  ['/usr/bin/krita\0--nosplash\0', 'krita'],
  ['C:\\Program Files\\Studio\\CLIPStudioPaint.exe\0', 'CLIPStudioPaint'],
  ['', ''],
])('the command line %j is of %j', (commandLine, name) => {
  expect(programName(commandLine)).toBe(name);
});
