import { Tooltip } from 'radix-ui';
import { createContext, type ReactNode } from 'react';

export const PICKER_TOOLTIP_DELAY_MS = 1000;
/** From one element to the next within this time, the next tooltip shows at once. */
const PICKER_TOOLTIP_SKIP_DELAY_MS = 300;

export const PickerTooltipSuspendedContext = createContext(false);

export function PickerTooltipProvider({
  children,
  suspendHoverTooltips = false,
}: {
  children: ReactNode;
  /** Closes all tooltips and opens none, during a drag for example. */
  suspendHoverTooltips?: boolean;
}) {
  return (
    <Tooltip.Provider
      delayDuration={PICKER_TOOLTIP_DELAY_MS}
      skipDelayDuration={PICKER_TOOLTIP_SKIP_DELAY_MS}
      disableHoverableContent={true}
    >
      <PickerTooltipSuspendedContext value={suspendHoverTooltips}>
        {children}
      </PickerTooltipSuspendedContext>
    </Tooltip.Provider>
  );
}
