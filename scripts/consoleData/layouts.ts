import type { Layout } from './layout';
import { captureOne } from './layouts/captureOne';
import { clipStudioPaint } from './layouts/clipStudioPaint';
import { lightroom } from './layouts/lightroom';
import { lightroomClassic } from './layouts/lightroomClassic';
import { photoshop } from './layouts/photoshop';

export const layouts: Layout[] = [
  photoshop,
  ...clipStudioPaint,
  ...captureOne,
  ...lightroomClassic,
  ...lightroom,
];
