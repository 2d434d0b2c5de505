import type { ColorPickerComponentInstance, ColorPickerHomeTab } from './homeTab';

/** Null also when the tab begins with a component that this page does not know. */
export function getFirstKnownComponent({
  componentInstances,
  opaqueComponentInstances = [],
}: ColorPickerHomeTab): ColorPickerComponentInstance | null {
  const [first] = componentInstances.toSorted((a, b) => a.order - b.order);
  if (!first || opaqueComponentInstances.some(({ order }) => order <= first.order)) return null;
  return first;
}
