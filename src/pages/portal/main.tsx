import '../../bridge/publishApi';
import { createRoot } from 'react-dom/client';
import { LanguageSync } from '../kit/LanguageSync';
import { isMac } from '../kit/platform';
import { PortalWindowProvider } from '../kit/portal/PortalWindowProvider';
import { portalWindowRootId } from '../kit/portal/portalWindowTable';

// The page that opened this window draws into the inner element. What it draws is dressed by the styles
// of this document, so every page's are here.
import.meta.glob('../**/*.css', { eager: true });

createRoot(document.getElementById('root') as HTMLElement).render(
  <div data-platform={isMac ? 'mac' : 'other'} className="h-screen">
    <LanguageSync />
    <PortalWindowProvider>
      <div id={portalWindowRootId} className="h-full" />
    </PortalWindowProvider>
  </div>,
);
