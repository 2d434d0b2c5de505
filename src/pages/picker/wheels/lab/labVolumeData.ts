/*
 * Fetches the WebAssembly code of the gamut masks and the print boundary, and holds both for the
 * whole page in signals. Nothing is fetched until `ensure` is first called; it then moves the
 * state through `loading` to `ready` or `failed`.
 */
import { signal } from '@preact/signals-react';
import boundaryAddress from '../../../../assets/gamut/printBoundary.bin?url';
import codeAddress from '../../../../workers/lab/assembly/gamutMask.ts?assembly';
import type { GamutMaskData } from '../../../../workers/lab/gamutMask';
import { logger } from '../../../kit/logger';

export type LabLoadState = 'idle' | 'loading' | 'ready' | 'failed';

/** Loads what all Lab planes of the page need, once. After a failure the next call tries again. */
export function createLABVolumeDataLoader<Data>(load: () => Promise<Data>) {
  const state = signal<LabLoadState>('idle');
  const data = signal<Data | null>(null);

  async function ensure(): Promise<void> {
    // Read with `peek`, so that an effect calling this does not come to depend on the state. A
    // call during a load resolves at once, before the data is there: watch `state` instead.
    if (state.peek() === 'loading' || state.peek() === 'ready') return;
    state.value = 'loading';
    try {
      // Set before the state, so that whoever sees `ready` finds the data.
      data.value = await load();
      state.value = 'ready';
    } catch (error) {
      logger.error('[color-pick] the gamut masks could not be loaded:', error);
      state.value = 'failed';
    }
  }

  return { state, data, ensure };
}

export const labVolumeData = createLABVolumeDataLoader(loadGamutMaskData);

async function loadGamutMaskData(): Promise<GamutMaskData> {
  const [code, boundary] = await Promise.all([codeAddress, boundaryAddress].map(fetchBytes));
  return {
    code: await WebAssembly.compile(code as ArrayBuffer),
    boundary: new Uint8Array(boundary as ArrayBuffer),
  };
}

async function fetchBytes(address: string): Promise<ArrayBuffer> {
  const response = await fetch(address);
  // `fetch` does not reject on a status such as 404; without this the error page would be taken
  // for data.
  if (!response.ok) throw new Error(`${address}: ${response.status}`);
  return response.arrayBuffer();
}
