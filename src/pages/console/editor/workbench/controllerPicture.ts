/*
 * Picks the picture of the controller by looking for a model name in its sku.
 */
import zerinCenterDefaultImage from '../../../../assets/controller/zerin_center_default-g0Wga6bF.png';

type PictureKey = 'kavo' | 'ovek' | 'zerin' | 'vesk';

/** All models share one picture so far. */
const subjectFrameImageMap: Readonly<Record<PictureKey, string>> = {
  kavo: zerinCenterDefaultImage,
  ovek: zerinCenterDefaultImage,
  zerin: zerinCenterDefaultImage,
  vesk: zerinCenterDefaultImage,
};

export function getSubjectFrameImage(sku: string): string {
  return subjectFrameImageMap[getSubjectFrameImageTypeBySku(sku)];
}

/**
 * Case does not matter, and the name may stand anywhere: "X-KAVO-2" gives 'kavo'. Text without one
 * of the three names, even an empty one, falls to 'vesk'.
 */
function getSubjectFrameImageTypeBySku(sku: string): PictureKey {
  const text = sku.toLowerCase();
  return (['kavo', 'ovek', 'zerin'] as const).find(model => text.includes(model)) ?? 'vesk';
}
