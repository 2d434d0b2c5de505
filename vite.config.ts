import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

/** The pages: one HTML file per kind of window. */
export default defineConfig({
  root: 'src/pages',
  base: './',
  plugins: [react(), tailwindcss()],
  worker: { format: 'es' },
  build: {
    outDir: '../../dist/pages',
    emptyOutDir: true,
    sourcemap: true,
    rolldownOptions: {
      input: {
        picker: 'src/pages/picker.html',
      },
    },
  },
});
