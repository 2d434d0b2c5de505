/*
 * Draws the keys of the current preset as one scrolling column of categories, with a strip of dots
 * beside it that jump to them. The categories pass from a signal through a deferred value, so
 * skeletons stand in until the rows are ready. Three things move the column: another preset, a
 * request for a key through the scroll signal, and a click on a dot. A requested key is found by
 * the data attribute that its row writes, a category by its position among the children of the
 * list.
 */
import './list.css';
import { useSignalEffect } from '@preact/signals-react';
import { useDeferredValue, useLayoutEffect, useRef } from 'react';
import { Button } from '../../../kit/Button';
import { cn } from '../../../kit/cn';
import { keepAim } from '../../../kit/steadyAim';
import { t, translateName } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { currentPresetConfigList, type ShownCategory } from '../../presets/categories';
import { currentPresetTableId } from '../../presets/currentPreset';
import { activeResourceKey } from '../../resources/resources';
import { Skeleton } from '../../ui/Skeleton';
import { scrollToMiddle, scrollToTop } from '../../ui/scrollList';
import { presetListAreaToPointClassNameMap, presetListAreaToThemeClassNameMap } from './areaLooks';
import { PresetListKey } from './PresetListKey';
import { presetListKeyScrollRequestSignal } from './presetListKeyScroll';

/**
 * The first render gets this empty list and so draws the skeletons; the real categories follow in
 * a deferred render.
 */
const NO_CATEGORIES: ShownCategory[] = [];

/** All keys of the preset, category by category. */
export function ListModeContainer() {
  const list = useRef<HTMLDivElement>(null);
  // So many rows are drawn beside other work, and not before the page answers.
  const categories = useDeferredValue(currentPresetConfigList.value, NO_CATEGORIES);
  // Deferred like the categories, so that the scroll reset below goes with the rows of the new
  // preset and not with the old ones that may still be on screen.
  const presetId = useDeferredValue(currentPresetTableId.value);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each preset begins at its top
  useLayoutEffect(() => {
    // A layout effect runs before the browser paints, so the new rows are not first seen at the
    // old offset.
    if (list.current) list.current.scrollTop = 0;
  }, [presetId]);

  // Also while the cards hide the list: the row is in view once the user comes back to it.
  useSignalEffect(() => {
    // Reading the value here subscribes the effect, and a new record runs it again even for the
    // same key. Without a request the id is undefined, which matches no row because the rows carry
    // numbers.
    const keyId = presetListKeyScrollRequestSignal.value?.keyId;
    const row = list.current?.querySelector(`[data-preset-list-key="${keyId}"]`);
    // A key that has no row in the list at this moment scrolls nothing.
    if (!list.current || !row) return;
    keepAim();
    scrollToMiddle(list.current, row);
  });
  // The index works as a child position because the categories are the only children of the list.
  // Another element before them would shift the target of each dot. Categories without a name get
  // no dot but still count: if the first has no name, the first dot carries index 1 and scrolls to
  // the second child.
  const showCategory = (index: number) => {
    const category = list.current?.children[index];
    if (list.current && category) scrollToTop(list.current, category);
  };

  return (
    <div
      className={cn(
        'flex h-full gap-2 text-foreground',
        // The view switch and the tabs of the panels float there.
        activeResourceKey.value ? 'pl-8' : 'pr-[52px] pl-18',
      )}
    >
      <div className="flex min-w-0 flex-1 flex-col">
        <div
          ref={list}
          data-preset-list-scroll="true"
          className="@container flex flex-1 flex-col overflow-y-auto bg-background [scrollbar-width:none]"
        >
          {categories.length > 0 ? (
            categories.map((category, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: categories have no other identity.
              <Category key={index} {...category} />
            ))
          ) : (
            <div className="flex flex-col items-center justify-center gap-2 py-5">
              <Skeleton className="h-40 w-full shrink-0" />
              <Skeleton className="h-100 w-full shrink-0" />
              <Skeleton className="h-50 w-full shrink-0" />
            </div>
          )}
        </div>
        <Button variant="ghost" className="my-2 self-center text-[#737780]">
          <MvDynamicIcon name="add-line" size={16} />
          {t('ListModeContainer.addOperation')}
        </Button>
      </div>
      <nav className="flex w-6 flex-col items-center justify-center gap-1">
        {categories.map(
          ({ name, presetListArea }, index) =>
            name && (
              <button
                // biome-ignore lint/suspicious/noArrayIndexKey: categories have no other identity.
                key={index}
                type="button"
                aria-label={translateName(name)}
                className="group flex size-6 items-center justify-center rounded-full"
                onClick={() => showCategory(index)}
              >
                <span
                  className={cn(
                    'flex size-2 items-center justify-center rounded-full opacity-60',
                    'transition group-hover:scale-125 group-hover:opacity-100',
                    presetListAreaToPointClassNameMap[presetListArea],
                  )}
                />
              </button>
            ),
        )}
      </nav>
    </div>
  );
}

/**
 * The heading depends on the name and the box on the keys, so a named category without keys shows
 * its heading alone, and no empty box is drawn.
 */
function Category({ name, presetListArea, items, foldItems }: ShownCategory) {
  // Fold items stand in the same box, after the ordinary ones. The key id is also the React key,
  // so an id may occur only once in the two lists together.
  const keyIds = [...items, ...foldItems];
  return (
    <section className="pt-3">
      {name && (
        <h2 className="mb-2 flex items-center gap-2 font-medium text-[13px]">
          <span
            className={cn(
              'flex size-3.5 items-center justify-center rounded-full',
              presetListAreaToPointClassNameMap[presetListArea],
            )}
          >
            <span className="size-1.5 rounded-full bg-white" />
          </span>
          {translateName(name)}
        </h2>
      )}
      {keyIds.length > 0 && (
        <div className={cn('list-box', presetListAreaToThemeClassNameMap[presetListArea])}>
          {keyIds.map(keyId => (
            <PresetListKey key={keyId} keyId={keyId} />
          ))}
        </div>
      )}
    </section>
  );
}
