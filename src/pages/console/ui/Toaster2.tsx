import { Toaster, type ToasterProps } from 'sonner';
import { cn } from '../../kit/cn';
import { t } from '../../kit/translations';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';

const icon = (name: string, className: string) => (
  <MvDynamicIcon name={name} size={18} className={cn('shrink-0', className)} />
);

/** Where the page's toasts appear: short notices of one line. */
export function Toaster2({ position = 'bottom-center', offset = 32, ...rest }: ToasterProps) {
  return (
    <Toaster
      containerAriaLabel={t('TopBar.notices')}
      position={position}
      offset={offset}
      // In a pile, older ones of other lengths would look out behind the newest.
      expand
      icons={{
        success: icon('check-circle-filled', 'text-[#12ba92]'),
        info: icon('info-circle-filled', 'text-primary'),
        warning: icon('alert-circle-filled', 'text-[#ff9933]'),
        error: icon('cross-circle-filled', 'text-destructive'),
        loading: icon('loader-line', 'animate-spin text-primary'),
      }}
      toastOptions={{
        unstyled: true,
        classNames: {
          toast: cn(
            // A click is for what lies below.
            'pointer-events-none! flex min-h-9 w-max max-w-[790px] items-center justify-center gap-2 rounded-full bg-white px-4',
            'text-[#2b2b2c] text-[13px] whitespace-nowrap shadow-[0_1px_3px_#0000001f,0_4px_12px_#0000001a]',
            position.endsWith('center') && 'inset-x-0 mx-auto',
          ),
          title: 'truncate',
          loader: 'static! transform-none!',
        },
      }}
      {...rest}
    />
  );
}
