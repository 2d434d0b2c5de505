import { useSignalEffect } from '@preact/signals-react';
import { setLanguageFromUserConfig } from './language';
import { logger } from './logger';

/** Mounted at the root of every page; keeps its language in step with the user's settings. */
export function LanguageSync(): null {
  useSignalEffect(() => {
    setLanguageFromUserConfig().catch(error =>
      logger.error('[language] the language could not be set:', error),
    );
  });
  return null;
}
