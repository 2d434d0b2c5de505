import type { NativeHandle } from '../nativeModule';
import type { Handle } from './systemLibraries';

/** Electron hands a window's handle out as the bytes of a number. */
export function readHandle(bytes: NativeHandle): Handle {
  return new DataView(bytes.buffer, bytes.byteOffset).getBigUint64(0, true);
}
