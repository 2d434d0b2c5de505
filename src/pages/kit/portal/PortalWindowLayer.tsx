import { useEffect } from 'react';
import { createPortal } from 'react-dom';
import type { PortalLayer, PortalWindowsOfPage } from './createPortalWindows';
import { PortalBodyContext } from './PortalBodyContext';
import { PortalContentCommit } from './PortalContentCommit';
import { PortalWindowLayout } from './PortalWindowLayout';

/** A click on the window that opened the portal takes the focus away and may give it back at once. */
const BLUR_WAIT_MS = 60;

interface PortalWindowLayerProps {
  portal: PortalLayer;
  portals: PortalWindowsOfPage;
}

/** Draws a portal's content into its window, as a part of this page. */
export function PortalWindowLayer({ portal, portals }: PortalWindowLayerProps) {
  const { windowKey, config, target } = portal;
  useDismissal({ portal, portals });
  return createPortal(
    <PortalBodyContext value={target.ownerDocument.body}>
      <PortalWindowLayout
        target={target}
        config={config}
        onClose={() => portals.hidePortalWindow(windowKey)}
        onCancel={() => portals.endPortalWindow(windowKey, false)}
        onConfirm={() => portals.endPortalWindow(windowKey, true)}
      />
      <PortalContentCommit onCommitted={() => portals.contentCommitted(portal)} />
    </PortalBodyContext>,
    target,
  );
}

/** Escape ends the portal, and so does a click elsewhere where that is wanted. */
function useDismissal({ portal, portals }: PortalWindowLayerProps): void {
  const { windowKey, target } = portal;
  const { hideOnClickOutside = false } = portal.config;

  useEffect(() => {
    const { ownerDocument } = target;
    const view = ownerDocument.defaultView;
    if (!view) return;
    let blurTimer: ReturnType<typeof setTimeout> | undefined;
    const dismiss = () => portals.endPortalWindow(windowKey, false);
    const onKeyDown = (event: KeyboardEvent) => {
      // A menu or a field in the portal may have taken it.
      if (event.key !== 'Escape' || event.defaultPrevented) return;
      event.preventDefault();
      dismiss();
    };
    const onBlur = () => {
      clearTimeout(blurTimer);
      blurTimer = setTimeout(() => {
        if (!ownerDocument.hasFocus()) dismiss();
      }, BLUR_WAIT_MS);
    };
    view.addEventListener('keydown', onKeyDown);
    if (hideOnClickOutside) view.addEventListener('blur', onBlur);
    return () => {
      clearTimeout(blurTimer);
      view.removeEventListener('keydown', onKeyDown);
      view.removeEventListener('blur', onBlur);
    };
  }, [windowKey, target, hideOnClickOutside, portals]);
}
