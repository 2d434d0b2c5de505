import { type ReactNode, useEffect, useState } from 'react';
import { createPortalWindows, type PortalWindowsOfPage } from './createPortalWindows';
import { PortalWindowLayer } from './PortalWindowLayer';
import { portalWindowSignal } from './portalWindowSignal';

const OVERLAY_CLASS = 'portal-overlay';

/** Mounted once near the root of every page that opens portal windows. */
export function PortalWindowProvider({ children }: { children?: ReactNode }) {
  const [portals, setPortals] = useState<PortalWindowsOfPage>();

  useEffect(() => {
    const ofPage = createPortalWindows();
    setPortals(ofPage);
    portalWindowSignal.value = ofPage;
    return () => {
      portalWindowSignal.value = null;
      ofPage.end();
    };
  }, []);

  return (
    <>
      {children}
      {portals && <PortalLayers portals={portals} />}
    </>
  );
}

/** Apart from the provider, so that a portal that comes or goes does not draw the page anew. */
function PortalLayers({ portals }: { portals: PortalWindowsOfPage }) {
  const hasOverlay = portals.hasOverlay.value;
  useEffect(() => {
    document.body.classList.toggle(OVERLAY_CLASS, hasOverlay);
    return () => document.body.classList.remove(OVERLAY_CLASS);
  }, [hasOverlay]);

  return portals.layers.value.map(portal => (
    <PortalWindowLayer key={portal.requestId} portal={portal} portals={portals} />
  ));
}
