import { t } from '../../kit/translations';

/** In place of the results of a search. */
export const NoResults = () => (
  <p className="flex h-40 items-center justify-center text-[#737780] text-[13px]">
    {t('BuiltIn.noSearchResults')}
  </p>
);
