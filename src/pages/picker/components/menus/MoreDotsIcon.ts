import { createMvIcon } from '../../../kit/icons/createMvIcon';
import { line } from '../../../kit/icons/line';

/** For a button that opens a menu. */
export const MoreDotsIcon = createMvIcon('more-dots', [
  line('M11 24v.01M24 24v.01M37 24v.01', { width: 6 }),
]);
