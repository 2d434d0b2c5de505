import '../src/bridge/testTransport';
import '../src/pages/kit/kit.css';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { bench, describe } from 'vitest';
import { hue, updateHue } from '../src/pages/picker/state/colors/activeColor';
import { createColorPickerMorvaneTargetRouter } from '../src/pages/picker/sync/routing/createColorPickerMorvaneTargetRouter';
import { ColorWheelIndex } from '../src/pages/picker/wheels/ColorWheelIndex';

/*
 * A drag once round all hues on the largest wheels, beside as many frames of a page at rest. Each hue is
 * drawn within its frame, so both take the same time if the wheel holds the display's rate. Run it in the
 * page project: npx vitest bench --run --project page bench/wheelDrag
 */

const FRAMES = 120;
const nextFrame = () => new Promise(requestAnimationFrame);
const once = { iterations: 3, time: 0, warmupIterations: 1, warmupTime: 0 };

const root = createRoot(document.body.appendChild(document.createElement('div')));

describe.each([
  ['hsl', 'bar'],
  ['vhsv', 'bar'],
  ['vhsv', 'ring'],
] as const)('%s, %s', (mode, wheelStyle) => {
  const show = () =>
    flushSync(() =>
      root.render(
        <ColorWheelIndex
          key={mode + wheelStyle}
          scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: 'wheel' }}
          mode={mode}
          wheelStyle={wheelStyle}
          size="large"
          layoutMode="work"
          interactionPort={createColorPickerMorvaneTargetRouter()}
          onModeChange={() => {}}
        />,
      ),
    );

  bench(
    'at rest',
    async () => {
      for (let frame = 0; frame < FRAMES; frame++) await nextFrame();
    },
    { ...once, setup: show },
  );

  bench(
    'hue drag',
    async () => {
      for (let frame = 0; frame < FRAMES; frame++) {
        updateHue((hue.peek() + 360 / FRAMES) % 360);
        await nextFrame();
      }
    },
    { ...once, setup: show },
  );
});
