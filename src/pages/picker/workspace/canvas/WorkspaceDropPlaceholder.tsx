/*
 * Renders the gap as an empty row of the given height and reports when it is unmounted.
 */
import { useEffect, useRef } from 'react';

/** The gap where a dragged component will land. */
export function WorkspaceDropPlaceholder({
  index,
  height,
  onExit,
}: {
  index: number;
  height: number;
  onExit: () => void;
}) {
  const exit = useRef(onExit);
  useEffect(() => {
    exit.current = onExit;
  });
  // Runs at unmounting only; the ref supplies the callback of the latest render.
  useEffect(() => () => exit.current(), []);

  return (
    <li
      data-color-picker-drop-placeholder
      data-color-picker-drop-placeholder-index={index}
      data-color-picker-drop-placeholder-height={height}
      className="mx-2 rounded-lg bg-black/25"
      style={{ height }}
    />
  );
}
