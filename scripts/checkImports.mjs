import { readdirSync, readFileSync } from 'node:fs';
import { join, posix } from 'node:path';
import { importOrder, isForTests, missingPackages } from './importOrder.mjs';

/**
 * Names every import in `src` that breaks the order of importOrder.mjs. Circles are the linter's.
 * The folder that holds `src` can be given as an argument.
 */

const root = process.argv[2] ?? join(import.meta.dirname, '..');

/** For each folder with an order: its rooms, each with those that it may use. */
const usableRooms = new Map();
for (const line of importOrder) {
  const [folder, names] = line.split(': ');
  const rooms = usableRooms.get(folder) ?? new Map();
  usableRooms.set(folder, rooms);
  const below = [];
  for (const room of names.split(' ')) {
    rooms.set(room, [...new Set([...(rooms.get(room) ?? []), ...below])]);
    below.push(room);
  }
}

/** Also of types, of what is exported again, and of what is loaded later. */
const importPattern =
  /\b(?:import|export)\b[^'";]*?\bfrom\s*'([^']+)'|\bimport\s*\(?\s*'([^']+)'|\bnew URL\('([^']+)', import\.meta/g;

const readImports = source =>
  [...source.matchAll(importPattern)].map(([, from, whole, address]) => from ?? whole ?? address);

/** The room of a file in a folder, '' for one beside the rooms, nothing for one elsewhere. */
function roomIn(folder, file) {
  if (!file.startsWith(`${folder}/`)) return undefined;
  const path = file.slice(folder.length + 1).split('/');
  return path.length > 1 ? path[0] : '';
}

function findWrongRoom(file, target) {
  for (const [folder, rooms] of usableRooms) {
    const room = roomIn(folder, file);
    const used = roomIn(folder, target);
    if (!room || used === undefined || used === room) continue;
    const usable = rooms.get(room);
    if (!usable) return `${folder}/${room} has no place in scripts/importOrder.mjs yet`;
    if (!usable.includes(used))
      return `in ${folder}, ${room} may use only ${usable.join(', ') || 'itself'}`;
  }
  return undefined;
}

function findMissingPackage(file, name) {
  const rule = missingPackages.find(({ folder }) => file.startsWith(`${folder}/`));
  const isMissing = rule?.packages.some(start => name.startsWith(start));
  return isMissing ? `${rule.folder} also runs where that is missing` : undefined;
}

function findFaults(file) {
  return readImports(readFileSync(join(root, file), 'utf8')).flatMap(name => {
    const target = name.startsWith('.') ? posix.join(file, '..', name) : name;
    const fault = target === name ? findMissingPackage(file, name) : findWrongRoom(file, target);
    return fault ? [`${file} imports ${target}\n  but ${fault}.`] : [];
  });
}

const files = readdirSync(join(root, 'src'), { recursive: true })
  .map(file => `src/${file}`)
  .filter(file => /\.tsx?$/.test(file) && !isForTests(file));
const faults = files.flatMap(findFaults);

if (faults.length > 0) {
  console.log(faults.join('\n'));
  console.log('Move what both need further down, or let the upper one hand it to the lower one.');
  process.exitCode = 1;
} else console.log(`${files.length} files import only what lies below them.`);
