/*
 * Starts the picker's page: it makes sure that the window has an id, starts synchronisation and
 * pointer reports, and then renders the app inside its providers. The order matters, as the
 * listeners have to be in place before the view, and the first render is flushed so that it is not
 * put off.
 */
import '../../bridge/publishApi';
import '../kit/kit.css';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { getColorPickNumberKeyboardPortalWindowKey } from '../../common/portalKeys';
import { LanguageSync } from '../kit/LanguageSync';
import { NumberKeyboardProvider } from '../kit/numberKeyboard/NumberKeyboardProvider';
import { isMac } from '../kit/platform';
import { PortalWindowProvider } from '../kit/portal/PortalWindowProvider';
import { App } from './App';
import { colorPickWindowId } from './state/window/colorPickWindowId';
import { startPointerReports } from './sync/pointerInput/startPointerReports';
import { startSynchronisation } from './sync/startSynchronisation';

// Thrown before anything has started, so a page without an id neither listens nor draws. The
// keyboard's window key below is built from this id.
if (!colorPickWindowId) throw new Error('Missing color picker window id');

// Before the home view, which counts on hearing each message after them.
startSynchronisation();
startPointerReports();

const root = createRoot(document.getElementById('root') as HTMLElement);
// At once: a configuration that comes before the home view listens would be lost.
flushSync(() =>
  root.render(
    <div className="size-full" data-platform={isMac ? 'mac' : 'other'}>
      <LanguageSync />
      <NumberKeyboardProvider
        windowKey={getColorPickNumberKeyboardPortalWindowKey(colorPickWindowId)}
      >
        <PortalWindowProvider>
          <App />
        </PortalWindowProvider>
      </NumberKeyboardProvider>
    </div>,
  ),
);
