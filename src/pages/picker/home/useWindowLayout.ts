import { useEffect } from 'react';
import type { ColorPickConfigPayload } from '../../../common/picker/windowRecords';
import { MIN_PANEL_HEIGHT } from './usePanelResize';

/** Fits the window around the panel, and acknowledges a configuration once that is done. */
export function useWindowLayout(
  payload: ColorPickConfigPayload | undefined,
  panelHeight: number | undefined,
): void {
  const { revision, config } = payload ?? {};
  const width = config?.width;
  const height = panelHeight ?? config?.height;

  useEffect(() => {
    if (revision === undefined || !width || !height) return;
    void fitWindow(width, height).finally(() => api.colorPick.configApplied(revision));
  }, [revision, width, height]);

  useEffect(() => {
    const takeMouseInput = () => api.colorPick.setIgnoreMouseEvents(false);
    // A page that loads slowly, or again, finds its window shown already.
    takeMouseInput();
    return api.colorPick.onWindowDidShow(takeMouseInput);
  }, []);
}

async function fitWindow(width: number, height: number): Promise<void> {
  const bounds = await api.colorPick.setLayoutMetrics({
    contentWidth: width,
    contentHeight: height,
    minContentHeight: MIN_PANEL_HEIGHT,
    layoutMode: 'work',
  });
  if (!bounds) return;
  api.colorPick.reportSolidClientRects([
    { x: 0, y: 0, width: bounds.width, height: bounds.height },
  ]);
  await api.colorPick.applyLayoutBounds(bounds, { animate: false });
}
