import { getLight, sampleLight } from './studio.mjs';

const SKY_SAMPLES = 64;
/** Shadows are wide and pale, where grain shows most. */
const SHADOW_SAMPLES = 256;
const SHINE_SAMPLES = 32;
const SKY = sampleLight(4096);
const GROOVES = 0.11;
/** Higher than anything on the table. */
const CEILING = 90;

/**
 * Looks straight down on a scene and follows light backwards from every point. `lookAt` gives the height
 * and the material at a point, `prints` are the pixels of what is painted on. Returns straight, not premultiplied
 * pixels; the table itself is left out but for the shadow on it.
 */
export function render({ side, width, lookAt, prints }) {
  const unit = width / side;
  const heights = new Float32Array(side * side);
  const materials = new Array(side * side);
  for (let row = 0, at = 0; row < side; row++)
    for (let column = 0; column < side; column++, at++) {
      const x = (column + 0.5) * unit - width / 2;
      const y = (row + 0.5) * unit - width / 2;
      const { z, material } = lookAt(x, y);
      heights[at] = z / unit;
      materials[at] = material;
    }

  /** Where a ray that leaves the point hits something: its place, or -1 when it gets away. */
  function follow(start, dx, dy, dz) {
    let x = (start % side) + 0.5;
    let y = Math.floor(start / side) + 0.5;
    let z = heights[start] + 0.05;
    let step = 0.9;
    const ceiling = CEILING / unit;
    const flat = Math.hypot(dx, dy);
    if (flat < 1e-4) return dz > 0 ? -1 : start;
    let travelled = 0;
    while (z < ceiling) {
      const length = step / flat;
      x += dx * length;
      y += dy * length;
      z += dz * length;
      if (x < 0 || y < 0 || x >= side || y >= side) return z < 0 ? start : -1;
      const here = Math.floor(y) * side + Math.floor(x);
      if (heights[here] > z + 0.02) return here;
      travelled += step;
      step = 0.9 + travelled * 0.06;
    }
    return -1;
  }

  const lit = new Float32Array(side * side * 3);
  const open = [0, 0, 0];
  for (let index = 0; index < SKY.length; index += 6)
    for (let part = 0; part < 3; part++)
      open[part] += (SKY[index + 3 + part] * SKY[index + 2]) / (SKY.length / 6);
  const random = createRandom();
  const normal = [0, 0, 1];

  for (let at = 0; at < side * side; at++) {
    readNormal(heights, side, at, normal);
    const first = Math.floor(random() * 4096);
    const sum = [0, 0, 0];
    const samples = materials[at].isTable ? SHADOW_SAMPLES : SKY_SAMPLES;
    for (let index = 0; index < samples; index++) {
      const from = ((first + index) % 4096) * 6;
      const [x, y, z] = [SKY[from], SKY[from + 1], SKY[from + 2]];
      const facing = normal[0] * x + normal[1] * y + normal[2] * z;
      if (facing <= 0 || follow(at, x, y, z) !== -1) continue;
      for (let part = 0; part < 3; part++) sum[part] += SKY[from + 3 + part] * facing;
    }
    // From the bright table back up to what leans over it.
    const fromTable = materials[at].isTable ? 0 : 0.3 * (1 - normal[2]);
    for (let part = 0; part < 3; part++)
      lit[at * 3 + part] = sum[part] / samples + fromTable * open[part];
  }

  const pixels = new Float32Array(side * side * 4);
  for (let at = 0; at < side * side; at++) {
    const material = materials[at];
    if (material.isTable) {
      const shadow = Math.max(0, 1 - lit[at * 3 + 1] / open[1]);
      pixels[at * 4 + 3] = Math.max(0, 0.56 * shadow ** 1.4 - 0.012);
      continue;
    }
    readNormal(heights, side, at, normal);
    const x = ((at % side) + 0.5) * unit - width / 2;
    const y = (Math.floor(at / side) + 0.5) * unit - width / 2;
    const start = random();
    const shine = [0, 0, 0];
    for (let index = 0; index < SHINE_SAMPLES; index++) {
      // Spread evenly over the facets, from a start of its own at each point.
      const share = (index + random()) / SHINE_SAMPLES;
      const turn = (start + index * 0.618034) % 1;
      const [hx, hy, hz] = roughen(normal, material, x, y, share, turn);
      // The camera is above: a ray comes from straight up and is mirrored at the tiny facet.
      const [dx, dy, dz] = [2 * hz * hx, 2 * hz * hy, 2 * hz * hz - 1];
      const fresnel = (1 - Math.max(hz, 0)) ** 5;
      const hit = follow(at, dx, dy, dz);
      const seen = hit === -1 ? getLight(dx, dy, dz) : glow(materials[hit], lit, hit);
      for (let part = 0; part < 3; part++) {
        const base = material.metal ? material.metal[part] : 0.04;
        shine[part] += seen[part] * (base + (1 - base) * fresnel);
      }
    }
    const covered = prints[at * 4 + 3] / 255;
    for (let part = 0; part < 3; part++) {
      const paint = 0.9 * toLight(prints[at * 4 + part] / 255) ** 1.3;
      const albedo = (material.albedo?.[part] ?? 0) * (1 - covered) + paint * covered;
      const mirrored = (shine[part] / SHINE_SAMPLES) * (material.metal ? 1 - covered : 1);
      const light = (albedo * lit[at * 3 + part]) / Math.PI + mirrored;
      pixels[at * 4 + part] = develop(light);
    }
    pixels[at * 4 + 3] = 1;
  }
  return pixels;
}

/** What a mirror sees of a point that is not the sky. */
function glow({ albedo, metal }, lit, at) {
  const color = albedo ?? metal.map(value => value * 0.6);
  return [0, 1, 2].map(part => (color[part] * lit[at * 3 + part]) / Math.PI);
}

function readNormal(heights, side, at, normal) {
  const column = at % side;
  const left = heights[column > 0 ? at - 1 : at];
  const right = heights[column < side - 1 ? at + 1 : at];
  const up = heights[at >= side ? at - side : at];
  const down = heights[at < side * (side - 1) ? at + side : at];
  const [x, y] = [(left - right) / 2, (up - down) / 2];
  const length = Math.hypot(x, y, 1);
  normal[0] = x / length;
  normal[1] = y / length;
  normal[2] = 1 / length;
}

/**
 * One of the tiny facets that make up a surface, by two numbers below 1. Turned metal has grooves, which
 * scatter across them.
 */
function roughen(normal, { roughness, turnedAround }, x, y, share, turn) {
  const size = Math.sqrt(-Math.log(1 - share * 0.98)) * roughness * roughness;
  let [a, b] = [size * Math.cos(turn * 2 * Math.PI), size * Math.sin(turn * 2 * Math.PI)];
  if (turnedAround) {
    const [rx, ry] = [x - turnedAround[0], y - turnedAround[1]];
    const radius = Math.hypot(rx, ry) || 1;
    const across = GROOVES * Math.log(share / (1 - share));
    a += (rx / radius) * across;
    b += (ry / radius) * across;
  }
  const [hx, hy, hz] = [normal[0] + a, normal[1] + b, normal[2]];
  const length = Math.hypot(hx, hy, hz);
  return [hx / length, hy / length, hz / length];
}

/** From light to what a screen shows: bright spots run softly into white. */
function develop(light) {
  const exposed = light * 0.95;
  const film = (exposed * (2.51 * exposed + 0.03)) / (exposed * (2.43 * exposed + 0.59) + 0.14);
  const value = Math.min(1, Math.max(0, film));
  return value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055;
}

const toLight = value => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4);

/** The same grain in every run. */
function createRandom() {
  let state = 1;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}
