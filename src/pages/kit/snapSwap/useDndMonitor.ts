import { monitorForElements } from '@atlaskit/pragmatic-drag-and-drop/element/adapter';
import { useEffect, useRef } from 'react';

type MonitorOptions = Parameters<typeof monitorForElements>[0];

type DndMonitorOptions = Pick<
  MonitorOptions,
  'canMonitor' | 'onDragStart' | 'onDrag' | 'onDrop'
> & { enabled?: boolean };

/** Hears of every element drag in the page. The callbacks of the latest render count. */
export function useDndMonitor(options: DndMonitorOptions): void {
  const { enabled = true } = options;
  const latest = useRef(options);
  latest.current = options;

  useEffect(() => {
    if (!enabled) return;
    return monitorForElements({
      canMonitor: input => latest.current.canMonitor?.(input) ?? true,
      onDragStart: event => latest.current.onDragStart?.(event),
      onDrag: event => latest.current.onDrag?.(event),
      onDrop: event => latest.current.onDrop?.(event),
    });
  }, [enabled]);
}
