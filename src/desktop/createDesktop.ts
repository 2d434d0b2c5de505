import type { Desktop } from './desktop';
import { noSystemInput, type SystemInput } from './systemInput';

interface DesktopOptions {
  log(level: 'info' | 'warn' | 'error', text: string, error?: unknown): void;
}

/**
 * Electron's, when that runs this process, as on Windows and macOS. What the others need is not loaded:
 * in a plain Node.js the package "electron" would fetch its program.
 */
export async function createDesktop({ log }: DesktopOptions): Promise<Desktop> {
  if (!process.versions.electron) {
    const { createChromiumDesktop } = await import('./chromium/createChromiumDesktop');
    return createChromiumDesktop({ log });
  }
  const { createElectronDesktop } = await import('./electron/createElectronDesktop');
  const os = process.platform === 'darwin' ? 'darwin' : 'win32';
  return createElectronDesktop({ os, system: await connectSystem(os, log), log });
}

/** Pickers work without it, only not in all that they can. */
async function connectSystem(
  os: 'darwin' | 'win32',
  log: DesktopOptions['log'],
): Promise<SystemInput> {
  try {
    if (os === 'darwin') return (await import('./mac/macInput')).createMacInput();
    return (await import('./windows/windowsInput')).createWindowsInput();
  } catch (error) {
    log('error', '[desktop] the functions of the system cannot be called:', error);
    return noSystemInput;
  }
}
