import { cn } from '../../kit/cn';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';

/** Stands beside what is chosen now, in every menu and list of choices. */
export const ChosenMark = ({ className }: { className?: string }) => (
  <MvDynamicIcon
    name="check-circle-filled"
    size={16}
    className={cn('shrink-0 text-primary', className)}
  />
);
