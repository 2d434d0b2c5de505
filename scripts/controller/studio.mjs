/** The light of a photo studio: a bright room with soft lamps. `z` points up, to the camera. */

const lamps = [
  { at: [-0.55, -0.7, 0.85], size: 0.4, light: [7.5, 7.3, 7] },
  { at: [0.9, 0.25, 0.75], size: 0.22, light: [3.4, 3.6, 4] },
  { at: [0.1, 0.95, 0.35], size: 0.22, light: [2, 2, 2.1] },
].map(lamp => {
  const length = Math.hypot(...lamp.at);
  return { ...lamp, at: lamp.at.map(value => value / length) };
});

export function getLight(x, y, z) {
  const room = 0.75 - 0.35 * Math.max(z, 0);
  const light = [room, room, room * 1.03];
  for (const { at, size, light: lamp } of lamps) {
    // Rounding may lead beyond 1, where no angle is.
    const angle = Math.acos(clamp(x * at[0] + y * at[1] + z * at[2], -1, 1));
    const edge = clamp((size - angle) / (size * 0.45), 0, 1);
    const share = edge * edge * (3 - 2 * edge);
    for (let index = 0; index < 3; index++) light[index] += lamp[index] * share;
  }
  return light;
}

const clamp = (value, low, high) => Math.min(high, Math.max(low, value));

const ROWS = 48;
const COLUMNS = 192;

function sampleSky() {
  const cells = [];
  let total = 0;
  for (let row = 0; row < ROWS; row++)
    for (let column = 0; column < COLUMNS; column++) {
      const [r, g, b] = getLight(...toDirection((row + 0.5) / ROWS, (column + 0.5) / COLUMNS));
      total += (r + g + b) / 3;
      cells.push(total);
    }
  const directions = new Float32Array(SKY_SIZE * 6);
  for (let index = 0; index < SKY_SIZE; index++) {
    const wanted = ((index * 0.7548776662466927) % 1) * total;
    const cell = findCell(cells, wanted);
    const before = cells[cell - 1] ?? 0;
    const within = (wanted - before) / (cells[cell] - before);
    const row = (Math.floor(cell / COLUMNS) + ((index * 0.5698402909980532) % 1)) / ROWS;
    const direction = toDirection(row, ((cell % COLUMNS) + within) / COLUMNS);
    const light = getLight(...direction);
    // Each direction stands for the same amount of light, in its own colour.
    const brightness = (light[0] + light[1] + light[2]) / 3;
    const share = (2 * Math.PI * total) / (cells.length * brightness);
    directions.set([...direction, ...light.map(value => value * share)], index * 6);
  }
  return directions;
}

/** Equal steps of both numbers cover equal parts of the sky. */
function toDirection(height, turn) {
  const flat = Math.sqrt(1 - height * height);
  return [flat * Math.cos(turn * 2 * Math.PI), flat * Math.sin(turn * 2 * Math.PI), height];
}

function findCell(cells, wanted) {
  let [low, high] = [0, cells.length - 1];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (cells[middle] < wanted) low = middle + 1;
    else high = middle;
  }
  return low;
}

export const SKY_SIZE = 4096;
/**
 * Directions from which light comes, the more of them the brighter it is there: six numbers to each, the
 * direction and its light. Any of them that follow one another are spread over the whole sky.
 */
export const sky = sampleSky();
