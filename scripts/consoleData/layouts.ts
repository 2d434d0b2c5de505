import type { Layout } from './layout';
import { avidMediaComposer } from './layouts/avidMediaComposer';
import { capcut } from './layouts/capcut';
import { captureOne } from './layouts/captureOne';
import { clipStudioPaint } from './layouts/clipStudioPaint';
import { davinciResolve } from './layouts/davinciResolve';
import { finalCutPro } from './layouts/finalCutPro';
import { lightroom } from './layouts/lightroom';
import { lightroomClassic } from './layouts/lightroomClassic';
import { maxMsp } from './layouts/maxMsp';
import { medibangPaintPro } from './layouts/medibangPaintPro';
import { photoshop } from './layouts/photoshop';
import { premiere } from './layouts/premiere';
import { toonBoomHarmony } from './layouts/toonBoomHarmony';

export const layouts: Layout[] = [
  photoshop,
  ...clipStudioPaint,
  ...davinciResolve,
  ...premiere,
  ...captureOne,
  ...finalCutPro,
  capcut,
  ...toonBoomHarmony,
  avidMediaComposer,
  ...lightroomClassic,
  maxMsp,
  medibangPaintPro,
  ...lightroom,
];
