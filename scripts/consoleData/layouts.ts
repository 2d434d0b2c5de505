import type { Layout } from './layout';
import { photoshop } from './layouts/photoshop';

export const layouts: Layout[] = [photoshop];
