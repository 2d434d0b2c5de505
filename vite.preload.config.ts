import { defineConfig } from 'vite';

/** What Electron runs in each page before the page itself: one file, since the sandbox loads no others. */
export default defineConfig({
  publicDir: false,
  build: {
    ssr: 'src/desktop/electron/preload.ts',
    outDir: 'dist/main',
    emptyOutDir: false,
    rolldownOptions: { output: { format: 'cjs', entryFileNames: 'preload.cjs' } },
  },
});
