/** A value field shows the value of its slider or the draft that the user types. */
export type ColorValueInputState = { status: 'display' } | { status: 'editing'; draft: string };

export type ColorValueInputEvent = { type: 'begin' | 'change'; draft: string } | { type: 'finish' };

export function reduceColorValueInputState(
  state: ColorValueInputState,
  event: ColorValueInputEvent,
): ColorValueInputState {
  if (state.status === 'display') {
    return event.type === 'begin' ? { status: 'editing', draft: event.draft } : state;
  }
  return event.type === 'finish'
    ? { status: 'display' }
    : { status: 'editing', draft: event.draft };
}
