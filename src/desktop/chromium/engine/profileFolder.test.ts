import { spawnSync } from 'node:child_process';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { createProfileFolder, removeProfileFolder } from './profileFolder';

test('what a killed program has left is removed, what a running one uses stays', () => {
  const userData = mkdtempSync(join(tmpdir(), 'morvane-profile-'));
  const ended = spawnSync('true').pid;
  for (const name of [`${ended}-1`, `${process.ppid}-1`]) {
    mkdirSync(join(userData, 'Chromium', name), { recursive: true });
  }
  const socketFolder = mkdtempSync(join(tmpdir(), 'morvane-socket-'));
  for (const name of ['SingletonSocket', 'SingletonCookie']) {
    writeFileSync(join(socketFolder, name), '');
    symlinkSync(join(socketFolder, name), join(userData, 'Chromium', `${ended}-1`, name));
  }

  const own = createProfileFolder(userData);
  expect(existsSync(socketFolder)).toBe(false);
  expect(readdirSync(join(userData, 'Chromium'))).not.toContain(`${ended}-1`);
  expect(readdirSync(join(userData, 'Chromium'))).toHaveLength(2);
  removeProfileFolder(own);
  expect(readdirSync(join(userData, 'Chromium'))).toEqual([`${process.ppid}-1`]);
  rmSync(userData, { recursive: true });
});
