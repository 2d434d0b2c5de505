/**
 * The `size` colours that stand best for all of `counts`, a map from colours (red, green, blue and alpha,
 * one byte each) to how many pixels have them. The group that is most of a mixture is split in two, until
 * there are enough.
 */
export function reduceColors(counts, size) {
  const all = [...counts].map(([color, count]) => ({ color, count, bytes: toBytes(color) }));
  if (all.length <= size) return new Map(all.map(({ color }) => [color, color]));
  const groups = [describe(all)];
  while (groups.length < size) {
    groups.sort((a, b) => a.spread - b.spread);
    const { members, axis, mean } = groups.pop();
    const [low, high] = [[], []];
    for (const member of members) (member.bytes[axis] <= mean[axis] ? low : high).push(member);
    groups.push(describe(low), describe(high));
  }
  return new Map(
    groups.flatMap(({ members, mean }) => {
      const alpha = Math.round(mean[3]);
      const [red, green, blue] = mean.map(part => Math.round(alpha && (part / mean[3]) * 255));
      const color = ((red << 24) | (green << 16) | (blue << 8) | alpha) >>> 0;
      return members.map(member => [member.color, color]);
    }),
  );
}

/** Each part as strong as it is seen: the less opaque a colour is, the less the others matter. */
function toBytes(color) {
  const alpha = color & 255;
  const parts = [color >>> 24, (color >>> 16) & 255, (color >>> 8) & 255];
  return [...parts.map(part => (part * alpha) / 255), alpha];
}

/** What a group has in common, and along which byte it differs most. */
function describe(members) {
  const total = members.reduce((sum, { count }) => sum + count, 0);
  const average = read => members.reduce((sum, one) => sum + read(one) * one.count, 0) / total;
  const mean = [0, 1, 2, 3].map(index => average(({ bytes }) => bytes[index]));
  const variances = mean.map((middle, index) =>
    average(({ bytes }) => (bytes[index] - middle) ** 2),
  );
  const widest = Math.max(...variances);
  return { members, mean, axis: variances.indexOf(widest), spread: widest * total };
}
