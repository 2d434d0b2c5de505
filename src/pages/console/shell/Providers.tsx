import type { ReactNode } from 'react';
import { NumberKeyboardProvider } from '../../kit/numberKeyboard/NumberKeyboardProvider';
import { PortalWindowProvider } from '../../kit/portal/PortalWindowProvider';
import { CommonConfirmModalProvider } from '../ui/ConfirmModal';
import { TooltipProvider } from '../ui/Tooltip';

export function Providers({ children }: { children: ReactNode }) {
  return (
    <NumberKeyboardProvider>
      <PortalWindowProvider>
        <CommonConfirmModalProvider>
          <TooltipProvider>{children}</TooltipProvider>
        </CommonConfirmModalProvider>
      </PortalWindowProvider>
    </NumberKeyboardProvider>
  );
}
