import { useEffect, useLayoutEffect, useRef } from 'react';
import { REACH_MS } from './steadyAim';

/**
 * For things in a row that others may move on at any time: `atPress` tells what stood there when the hand that
 * has pressed last set out. What that hand itself is about to change, it knows: it calls `changesItself`.
 */
export function useAimed<Row extends readonly unknown[]>(row: Row) {
  const state = useRef({ rows: [{ row, since: 0 }], atPress: row, isOwnChange: false }).current;
  useLayoutEffect(() => {
    const before = state.rows.at(-1)?.row;
    if (before === row) return;
    const now = performance.now();
    // Nobody aims at an empty row.
    const isKnown = state.isOwnChange || !before?.length;
    const oldest = state.rows.findLastIndex(({ since }) => since <= now - REACH_MS);
    state.rows = isKnown ? [] : state.rows.slice(Math.max(0, oldest));
    state.rows.push({ row, since: now });
    state.isOwnChange = false;
  }, [state, row]);

  useEffect(() => {
    const controller = new AbortController();
    const onPress = ({ type, timeStamp }: Event) => {
      // Keys press what has the focus, and that can be seen.
      const setOut = type === 'keydown' ? timeStamp : timeStamp - REACH_MS;
      const seen = state.rows.findLast(({ since }) => since <= setOut) ?? state.rows[0];
      if (seen) state.atPress = seen.row;
      // From here on, the hand has seen what has moved.
      state.rows = state.rows.slice(-1);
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
