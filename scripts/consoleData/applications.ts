import type { BuildInSceneId } from '../../src/common/preset/builtIn';
import type { TranslationKey } from '../../src/common/translations';
import { capcut } from './functions/capcut';
import { captureOne } from './functions/captureOne';
import { clipStudioPaint } from './functions/clipStudioPaint';
import { davinciResolve } from './functions/davinciResolve';
import { finalCutPro } from './functions/finalCutPro';
import { general } from './functions/general';
import { illustrator } from './functions/illustrator';
import { lightroom } from './functions/lightroom';
import { lightroomClassic } from './functions/lightroomClassic';
import { maxMsp } from './functions/maxMsp';
import { photoshop } from './functions/photoshop';
import { premiere } from './functions/premiere';
import { system } from './functions/system';
import type { TableEntry } from './functionTable';

export interface Application {
  /** Stands in brackets before the names of its functions. */
  alias: string;
  aliasTextId?: TranslationKey;
  functions: TableEntry[];
}

export const applications: Record<BuildInSceneId, Application> = {
  photoshop: { alias: 'Ps', functions: photoshop },
  capcut: { alias: 'Cc', functions: capcut },
  'capture-one': { alias: 'C1', functions: captureOne },
  'clip-studio-paint': { alias: 'CSP', functions: clipStudioPaint },
  'davinci-resolve': { alias: 'Dv', functions: davinciResolve },
  'final-cut-pro': { alias: 'FCP', functions: finalCutPro },
  illustrator: { alias: 'Ai', functions: illustrator },
  lightroom: { alias: 'Lr', functions: lightroom },
  'lightroom-classic': { alias: 'LrC', functions: lightroomClassic },
  'max-msp': { alias: 'Max', functions: maxMsp },
  premiere: { alias: 'Pr', functions: premiere },
  general: { alias: 'General', aliasTextId: 'idGeneral', functions: general },
  system: { alias: 'System', aliasTextId: 'idSystem', functions: system },
};
