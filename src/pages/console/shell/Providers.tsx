import type { ReactNode } from 'react';
import { NumberKeyboardProvider } from '../../kit/numberKeyboard/NumberKeyboardProvider';
import { PortalWindowProvider } from '../../kit/portal/PortalWindowProvider';
import { TooltipProvider } from '../ui/Tooltip';

export function Providers({ children }: { children: ReactNode }) {
  return (
    <NumberKeyboardProvider>
      <PortalWindowProvider>
        <TooltipProvider>{children}</TooltipProvider>
      </PortalWindowProvider>
    </NumberKeyboardProvider>
  );
}
