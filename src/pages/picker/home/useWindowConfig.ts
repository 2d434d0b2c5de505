/*
 * Keeps a window's configuration and colour in React state, fed both by events and by a direct
 * request. Both ways of getting a configuration go through one function that refuses older
 * revisions, so the order in which they arrive does not matter.
 */
import { useCallback, useEffect, useState } from 'react';
import { colorInfoToHex } from '../../../common/color/colorInfoConversions';
import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';

/** The newest configuration of this window, and the last colour of the host application. */
export function useWindowConfig() {
  const [payload, setPayload] = useState<ColorPickConfigPayload>();
  const [color, setColor] = useState<string>();

  const take = useCallback((next: ColorPickConfigPayload) => {
    // With revision 7 held, a late answer with 6 is dropped; another 7 or an 8 is taken.
    setPayload(current => (current && current.revision > next.revision ? current : next));
  }, []);
  const setPinned = async (isResident: boolean) => {
    await api.colorPick.updateConfig({ isResident }, { publishPinnedLocation: isResident });
    // Reads the result back instead of assuming it, so the state holds what the main process
    // keeps.
    take(await api.colorPick.getConfig());
  };

  useEffect(() => {
    const stopConfig = api.colorPick.onConfigChange(take);
    const stopColor = api.colorPick.onColorUpdate(({ colorInfo }) => {
      if (colorInfo) setColor(colorInfoToHex(colorInfo.foreColor));
    });
    // Asked for after subscribing, so no change falls between the two.
    void api.colorPick.getConfig().then(take);
    api.colorPick.colorUpdateReady();
    return () => {
      stopConfig();
      stopColor();
    };
  }, [take]);
  return { payload, color, setPinned };
}
