/** "12:00:00.001" in local time. */
export function formatLogTimestamp(milliseconds: number): string {
  const time = new Date(milliseconds);
  const pad = (value: number, length = 2) => String(value).padStart(length, '0');
  const clock = [time.getHours(), time.getMinutes(), time.getSeconds()].map(part => pad(part));
  return `${clock.join(':')}.${pad(time.getMilliseconds(), 3)}`;
}

/** The device service counts in microseconds. */
export function formatTimestamp(microseconds: number): string {
  return formatLogTimestamp(Math.floor(microseconds / 1000));
}
