import { defineConfig } from 'vite';

/** What runs in Node.js: the main process and the stand-in device service. */
export default defineConfig({
  publicDir: false,
  // To find and read these one file at a time would take a fifth of the start. Other packages stay outside.
  ssr: { noExternal: ['ws', 'x11', 'zod'] },
  build: {
    ssr: true,
    outDir: 'dist',
    emptyOutDir: false,
    sourcemap: true,
    target: 'node20',
    rolldownOptions: {
      input: {
        'main/index': 'src/main/index.ts',
        'main/hookThread': 'src/desktop/windows/hookThread.ts',
        'device-service/start': 'tests/device-service/start.ts',
        'device-service/tryProgram': 'tests/device-service/tryProgram.ts',
      },
    },
  },
});
