import '../src/bridge/testTransport';
import '../src/pages/kit/kit.css';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { bench, describe } from 'vitest';
import { hue, updateHue } from '../src/pages/picker/state/colors/activeColor';
import { createColorPickerMorvaneTargetRouter } from '../src/pages/picker/sync/routing/createColorPickerMorvaneTargetRouter';
import { ColorWheelIndex } from '../src/pages/picker/wheels/ColorWheelIndex';
import type { StaticLayerAnswer } from '../src/workers/wheels/colorWheelStatic';

/*
 * A drag once round all hues on the largest wheels, beside as many frames of a page at rest. Each hue
 * must be on the wheel before the next one comes, so both take the same time only if the wheel holds
 * the display's rate and never falls behind. Run it in the page project:
 * npx vitest bench --run --project page bench/wheelDrag
 */

const FRAMES = 120;
const nextFrame = () => new Promise(requestAnimationFrame);
const once = { iterations: 3, time: 0, warmupIterations: 1, warmupTime: 0 };

let shownHue: number | undefined;
globalThis.Worker = class extends Worker {
  constructor(...args: ConstructorParameters<typeof Worker>) {
    super(...args);
    this.addEventListener('message', ({ data: { layer } }: MessageEvent<StaticLayerAnswer>) => {
      if (layer.type === 'center') shownHue = layer.hue;
    });
  }
};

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
        do await nextFrame();
        while (shownHue !== hue.peek());
      }
    },
    { ...once, setup: show },
  );
});
