/*
 * Holds back the window's content until both the user config has loaded and the language is ready,
 * and draws a pulse of placeholder blocks in the shape of the title bar, the page dots and the tab
 * strip meanwhile.
 */
import type { ReactNode } from 'react';
import { languageIsReady } from '../../kit/language';
import { userConfigIsLoading } from '../../kit/userConfig';
import { Skeleton } from '../ui/Skeleton';

/** Grey blocks stand where the window's parts will be, until settings and language are there. */
export function MainWindowSkeleton({ children }: { children: ReactNode }) {
  // Children are not mounted before both conditions hold, so their effects do not run early
  // either: with the config loaded but no language yet, the blocks remain. Should either condition
  // turn back, the children would be unmounted and lose their state.
  if (!userConfigIsLoading.value && languageIsReady.value) return children;
  return (
    <div className="flex h-full flex-col" aria-busy>
      <div className="app-drag flex h-14 items-center gap-2 border-border border-b px-4">
        <Skeleton className="mr-auto h-9 w-[148px] in-data-[platform=mac]:ml-[72px]" />
        <Skeleton className="h-9 w-[220px]" />
        <Skeleton className="size-8" />
        <Skeleton className="size-8 rounded-full" />
        <Skeleton className="size-8 in-data-[platform=mac]:hidden" />
        <Skeleton className="size-8 in-data-[platform=mac]:hidden" />
      </div>
      <div className="flex grow">
        <div className="flex flex-col justify-center gap-1 pl-4">
          <Skeleton className="size-9" />
          <Skeleton className="size-9" />
        </div>
        <div className="grow" />
        <div className="my-4 w-px bg-border" />
        <div className="flex w-[53px] flex-col items-center gap-2 pt-4">
          <Skeleton className="size-9" />
          <Skeleton className="size-9" />
          <Skeleton className="size-9" />
          <Skeleton className="size-9" />
        </div>
      </div>
    </div>
  );
}
