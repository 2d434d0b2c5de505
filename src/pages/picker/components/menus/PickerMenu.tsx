import { Popover } from 'radix-ui';
import type { ComponentProps } from 'react';
import { cn } from '../../../kit/cn';
import { COLOR_PICKER_Z_LAYER } from '../../state/looks/layers';
import { resolvePickerPanelBoundary } from '../tooltip/resolvePickerPanelBoundary';
import { followArrowKeys } from './followArrowKeys';

// Popovers, since the menus of the toolkit take the letters that are typed into a field in them.

export const PickerMenuRoot = Popover.Root;
/** What the menu stands beside; it doesn't open it. */
export const PickerMenuAnchor = Popover.Anchor;

interface PickerMenuContentProps extends ComponentProps<typeof Popover.Content> {
  minWidth?: number;
}

/** The caller gives the surface its look, and keeps the focus where it is. */
export function PickerMenuContent({
  minWidth,
  className,
  style,
  children,
  ...rest
}: PickerMenuContentProps) {
  return (
    <Popover.Portal>
      <Popover.Content
        role="menu"
        // Else a press would reach the wheel or slider below the menu.
        className={cn('mv-native-pointer', className)}
        sideOffset={4}
        collisionBoundary={resolvePickerPanelBoundary()}
        collisionPadding={0}
        style={{ zIndex: COLOR_PICKER_Z_LAYER.tip, minWidth, ...style }}
        {...rest}
      >
        <PickerMenuSurfaceBackdrop />
        <div ref={followArrowKeys} className="relative">
          {children}
        </div>
      </Popover.Content>
    </Popover.Portal>
  );
}

/** Blurs what lies behind a menu. */
export function PickerMenuSurfaceBackdrop() {
  return (
    <div
      aria-hidden={true}
      className="pointer-events-none absolute inset-0 rounded-[inherit] backdrop-blur-[40px]"
    />
  );
}
