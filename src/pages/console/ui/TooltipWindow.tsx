import { useSignal } from '@preact/signals-react';
import { type ReactNode, useRef } from 'react';
import { keepPortalWindowKeyPrefix } from '../../../common/portalKeys';
import type { PortalPositionOptions } from '../../../common/portalRecords';
import { usePortalWindow } from '../../kit/portal/usePortalWindow';
import { TooltipWindowLayout, type TooltipWindowSide } from './TooltipWindowLayout';

/** All tooltips of this kind share it: only one is seen at a time. */
const tooltipWindow = {
  windowKey: `${keepPortalWindowKeyPrefix}console-tooltip`,
  transparent: true,
  hasShadow: false,
  focusable: false,
};

interface TooltipWindowProps {
  children: ReactNode;
  content: ReactNode;
  side?: TooltipWindowSide;
  /** Moves the tooltip right or down. */
  offset?: number;
}

/** A tooltip in a window of its own, which reaches beyond the page's window and lets clicks through. */
export function TooltipWindow({ children, content, side = 'top', offset = 0 }: TooltipWindowProps) {
  const portal = usePortalWindow(tooltipWindow);
  const anchor = useRef<HTMLDivElement>(null);
  const measured = useRef<HTMLDivElement>(null);
  const isHovered = useSignal(false);
  /** Ends when the window is hidden or another tooltip takes it over. */
  const showing = useRef<Promise<unknown>>(undefined);

  function show(): void {
    // X11 lets the pointer come anew after a press; the menu that has opened stands in the tooltip's place.
    if (anchor.current?.querySelector('[aria-expanded="true"]')) return;
    isHovered.value = true;
    // The bubble may still be on its way out, and turns back.
    if (showing.current || !anchor.current || !measured.current) return;
    const measuredBox = measured.current.getBoundingClientRect();
    // Part of a pixel would be cut off.
    const width = Math.max(1, Math.ceil(measuredBox.width));
    const height = Math.max(1, Math.ceil(measuredBox.height));
    const anchorBox = anchor.current.getBoundingClientRect();
    const hasRoomAbove = window.screenY + anchorBox.top - height >= getScreenTop();
    const shownSide = side === 'top' && !hasRoomAbove ? 'bottom' : side;
    const shown = portal.showPortalWindow({
      width,
      height,
      position: getPositionNearAnchor(anchorBox, shownSide, offset),
      alwaysOnTop: true,
      ignoreMouseEvents: true,
      showOverlay: false,
      hideLayout: true,
      enableReopen: true,
      content: (
        <div style={{ width }}>
          <ShownTooltip isVisible={isHovered} side={shownSide} onExitComplete={hide}>
            {content}
          </ShownTooltip>
        </div>
      ),
    });
    showing.current = shown;
    void shown.then(() => {
      if (showing.current === shown) showing.current = undefined;
    });
  }

  function leave(): void {
    isHovered.value = false;
  }

  function hide(): void {
    if (isHovered.peek() || !showing.current) return;
    showing.current = undefined;
    portal.hidePortalWindow();
  }

  return (
    <>
      <div
        ref={measured}
        aria-hidden
        className="pointer-events-none invisible fixed top-0 left-[-32768px] -z-10 w-max"
      >
        <TooltipWindowLayout side={side}>{content}</TooltipWindowLayout>
      </div>
      <div
        ref={anchor}
        className="flex w-max"
        onPointerEnter={show}
        onPointerLeave={leave}
        onPointerDown={leave}
      >
        {children}
      </div>
    </>
  );
}

function ShownTooltip({
  isVisible,
  ...rest
}: {
  isVisible: { value: boolean };
  side: TooltipWindowSide;
  onExitComplete: () => void;
  children: ReactNode;
}) {
  return <TooltipWindowLayout visible={isVisible.value} {...rest} />;
}

/** Where system bars end. */
const getScreenTop = () => (screen as Screen & { availTop?: number }).availTop ?? 0;

function getPositionNearAnchor(
  { left, top, width, height }: DOMRect,
  side: TooltipWindowSide,
  offset: number,
): PortalPositionOptions {
  const isVertical = side === 'top' || side === 'bottom';
  return {
    referenceWindow: 'parent',
    placement: 'outside',
    align: 'center',
    anchorClientRect: { left, top, width, height },
    side,
    ...(isVertical ? { offsetY: offset } : { offsetX: offset }),
  };
}
