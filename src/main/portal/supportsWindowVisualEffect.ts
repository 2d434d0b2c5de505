/** Whether the system can blur what lies behind a window: macOS 10.10, Windows 11 22H2 or later. */
export function supportsWindowVisualEffect(platform: unknown, systemVersion: unknown): boolean {
  if (typeof systemVersion !== 'string') return false;
  const parts = systemVersion.split('.');
  if (parts.includes('')) return false;
  const [major = Number.NaN, minor = 0, build = Number.NaN] = parts.map(Number);
  if (platform === 'win32') return Number.isFinite(build) && build >= 22621;
  if (platform !== 'darwin' || !Number.isFinite(major) || !Number.isFinite(minor)) return false;
  return major > 10 || (major === 10 && minor >= 10);
}
