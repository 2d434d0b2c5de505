import { defineConfig } from 'vite';

/** The main process: one Node.js program, its packages left outside. */
export default defineConfig({
  publicDir: false,
  build: {
    ssr: 'src/main/index.ts',
    outDir: 'dist/main',
    emptyOutDir: true,
    sourcemap: true,
    target: 'node20',
  },
});
