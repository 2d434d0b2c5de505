import '../../bridge/publishApi';
import '../kit/kit.css';
import './console.css';
import { StrictMode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { LanguageSync } from '../kit/LanguageSync';
import { isMac } from '../kit/platform';
import { App } from './App';
import { DeviceSignalSync } from './shell/DeviceSignalSync';
import { FaultScreen } from './shell/FaultScreen';
import { MainSync } from './shell/MainSync';
import { MainWindowSkeleton } from './shell/MainWindowSkeleton';
import { Providers } from './shell/Providers';
import { StorageNotices } from './shell/StorageNotices';
import { Toaster2 } from './ui/Toaster2';

const root = createRoot(document.getElementById('root') as HTMLElement);
// At once: the window appears with what stands in the page when it has loaded.
flushSync(() =>
  root.render(
    <StrictMode>
      <div className="h-screen" data-platform={isMac ? 'mac' : 'other'}>
        <FaultScreen>
          {/* Outside all that waits for settings and language, so that they work from the beginning. */}
          <MainSync />
          <LanguageSync />
          <DeviceSignalSync />
          <StorageNotices />
          <Providers>
            <MainWindowSkeleton>
              <App />
            </MainWindowSkeleton>
          </Providers>
          {/* In the one corner that has no buttons. */}
          <Toaster2 position="bottom-left" offset={{ left: 16, bottom: 12 }} />
        </FaultScreen>
      </div>
    </StrictMode>,
  ),
);
