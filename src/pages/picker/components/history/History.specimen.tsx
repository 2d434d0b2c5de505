/*
 * Shows the history strip in both layouts. The working one keeps its own colours and selection, so
 * picking and deleting can be tried by hand.
 */
import { useState } from 'react';
import type { Specimen } from '../../../workbench/specimen';
import { History } from './History';

const colors = ['#e6543c', '#f2b134', '#ffffff', '#101018', '#3a7d44', '#2e55dd'];

export const HistoryInWork: Specimen = look => {
  const [shown, setShown] = useState(colors);
  const [selectedIndex, setSelectedIndex] = useState(1);
  return (
    <History
      {...look}
      {...{ selectedIndex }}
      colors={shown}
      layoutMode="work"
      onSelect={setSelectedIndex}
      onRemove={removed => setShown(shown.filter((_, index) => index !== removed))}
    />
  );
};

/**
 * The edit layout draws plain images instead of buttons, so the required onSelect is never called.
 */
export const HistoryInEdit: Specimen = look => (
  <History {...look} colors={colors} selectedIndex={-1} layoutMode="edit" onSelect={() => {}} />
);
