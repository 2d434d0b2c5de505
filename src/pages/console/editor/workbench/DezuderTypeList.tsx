/*
 * Draws the side panel where the keys of a card are chosen. It offers the keys of one group that
 * the current device supports and reports each toggle as a whole new list of ids, which has to
 * come back through the props, as no selection is kept here. Once the card is full, unselected
 * items are disabled until a key is taken off. The header names the group by a fixed title for two
 * types and by its basic keys for the others.
 */
import { motion } from 'motion/react';
import type { ReactNode } from 'react';
import { Button } from '../../../kit/Button';
import { t, translateName } from '../../../kit/translations';
import { MvDynamicIcon } from '../../icons/MvDynamicIcon';
import { currentSupportedKeyMap } from '../../keys/devices';
import {
  DezuderType,
  morvaneDezuderTypeToBasicKeysMap,
  morvaneDezuderTypeToKeysMap,
  morvaneKeyIdToDetailsMap,
} from '../../keys/keyModel';
import { KeyPartIcons } from '../keyRow/KeyPartIcons';
import { MAX_VISIBLE_ROWS } from './DezuderModuleCard';
import { DezuderTypeItem, TYPE_LIST_SCROLL } from './DezuderTypeItem';

interface DezuderTypeListProps {
  type?: number;
  /** In the order of the card's rows. */
  selectedKeyIds?: readonly number[];
  /**
   * In pixels, and also the distance of the slide, so the panel starts and ends just outside its
   * place at the right edge. The exit slide needs an AnimatePresence around the panel.
   */
  width: number;
  /**
   * Receives the complete selection in row order, not just the key that changed.
   */
  onSelectedKeyIdsChange: (keyIds: number[]) => void;
  onClose: () => void;
}

/** Chooses the keys of a card among those of its group. */
export function DezuderTypeList({
  type = DezuderType.Cross,
  selectedKeyIds = [],
  width,
  onSelectedKeyIdsChange,
  onClose,
}: DezuderTypeListProps) {
  const supported = currentSupportedKeyMap.value;
  // A type without an entry gives an empty list, and the panel then shows only its header.
  const keyIds = (morvaneDezuderTypeToKeysMap.get(type) ?? []).filter(id => supported[id]);
  // Not a test for equality, because a module can hold more rows than its card shows. With five
  // keys selected, taking one off leaves four, and the card is still full.
  const isFull = selectedKeyIds.length >= MAX_VISIBLE_ROWS;
  // Removing keeps the order of the rest and adding appends: from [3, 7], toggling 3 gives [7] and
  // toggling 9 gives [3, 7, 9], so a new key gets the last row. The limit is not checked here; it
  // holds because the items that would exceed it are disabled.
  const toggle = (keyId: number) =>
    onSelectedKeyIdsChange(
      selectedKeyIds.includes(keyId)
        ? selectedKeyIds.filter(id => id !== keyId)
        : [...selectedKeyIds, keyId],
    );

  return (
    <motion.aside
      className="absolute inset-y-0 right-0 z-10 flex flex-col border-[#e5e5ea] border-l bg-white"
      style={{ width }}
      initial={{ x: width }}
      animate={{ x: 0, transition: { duration: 0.2, ease: 'easeOut' } }}
      exit={{ x: width, transition: { duration: 0.2, ease: 'easeIn' } }}
    >
      <header className="flex h-14 shrink-0 items-center gap-2 border-[#e5e5ea] border-b px-4">
        <Button
          type="button"
          variant="ghost"
          size="icon-sm"
          aria-label={t('DezuderTypeList.back')}
          onClick={onClose}
        >
          <MvDynamicIcon name="arrow-left-line" size={16} />
        </Button>
        <h2 className="font-semibold text-sm">{t('DezuderTypeList.title')}</h2>
        <GroupMarks type={type} />
      </header>
      <div className="flex-1 overflow-y-auto p-3" {...{ [TYPE_LIST_SCROLL]: 'true' }}>
        {keyIds.map(keyId => {
          const selected = selectedKeyIds.includes(keyId);
          return (
            <DezuderTypeItem
              key={keyId}
              keyId={keyId}
              selected={selected}
              disabled={isFull && !selected}
              onToggle={toggle}
            />
          );
        })}
      </div>
    </motion.aside>
  );
}

/** The keys that the group is named after. */
function GroupMarks({ type }: { type: number }) {
  if (type === DezuderType.Cross) {
    return <GroupTitle icon="d-pad">{t('DezuderTypeList.cross')}</GroupTitle>;
  }
  if (type === DezuderType.C1OrC2) {
    return <GroupTitle icon="c1-c2">{t('DezuderTypeList.c1OrC2')}</GroupTitle>;
  }
  // Filtered by the same support map as the items, so the header names no key that the device
  // lacks.
  return (morvaneDezuderTypeToBasicKeysMap.get(type) ?? [])
    .filter(keyId => currentSupportedKeyMap.value[keyId])
    .map(keyId => {
      // Only the first part of the name is shown. A key without details or name parts yields
      // undefined and draws nothing.
      const [part] = morvaneKeyIdToDetailsMap.get(keyId)?.nameTextIds ?? [];
      return (
        part && (
          <span
            key={keyId}
            className="flex items-center gap-1 rounded-md bg-[#5590ff]/5 px-2.5 py-1 text-[13px]"
          >
            <KeyPartIcons parts={[part]} />
            {translateName(part.textId ?? '')}
          </span>
        )
      );
    });
}

function GroupTitle({ icon, children }: { icon: string; children: ReactNode }) {
  return (
    <span className="flex items-center gap-1 text-[13px]">
      <MvDynamicIcon name={icon} size={24} />
      {children}
    </span>
  );
}
