import { BuildInSceneId } from '../../src/common/preset/builtIn';
import type { TranslationKey } from '../../src/common/translations';
import { captureOne } from './functions/captureOne';
import { clipStudioPaint } from './functions/clipStudioPaint';
import { general } from './functions/general';
import { illustrator } from './functions/illustrator';
import { lightroom } from './functions/lightroom';
import { lightroomClassic } from './functions/lightroomClassic';
import { photoshop } from './functions/photoshop';
import { system } from './functions/system';
import type { TableEntry } from './functionTable';

export interface Application {
  id: BuildInSceneId;
  /** Stands in brackets before the names of its functions. */
  alias: string;
  aliasTextId?: TranslationKey;
  functions: TableEntry[];
}

export const applications: Application[] = [
  { id: BuildInSceneId.Photoshop, alias: 'Ps', functions: photoshop },
  { id: BuildInSceneId.CaptureOne, alias: 'C1', functions: captureOne },
  { id: BuildInSceneId.ClipStudioPaint, alias: 'CSP', functions: clipStudioPaint },
  { id: BuildInSceneId.Illustrator, alias: 'Ai', functions: illustrator },
  { id: BuildInSceneId.Lightroom, alias: 'Lr', functions: lightroom },
  { id: BuildInSceneId.LightroomClassic, alias: 'LrC', functions: lightroomClassic },
  {
    id: BuildInSceneId.General,
    alias: 'General',
    aliasTextId: 'idGeneral',
    functions: general,
  },
  { id: BuildInSceneId.System, alias: 'System', aliasTextId: 'idSystem', functions: system },
];
