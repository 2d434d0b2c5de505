import { fileURLToPath } from 'node:url';
import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';
import { assemblyScript } from './vite/assemblyScript';
import { signalsInComponents } from './vite/signalsInComponents';

const pageFile = (name: string) =>
  fileURLToPath(new URL(`src/pages/${name}.html`, import.meta.url));

/** The pages: one HTML file per kind of window. */
export default defineConfig({
  root: 'src/pages',
  base: './',
  plugins: [assemblyScript(), signalsInComponents(), react(), tailwindcss()],
  worker: { format: 'es' },
  build: {
    outDir: '../../dist/pages',
    emptyOutDir: true,
    sourcemap: true,
    // Pages come from the disk beside them.
    chunkSizeWarningLimit: 2000,
    rolldownOptions: {
      input: {
        picker: pageFile('picker'),
        console: pageFile('console'),
        portal: pageFile('portal'),
      },
      output: {
        // The picture of the controller brings its own mark against stale caches.
        assetFileNames: ({ originalFileNames }) =>
          originalFileNames.some(name => name.includes('/assets/controller/'))
            ? 'assets/[name][extname]'
            : 'assets/[name]-[hash][extname]',
      },
    },
  },
});
