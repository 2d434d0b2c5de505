import type { PointerEvent } from 'react';
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { usePanelResize } from './usePanelResize';
import { useWindowConfig } from './useWindowConfig';
import { useWindowLayout } from './useWindowLayout';

/** Tells what the window was told, and lets it be moved, pinned and resized by hand. */
export function WindowPanel({ windowId }: { windowId: number }) {
  const { payload, color, setPinned } = useWindowConfig();
  const resize = usePanelResize(payload?.config.height);
  useWindowLayout(payload, resize.panelHeight);
  if (!payload) return null;

  const { config, context, revision } = payload;
  const shownColor = color ?? config.color;
  const rows = [
    ['Mode', config.mode],
    ['Window', `${context.windowMode ?? 'not bound'}, no. ${windowId}`],
    ['Place', config.isResident ? 'pinned' : 'follows the cursor'],
    ['Revision', revision],
  ];

  return (
    <main
      className={cn(
        'absolute inset-x-0 flex flex-col overflow-hidden rounded-xl border border-white/10',
        'bg-[#2b2b2c] text-[13px] text-white select-none',
        resize.isHidden && 'invisible',
      )}
      style={{ top: resize.top, height: resize.height }}
      onPointerEnter={() => api.colorPick.reportPointerHover(true)}
      onPointerLeave={() => api.colorPick.reportPointerHover(false)}
    >
      <Edge side="top" onGrab={resize.grab} />
      <header
        className="flex cursor-move items-center justify-between py-2 pr-2 pl-3"
        onPointerDown={dragWindow}
      >
        <span className="font-medium">Color picker</span>
        <Button
          size="xs"
          onPointerDown={event => event.stopPropagation()}
          onClick={() => setPinned(!config.isResident)}
        >
          {config.isResident ? 'Unpin' : 'Pin'}
        </Button>
      </header>
      <div className="mx-3 h-16 shrink-0 rounded-lg" style={{ background: shownColor }} />
      <dl className="grid grid-cols-[auto_1fr] gap-x-4 gap-y-1.5 p-3">
        <dt className="text-white/50">Color</dt>
        <dd className="font-mono">{shownColor}</dd>
        {rows.map(([name, value]) => (
          <div key={name} className="contents">
            <dt className="text-white/50">{name}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <Edge side="bottom" onGrab={resize.grab} />
    </main>
  );
}

function Edge({
  side,
  onGrab,
}: {
  side: 'top' | 'bottom';
  onGrab: (side: 'top' | 'bottom', event: PointerEvent) => void;
}) {
  return (
    <div
      className={cn(
        'absolute inset-x-0 h-1.5 cursor-ns-resize',
        side === 'top' ? 'top-0' : 'bottom-0',
      )}
      onPointerDown={event => onGrab(side, event)}
    />
  );
}

/** The page moves its window itself; the main process only hears of the beginning and the end. */
function dragWindow({ currentTarget, pointerId, clientX, clientY }: PointerEvent): void {
  const handle = currentTarget as HTMLElement;
  const move = ({ screenX, screenY }: globalThis.PointerEvent) =>
    api.colorPick.setPosition(screenX - clientX, screenY - clientY, { dragging: true });
  handle.setPointerCapture(pointerId);
  handle.addEventListener('pointermove', move);
  handle.addEventListener(
    'lostpointercapture',
    () => {
      handle.removeEventListener('pointermove', move);
      api.colorPick.finishMove();
    },
    { once: true },
  );
  api.colorPick.startMove();
}
