/*
 * Wraps the page in the contexts its parts rely on. Nesting order counts: an inner provider can
 * use the context of those around it, but not the other way round.
 */
import type { ReactNode } from 'react';
import { keepPortalWindowKeyPrefix } from '../../../common/portalKeys';
import { NumberKeyboardProvider } from '../../kit/numberKeyboard/NumberKeyboardProvider';
import { PortalWindowProvider } from '../../kit/portal/PortalWindowProvider';
import { CommonConfirmModalProvider } from '../ui/ConfirmModal';
import { TooltipProvider } from '../ui/Tooltip';

/**
 * Built once when the module loads, so the key is the same at every render.
 */
const numberKeyboardWindowKey = `${keepPortalWindowKeyPrefix}console-number-keyboard`;

export function Providers({ children }: { children: ReactNode }) {
  return (
    <NumberKeyboardProvider windowKey={numberKeyboardWindowKey}>
      <PortalWindowProvider>
        <CommonConfirmModalProvider>
          <TooltipProvider>{children}</TooltipProvider>
        </CommonConfirmModalProvider>
      </PortalWindowProvider>
    </NumberKeyboardProvider>
  );
}
