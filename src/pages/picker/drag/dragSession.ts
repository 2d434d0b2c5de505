/** What is dragged. Its data tell drop targets which kind of drag it is. */
export interface DragSource {
  data: unknown;
  element: HTMLElement;
}

export interface PointerInput {
  clientX: number;
  clientY: number;
}

/** Where the drag was pressed, and where the pointer is now. */
interface DragLocation {
  initial: { input: PointerInput };
  current: { input: PointerInput };
}

export interface DragUpdate {
  source: DragSource;
  location: DragLocation;
}

/** Targets may lie in one another. Without `canDrop` a target takes every drag. */
export interface DropTarget {
  /** Is never entered by itself, only around a target inside it. */
  disabled?: boolean;
  canDrop?(drag: { source: DragSource }): boolean;
  onDragEnter?(drag: DragUpdate): void;
  onDragMove?(drag: DragUpdate): void;
  onDragLeave?(): void;
  onDrop?(drag: DragUpdate): void;
}

/** Follows drags wherever the pointer is; without `canMonitor` all of them. */
export interface DragMonitor {
  canMonitor?(drag: { source: DragSource }): boolean;
  onDragStart?(drag: DragUpdate): void;
  onDragMove?(drag: DragUpdate): void;
  onDragEnd?(drag: DragUpdate): void;
  onDragCancel?(drag: { source: DragSource }): void;
}

/** Components register once; `current` always holds the callbacks of their last render. */
interface Registered<T> {
  current: T;
}

interface RegisteredTarget extends Registered<DropTarget> {
  element: Element;
}

const targets = new Set<RegisteredTarget>();
const monitors = new Set<Registered<DragMonitor>>();
/** Under the pointer at the last update, outermost first. */
let entered: readonly RegisteredTarget[] = [];

/** Returns the function that removes it. */
export function registerDropTarget(target: RegisteredTarget): () => void {
  targets.add(target);
  return () => targets.delete(target);
}

/** Returns the function that removes it. */
export function registerMonitor(monitor: Registered<DragMonitor>): () => void {
  monitors.add(monitor);
  return () => monitors.delete(monitor);
}

export function dispatchDragStart(drag: DragUpdate): void {
  entered = [];
  tellMonitors('start', drag.source, monitor => monitor.onDragStart?.(drag));
}

/** Monitors hear of a move first; targets are left before others are entered. */
export function dispatchDragUpdate(drag: DragUpdate): void {
  tellMonitors('move', drag.source, monitor => monitor.onDragMove?.(drag));

  const before = new Set(entered);
  const now = new Set(findDropTargets(drag.location.current.input));
  entered = [...now];
  leave([...before].filter(target => !now.has(target)));
  for (const target of now) {
    if (!accepts(target, drag.source)) continue;
    if (before.has(target)) attempt('target move', () => target.current.onDragMove?.(drag));
    else attempt('target enter', () => target.current.onDragEnter?.(drag));
  }
}

/** The innermost target is dropped on last; monitors hear of the end after that. */
export function dispatchDragEnd(drag: DragUpdate): void {
  entered = [];
  for (const target of findDropTargets(drag.location.current.input)) {
    if (!accepts(target, drag.source)) continue;
    attempt('target onDrop', () => target.current.onDrop?.(drag));
  }
  tellMonitors('end', drag.source, monitor => monitor.onDragEnd?.(drag));
}

export function dispatchDragCancel(source: DragSource): void {
  const left = entered;
  entered = [];
  tellMonitors('cancel', source, monitor => monitor.onDragCancel?.({ source }));
  leave(left);
}

/** The innermost target at the point, after all that lie around it. */
function findDropTargets({ clientX, clientY }: PointerInput): readonly RegisteredTarget[] {
  for (const element of document.elementsFromPoint(clientX, clientY)) {
    const around = [...targets]
      .filter(target => target.element.contains(element))
      .sort((a, b) => (a.element.contains(b.element) ? -1 : 1));
    const innermost = around.findLastIndex(target => !target.current.disabled);
    if (innermost >= 0) return around.slice(0, innermost + 1);
  }
  return [];
}

/** Also targets that had refused the drag: their answer may have changed since they were entered. */
function leave(left: readonly RegisteredTarget[]): void {
  for (const target of left) {
    if (targets.has(target)) attempt('target leave', () => target.current.onDragLeave?.());
  }
}

function accepts({ current }: RegisteredTarget, source: DragSource): boolean {
  return (
    !current.canDrop || attempt('target canDrop', () => current.canDrop?.({ source })) === true
  );
}

/** Goes through a copy: what a monitor does may make components come and go. */
function tellMonitors(phase: string, source: DragSource, tell: (monitor: DragMonitor) => void) {
  for (const { current } of [...monitors]) {
    attempt(`monitor ${phase}`, () => {
      if (!current.canMonitor || current.canMonitor({ source })) tell(current);
    });
  }
}

/** One callback that fails must not stop the drag for the others. */
function attempt<T>(what: string, action: () => T): T | undefined {
  try {
    return action();
  } catch (error) {
    console.error(`[drag-session] ${what} threw:`, error);
    return undefined;
  }
}
