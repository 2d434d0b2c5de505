const LINE_WIDTH = 160;

/** Short enough for the page to load, with a line for each record, so that changes can be read. */
export function toCompactJson(value: unknown): string {
  return `${print(value, '')}\n`;
}

function print(value: unknown, indent: string): string {
  const line = JSON.stringify(value);
  const holdsRecords = Object.values(value ?? {}).some(field => typeof field === 'object');
  if (line.length <= LINE_WIDTH || !holdsRecords) return line;
  const inner = `${indent} `;
  if (Array.isArray(value)) {
    return `[\n${value.map(item => inner + print(item, inner)).join(',\n')}\n${indent}]`;
  }
  const fields = Object.entries(value as object).filter(([, field]) => field !== undefined);
  const lines = fields.map(
    ([name, field]) => `${inner}${JSON.stringify(name)}:${print(field, inner)}`,
  );
  return `{\n${lines.join(',\n')}\n${indent}}`;
}
