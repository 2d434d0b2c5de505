/** A window under a native drag must not let go of the mouse. */
export function shouldApplyMousePassThroughIgnoreState(state: {
  ignore: boolean;
  nativeWindowDragActive: boolean;
}): boolean {
  return !state.ignore || !state.nativeWindowDragActive;
}
