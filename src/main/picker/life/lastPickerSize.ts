import { z } from 'zod';
import { isSameSize, type Size } from '../../../common/geometry';
import { logger } from '../../shell/logger';
import { loadFileSignal, updateFileSignal } from '../../shell/signalStore';

// The window of the last picker that was shown, from one run of the program to the next.

const key = 'last-picker-size';
const saveFileName = key;
const sizeSchema = z.object({ width: z.int().positive(), height: z.int().positive() });

export async function readLastPickerSize(): Promise<Size | undefined> {
  try {
    const { content } = await loadFileSignal(key, { saveFileName });
    return sizeSchema.safeParse(content).data;
  } catch (error) {
    logger.warn('[color-pick] the last size is unknown:', error);
    return undefined;
  }
}

export async function keepLastPickerSize({ width, height }: Size): Promise<void> {
  const content = { width, height };
  const last = await readLastPickerSize();
  if (last && isSameSize(last, content)) return;
  await updateFileSignal(key, { saveFileName, content, isLoaded: true });
}
