import { getLight, SKY_SIZE, sky } from './studio.mjs';
import { createTerrain, normalize } from './terrain.mjs';

const SKY_SAMPLES = 64;
/** Shadows are wide and pale, where grain shows most. */
const SHADOW_SAMPLES = 256;
const SHINE_SAMPLES = 32;

/**
 * Looks straight down on a scene and follows light backwards from every point. `lookAt` gives the height
 * and the material at a point, `prints` are the pixels of what is printed there. Returns numbers from 0 to
 * 1, four to a pixel; of the table only the shadow on it is seen.
 */
export function render({ side, view, lookAt, prints }) {
  const terrain = createTerrain({ side, view, lookAt });
  const random = createRandom();
  const lit = gatherLight(terrain, random);
  const pixels = new Float32Array(terrain.size * 4);
  for (let at = 0; at < terrain.size; at++) {
    const material = terrain.materials[at];
    if (material.isTable) {
      pixels[at * 4 + 3] = getShadow(lit[at * 3 + 1]);
      continue;
    }
    const shine = getShine(terrain, lit, at, random);
    const covered = prints[at * 4 + 3] / 255;
    for (let part = 0; part < 3; part++) {
      const paint = getPaint(prints[at * 4 + part] / 255);
      const albedo = (material.albedo?.[part] ?? 0) * (1 - covered) + paint * covered;
      const mirrored = shine[part] * (material.metal ? 1 - covered : 1);
      pixels[at * 4 + part] = develop((albedo * lit[at * 3 + part]) / Math.PI + mirrored);
    }
    pixels[at * 4 + 3] = 1;
  }
  return pixels;
}

/** How much light falls on each place, three numbers to each. */
function gatherLight({ size, materials, getNormal, follow }, random) {
  const lit = new Float32Array(size * 3);
  for (let at = 0; at < size; at++) {
    const [nx, ny, nz] = getNormal(at);
    const { isTable } = materials[at];
    const samples = isTable ? SHADOW_SAMPLES : SKY_SAMPLES;
    const first = Math.floor(random() * SKY_SIZE);
    // The bright table throws light back up to what leans over it.
    const fromTable = isTable ? 0 : 0.3 * (1 - nz) * samples;
    const sum = openLight.map(light => light * fromTable);
    for (let index = 0; index < samples; index++) {
      const from = ((first + index) % SKY_SIZE) * 6;
      const [x, y, z] = [sky[from], sky[from + 1], sky[from + 2]];
      const facing = nx * x + ny * y + nz * z;
      if (facing <= 0 || follow(at, x, y, z) !== -1) continue;
      for (let part = 0; part < 3; part++) sum[part] += sky[from + 3 + part] * facing;
    }
    for (let part = 0; part < 3; part++) lit[at * 3 + part] = sum[part] / samples;
  }
  return lit;
}

/** What falls on the table where nothing is in the way. */
const openLight = [3, 4, 5].map(part => {
  let sum = 0;
  for (let from = 0; from < sky.length; from += 6) sum += sky[from + part] * sky[from + 2];
  return sum / SKY_SIZE;
});

/** Softer than in a real studio, and gone before the edge of the picture. */
function getShadow(light) {
  const shadow = Math.max(0, 1 - light / openLight[1]);
  return Math.max(0, 0.56 * shadow ** 1.4 - 0.012);
}

/** What the surface mirrors. */
function getShine({ materials, getNormal, locate, follow }, lit, at, random) {
  const material = materials[at];
  const normal = getNormal(at);
  const place = locate(at);
  const start = random();
  const sum = [0, 0, 0];
  for (let index = 0; index < SHINE_SAMPLES; index++) {
    const share = (index + random()) / SHINE_SAMPLES;
    const turn = (start + index * 0.618034) % 1;
    const [x, y, z] = getFacet(normal, material, place, share, turn);
    // The camera is above: its ray comes straight down and leaves the facet as from a mirror.
    const ray = [2 * z * x, 2 * z * y, 2 * z * z - 1];
    const hit = follow(at, ...ray);
    const seen = hit === -1 ? getLight(...ray) : getGlow(materials[hit], lit, hit);
    const slanting = (1 - z) ** 5;
    for (let part = 0; part < 3; part++) {
      const mirrored = material.metal?.[part] ?? 0.04;
      sum[part] += seen[part] * (mirrored + (1 - mirrored) * slanting);
    }
  }
  return sum.map(light => light / SHINE_SAMPLES);
}

/** How bright a place looks in a mirror. */
function getGlow({ albedo, metal }, lit, at) {
  return [0, 1, 2].map(part => {
    const color = albedo ? albedo[part] : metal[part] * 0.6;
    return (color * lit[at * 3 + part]) / Math.PI;
  });
}

/**
 * The direction of one of the tiny facets that make up a surface; `share` and `turn`, both below 1, choose
 * it. Turned metal has grooves around its middle, which scatter light across them.
 */
function getFacet(normal, { roughness, turnedAround }, place, share, turn) {
  const size = Math.sqrt(-Math.log(1 - share * 0.98)) * roughness * roughness;
  let x = normal[0] + size * Math.cos(turn * 2 * Math.PI);
  let y = normal[1] + size * Math.sin(turn * 2 * Math.PI);
  if (turnedAround) {
    const [dx, dy] = [place[0] - turnedAround[0], place[1] - turnedAround[1]];
    const across = (0.11 * Math.log(share / (1 - share))) / Math.hypot(dx, dy);
    x += dx * across;
    y += dy * across;
  }
  return normalize(x, y, normal[2]);
}

/** From the light of a point to what a screen shows: bright spots run softly into white. */
function develop(light) {
  const exposed = light * 0.95;
  const film = (exposed * (2.51 * exposed + 0.03)) / (exposed * (2.43 * exposed + 0.59) + 0.14);
  const value = Math.min(1, film);
  return value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055;
}

/** A screen's colour as paint; deeper, since `develop` makes it paler. */
const getPaint = value => 0.9 * value ** 2.9;

/** The same grain in every run. */
function createRandom() {
  let state = 1;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}
