/*
 * Gives the page one shared signal for the user's settings: computed views read the loading state,
 * the content and the language out of it, and the setter writes a new value back into it.
 */
import { computed } from '@preact/signals-react';
import type { FileSyncValue } from '../../common/fileSyncValue';
import { userConfigSaveFileName, userConfigSignalKey } from '../../common/userConfig';
import { createIpcSignal } from './createIpcSignal';

type UserConfig = Record<string, unknown>;

const userConfigSignal = createIpcSignal<FileSyncValue<UserConfig>>(userConfigSignalKey, {
  saveFileName: userConfigSaveFileName,
  content: {},
});

/**
 * The starting value has no `isLoaded`, so a missing flag counts as still loading.
 */
export const userConfigIsLoading = computed(() => userConfigSignal.value.isLoaded !== true);
export const userConfig = computed(() => userConfigSignal.value.content);
export const userConfigLanguageCode = computed(() => {
  const { language } = userConfig.value;
  return typeof language === 'string' ? language : '';
});

export function getUserConfig(key: string): unknown {
  return userConfig.value[key];
}

/** Only once the configuration has loaded: before, a set would just ask for the file again. */
export function setUserConfig(key: string, value: unknown): void {
  const current = userConfigSignal.peek();
  // New objects at both levels, since a signal notifies its readers only when it gets a different
  // value.
  userConfigSignal.value = { ...current, content: { ...current.content, [key]: value } };
}
