import { desktop } from '../../../desktop/current';
import type { NativeModule } from '../../../desktop/nativeModule';
import { loadNativeModules } from './nativeModules';

/** Windows: keys are taken for windows. */
export function keyIntercept(): NativeModule | undefined {
  return desktop.os === 'win32' ? loadNativeModules('color-pick-key-intercept') : undefined;
}

/** macOS: an event tap takes keys for places on the screen. */
export function cgSpaceIntercept(): NativeModule | undefined {
  return desktop.os === 'darwin' ? loadNativeModules('color-pick-cg-space-intercept') : undefined;
}
