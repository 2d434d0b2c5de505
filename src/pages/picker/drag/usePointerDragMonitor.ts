import { useEffect, useLayoutEffect, useRef } from 'react';
import { type DragMonitor, registerMonitor } from './dragSession';

/** Follows all drags of the page that the monitor takes, as long as the component is there. */
export function usePointerDragMonitor(monitor: DragMonitor): void {
  const latest = useRef(monitor);
  useLayoutEffect(() => {
    latest.current = monitor;
  });
  useEffect(() => registerMonitor(latest), []);
}
