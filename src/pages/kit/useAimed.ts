import { useEffect, useLayoutEffect, useRef } from 'react';
import { createLookBack } from './lookBack';

/**
 * For things in a row that others may move on at any time: `atPress` tells what stood there when the hand that
 * has pressed last set out. What that hand itself is about to change, it knows: it calls `changesItself`.
 */
export function useAimed<Row extends readonly unknown[]>(row: Row) {
  const state = useRef({ rows: createLookBack<Row>(), atPress: row, isOwnChange: false }).current;
  useLayoutEffect(() => {
    // Nobody aims at an empty row.
    if (state.isOwnChange || !state.rows.latest()?.length) state.rows.forget();
    state.rows.see(row);
    state.isOwnChange = false;
  }, [state, row]);

  useEffect(() => {
    const controller = new AbortController();
    const onPress = ({ type, timeStamp }: Event) => {
      // Keys press what has the focus, and that can be seen.
      const seen = type === 'keydown' ? state.rows.latest() : state.rows.whenSetOut(timeStamp);
      if (seen) state.atPress = seen;
      // From here on, the hand has seen what has moved.
      state.rows.forgetOlder();
    };
    const options = { capture: true, signal: controller.signal };
    for (const type of ['pointerdown', 'keydown']) addEventListener(type, onPress, options);
    return () => controller.abort();
  }, [state]);

  return {
    atPress: () => state.atPress,
    changesItself: () => {
      state.isOwnChange = true;
    },
  };
}
