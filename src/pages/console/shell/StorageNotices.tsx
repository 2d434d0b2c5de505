/*
 * Turns the shared storage signals into toasts. Lasting trouble has one toast under a fixed id,
 * which is rewritten as the state changes; a damaged file has a toast of its own and a flag that
 * is cleared once told.
 */
import { computed, useSignalEffect } from '@preact/signals-react';
import { useRef } from 'react';
import { toast } from 'sonner';
import { DAMAGED_FILE_SIGNAL_KEY } from '../../../common/storageState';
import type { TranslationKey } from '../../../common/translations';
import { createSharedSignal } from '../../kit/createSharedSignal';
import { storageState } from '../../kit/storageState';
import { t } from '../../kit/translations';
import { userConfigIsLoading } from '../../kit/userConfig';
import { sceneList } from '../presets/sceneList';

const TROUBLE_ID = 'storage-trouble';
const NOTICE_MS = 6000;

const hasDamagedFile = createSharedSignal(DAMAGED_FILE_SIGNAL_KEY, false);
const trouble = computed<TranslationKey | undefined>(() => {
  // Unreadable goes before unsaved when both are true.
  if (storageState.value.isUnreadable) return 'Storage.unreadable';
  return storageState.value.isUnsaved ? 'Storage.unsaved' : undefined;
});
const hasContent = computed(() => !userConfigIsLoading.value && sceneList.value.length > 0);

/** Says once what is wrong with the files, and for as long as the window is empty because of it. */
export function StorageNotices(): null {
  // The trouble of the previous run, kept in a ref so that writing it starts no render.
  const told = useRef<TranslationKey>(undefined);
  useSignalEffect(() => {
    if (trouble.value) {
      // Reading `hasContent` here makes the effect run again when content arrives: the same toast
      // then changes from endless to 6000 ms.
      const duration = hasContent.value ? NOTICE_MS : Number.POSITIVE_INFINITY;
      toast.warning(<Text of={trouble.value} />, { id: TROUBLE_ID, duration });
    } else if (told.current === 'Storage.unsaved') {
      toast.success(<Text of="Storage.savedAgain" />, { id: TROUBLE_ID, duration: NOTICE_MS });
    } else {
      // Trouble with reading ends silently; at the first run there is no toast yet, and this does
      // nothing.
      toast.dismiss(TROUBLE_ID);
    }
    told.current = trouble.value;
  });
  useSignalEffect(() => {
    if (!hasDamagedFile.value) return;
    toast.warning(<Text of="Storage.damaged" />, { duration: NOTICE_MS });
    // Runs the effect once more, which then stops at the check above.
    hasDamagedFile.value = false;
  });
  return null;
}

/** Follows the language, which is not known yet when the first notices appear. */
const Text = ({ of }: { of: TranslationKey }) => <>{t(of)}</>;
