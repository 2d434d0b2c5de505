/*
 * Runs createProfileFolder and removeProfileFolder against real folders, links, sockets and
 * process numbers. Every test gets a fresh user data folder, lays out what earlier processes could
 * have left there, and then compares what remains on disk. The number of an ended process comes
 * from a child that spawnSync has already waited for, that of a running one from the parent of the
 * test process.
 */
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
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createProfileFolder, removeProfileFolder } from './profileFolder';

let userData: string;
let profiles: string;

beforeEach(() => {
  userData = mkdtempSync(join(tmpdir(), 'morvane-profile-'));
  profiles = join(userData, 'Chromium');
});
afterEach(() => rmSync(userData, { recursive: true }));

/** Answers the number of a process that was killed while it listened there. */
function leaveSocket(path: string): number {
  // The kill waits for the listen callback, so the socket file exists by then, and SIGKILL leaves
  // node no chance to unlink it.
  const listen = `require('net').createServer().listen(${JSON.stringify(path)}, () => process.kill(process.pid, 'SIGKILL'))`;
  return spawnSync(process.execPath, ['-e', listen]).pid;
}

test('what a killed program has left is removed, what a running one uses stays', () => {
  const socketFolder = join(userData, 'socket');
  mkdirSync(socketFolder);
  const ended = leaveSocket(join(socketFolder, 'SingletonSocket'));
  // removeSocket asks only that the cookie is a symbolic link; its target need not exist.
  symlinkSync('123', join(socketFolder, 'SingletonCookie'));
  for (const name of [`${ended}-1`, `${process.ppid}-1`]) {
    mkdirSync(join(profiles, name), { recursive: true });
  }
  symlinkSync(
    join(socketFolder, 'SingletonSocket'),
    join(profiles, `${ended}-1`, 'SingletonSocket'),
  );

  const own = createProfileFolder(userData);
  expect(existsSync(socketFolder)).toBe(false);
  expect(readdirSync(profiles)).not.toContain(`${ended}-1`);
  expect(readdirSync(profiles)).toHaveLength(2);
  removeProfileFolder(own);
  expect(readdirSync(profiles)).toEqual([`${process.ppid}-1`]);
});

test('a profile among the temporary files does not outlive a killed program either', () => {
  vi.stubEnv('TMPDIR', userData);
  // A linked folder makes createBesideOthers throw, so the profile is made among the temporary
  // files instead, which TMPDIR has moved to userData.
  symlinkSync(userData, profiles);
  const own = createProfileFolder(userData);
  const [ended, running] = [spawnSync('true').pid, process.ppid].map(id =>
    own.replace(`-${process.pid}-`, `-${id}-`),
  ) as [string, string];
  mkdirSync(ended);
  mkdirSync(running);
  const next = createProfileFolder(userData);
  vi.unstubAllEnvs();
  // The first folder outlasts the second call because it bears our own number and count is already
  // above 0.
  expect([own, ended, running, next].map(existsSync)).toEqual([true, false, true, true]);
});

test('nothing of the user is removed, wherever links lead', () => {
  const ended = spawnSync('true').pid;
  const pictures = join(userData, 'pictures');
  const names = ['SingletonCookie', 'SingletonSocket', `${ended}-1`, 'notes'];
  mkdirSync(pictures);
  for (const name of names) writeFileSync(join(pictures, name), '');

  symlinkSync(pictures, profiles);
  const elsewhere = createProfileFolder(userData);
  removeProfileFolder(elsewhere);
  rmSync(profiles);

  mkdirSync(join(profiles, `${ended}-1`), { recursive: true });
  mkdirSync(join(profiles, 'sketches'));
  // A link does not count as a directory in the listing, so removeAbandoned passes over it despite
  // its fitting name.
  symlinkSync(pictures, join(profiles, `${ended}-2`));
  // This leads to a plain file: isSocket() is false, and removeSocket returns before it deletes
  // anything.
  symlinkSync(join(pictures, 'SingletonSocket'), join(profiles, `${ended}-1`, 'SingletonSocket'));
  const own = createProfileFolder(userData);
  removeProfileFolder(own);

  expect(readdirSync(pictures).sort()).toEqual(names.sort());
  expect(readdirSync(profiles).sort()).toEqual([`${ended}-2`, 'sketches'].sort());
});
