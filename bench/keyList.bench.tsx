import '../src/bridge/testTransport';
import '../src/pages/kit/kit.css';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { bench } from 'vitest';
import { draggingAssignSource } from '../src/pages/console/assign/draggedAssignment';
import { ListModeContainer } from '../src/pages/console/editor/list/ListModeContainer';
import { showShippedPreset } from '../src/pages/console/testing/shippedData';
import { TooltipProvider } from '../src/pages/console/ui/Tooltip';

/*
 * The list with all keys of a shipped preset: a scroll over its whole height, and the begin and end of
 * drags, at which every key shows whether it takes the function. Each beside as many frames of a page at
 * rest. Run it in the page project: npx vitest bench --run --project page bench/keyList
 */

const FRAMES = 120;
const nextFrame = () => new Promise(requestAnimationFrame);
const once = { iterations: 3, time: 0, warmupTime: 0 };

showShippedPreset();
const root = createRoot(document.body.appendChild(document.createElement('div')));
flushSync(() =>
  root.render(
    <TooltipProvider>
      <div style={{ height: 800, width: 1200 }}>
        <ListModeContainer />
      </div>
    </TooltipProvider>,
  ),
);
const list = document.querySelector('[data-preset-list-scroll]') as HTMLElement;
while (!list.querySelector('[data-preset-list-key]')) await nextFrame();

const overFrames = (step: (frame: number) => void) => async () => {
  for (let frame = 0; frame < FRAMES; frame++) {
    step(frame);
    await nextFrame();
  }
};

bench(
  'at rest',
  overFrames(() => {}),
  once,
);

bench(
  'scroll',
  overFrames(frame => {
    list.scrollTop = ((list.scrollHeight - list.clientHeight) * frame) / FRAMES;
  }),
  once,
);

bench(
  'a drag that begins or ends in each frame',
  overFrames(frame => {
    draggingAssignSource.value =
      frame % 2 ? null : { kind: 'built-in-function', builtInFunctionId: 1, keyType: 'key' };
  }),
  once,
);
