import '../src/bridge/testTransport';
import '../src/pages/kit/kit.css';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { bench, describe } from 'vitest';
import { updateLabLValue } from '../src/pages/picker/state/colors/activeColor';
import { createColorPickerMorvaneTargetRouter } from '../src/pages/picker/sync/routing/createColorPickerMorvaneTargetRouter';
import { LAB } from '../src/pages/picker/wheels/lab/LAB';
import { labVolumeData } from '../src/pages/picker/wheels/lab/labVolumeData';
import type { GamutMaskData } from '../src/workers/lab/gamutMask';
import type { LabSliceAnswer } from '../src/workers/lab/labSlice';

/*
 * A drag over all lightnesses on the largest Lab plane, beside as many frames of a page at rest. Each
 * lightness must be on the plane before the next one comes. Without a graphics card the processor draws
 * the plane, and a lightness that is shown for the first time takes twice as long. Run it in the page
 * project: npx vitest bench --run --project page bench/labDrag
 */

const FRAMES = 120;
const nextFrame = () => new Promise(requestAnimationFrame);
const once = { iterations: 3, time: 0, warmupTime: 0 };

let shownPlanes = 0;
globalThis.Worker = class extends Worker {
  constructor(...args: ConstructorParameters<typeof Worker>) {
    super(...args);
    this.addEventListener('message', ({ data }: MessageEvent<LabSliceAnswer>) => {
      if (data.type === 'frame') shownPlanes++;
    });
  }
};

await labVolumeData.ensure();
const gamutMask = labVolumeData.data.value as GamutMaskData;
const root = createRoot(document.body.appendChild(document.createElement('div')));

async function drag(): Promise<void> {
  for (let frame = 0; frame < FRAMES; frame++) {
    const before = shownPlanes;
    updateLabLValue(((frame + 0.5) / FRAMES) * 100);
    do await nextFrame();
    while (shownPlanes === before);
  }
}

describe.each(['hidden-gamut', 'full-gamut'] as const)('%s', mode => {
  const show = async () => {
    flushSync(() =>
      root.render(
        <LAB
          key={mode}
          gamutMask={gamutMask}
          scope={{ windowMode: 'temporary', tabId: 'tab', instanceId: 'panel' }}
          mode={mode}
          size="large"
          layoutMode="work"
          interactionPort={createColorPickerMorvaneTargetRouter()}
          onModeChange={() => {}}
        />,
      ),
    );
    while (shownPlanes === 0) await nextFrame();
  };

  bench(
    'at rest',
    async () => {
      for (let frame = 0; frame < FRAMES; frame++) await nextFrame();
    },
    { ...once, setup: show, warmupIterations: 1 },
  );
  bench('first lightness drag', drag, { ...once, iterations: 1, setup: show, warmupIterations: 0 });
  bench('lightness drag', drag, { ...once, setup: show, warmupIterations: 1 });
});
