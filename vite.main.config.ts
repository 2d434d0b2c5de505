import { defineConfig, type Plugin } from 'vite';

/**
 * The larger half of the package "x11", which nothing here calls: to read it would keep Chromium waiting.
 * It stays where it is installed.
 */
const unusedX11: Plugin = {
  name: 'unused-x11',
  enforce: 'pre',
  resolveId: {
    filter: {
      id: /^\.\/(fdpass-bun|keysyms|xserver|ext\/(?!big-requests|composite|randr|res|shape|xinput|xtest))/,
    },
    handler: id => ({ id: `x11/lib/${id.slice(2)}`, external: true }),
  },
};

/** What runs in Node.js: the main process and the stand-in device service. */
export default defineConfig({
  publicDir: false,
  plugins: [unusedX11],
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
