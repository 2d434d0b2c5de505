import { transformAsync } from '@babel/core';
import type { Plugin } from 'vite';

/**
 * Lets every component follow the signals that it reads, also those read inside `t()` and other
 * functions. Without it a component has to call `useSignals()`, and silently stays stale if it does not.
 */
export function signalsInComponents(): Plugin {
  return {
    name: 'signals-in-components',
    // While the file still has its JSX, by which components are told from other functions.
    enforce: 'pre',
    transform: {
      filter: { id: /\/src\/pages\/.*\.tsx$/ },
      async handler(code, id) {
        const result = await transformAsync(code, {
          filename: id,
          babelrc: false,
          configFile: false,
          sourceMaps: true,
          parserOpts: { plugins: ['typescript', 'jsx'] },
          plugins: [['module:@preact/signals-react-transform', { mode: 'all' }]],
        });
        return result?.code ? { code: result.code, map: result.map } : undefined;
      },
    },
  };
}
