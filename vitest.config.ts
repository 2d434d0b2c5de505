import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from './src/desktop/chromium/findChromium';
import { assemblyScript } from './vite/assemblyScript';
import { signalsInComponents } from './vite/signalsInComponents';

const nodeTests = '**/*.test.ts';
const pageTests = '**/*.page.test.{ts,tsx}';
const systemTests = 'tests/**/*.system.test.ts';

const pagePackages = [
  '@atlaskit/pragmatic-drag-and-drop/combine',
  '@atlaskit/pragmatic-drag-and-drop/element/adapter',
  '@atlaskit/pragmatic-drag-and-drop/element/disable-native-drag-preview',
  '@atlaskit/pragmatic-drag-and-drop/element/set-custom-native-drag-preview',
  '@preact/signals-react',
  '@preact/signals-react/runtime',
  'class-variance-authority',
  'clsx',
  'dequal',
  'embla-carousel-react',
  'embla-carousel-wheel-gestures',
  'fflate',
  'motion/react',
  'mutative',
  'radix-ui',
  'react',
  'react-dom',
  'react-dom/client',
  'react/jsx-dev-runtime',
  'sonner',
  'tailwind-merge',
  'zod',
];

/** Only what hangs takes as long, however busy the machine is: no test has a limit of its own. */
const patience = {
  testTimeout: 120_000,
  hookTimeout: 120_000,
  expect: { poll: { timeout: 60_000 } },
};

/**
 * Three layers: rules and main-process modules in Node ("unit"), pages in a real Chromium ("page",
 * files named *.page.test.tsx), the built program with the stand-in device service ("system").
 */
export default defineConfig({
  test: {
    // What a good test writes to the console is noise.
    silent: 'passed-only',
    projects: [
      {
        plugins: [assemblyScript()],
        test: {
          name: 'unit',
          environment: 'node',
          include: [`src/${nodeTests}`, `tests/${nodeTests}`],
          exclude: [pageTests, systemTests],
          ...patience,
          sequence: { shuffle: { tests: true } },
          // A process for each file would take half the time. Only in one do native libraries see the
          // screen that a benchmark sets.
          pool: process.argv.includes('bench') ? 'forks' : 'threads',
        },
      },
      {
        plugins: [assemblyScript(), signalsInComponents(), react(), tailwindcss()],
        // Known from the start: a package that Vite finds later makes it reload running tests.
        optimizeDeps: { include: pagePackages },
        test: {
          name: 'page',
          // One layer after the other: side by side they would only slow each other down.
          sequence: { groupOrder: 1 },
          include: [`src/${pageTests}`],
          setupFiles: 'src/pages/testing/startWithoutPointer.ts',
          ...patience,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: { executablePath: findChromium() } }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        test: {
          name: 'system',
          environment: 'node',
          sequence: { groupOrder: 2 },
          include: [systemTests],
          ...patience,
        },
      },
    ],
  },
});
