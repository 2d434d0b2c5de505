import { dragWindowByRegions } from './dragWindowByRegions';
import { dropBrowserHabits } from './dropBrowserHabits';
import { filterKeys } from './filterKeys';
import { followPlace } from './followPlace';
import { guardWindowOpen } from './guardWindowOpen';
import { installPageTransport, type PageScriptSettings } from './installPageTransport';
import { decodeMessage, encodeMessage } from './messageCodec';
import { reportOutline } from './reportOutline';
import { resizeWindowByEdges } from './resizeWindowByEdges';

/**
 * What runs in every page before its own scripts. The functions travel as source text, so each
 * has to do with its arguments and what a browser offers.
 */
export function pageScript(settings: PageScriptSettings): string {
  const parts = [
    filterKeys,
    followPlace,
    guardWindowOpen,
    dropBrowserHabits,
    resizeWindowByEdges,
    dragWindowByRegions,
    reportOutline,
  ];
  return `{
    const settings = ${JSON.stringify(settings)};
    if (window === top) {
      const transport = (${installPageTransport})(settings, ${encodeMessage}, ${decodeMessage});
      for (const install of [${parts.join(',\n')}]) install(transport, settings);
    }
  }`;
}
