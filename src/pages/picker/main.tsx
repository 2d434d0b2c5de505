import '../../bridge/publishApi';
import '../kit/kit.css';
import { createRoot } from 'react-dom/client';
import { LanguageSync } from '../kit/LanguageSync';
import { PortalWindowProvider } from '../kit/portal/PortalWindowProvider';
import { ColorPickerHome } from './home/ColorPickerHome';
import { colorPickWindowId } from './state/window/colorPickWindowId';
import { startSynchronisation } from './sync/startSynchronisation';

if (!colorPickWindowId) throw new Error('Missing color picker window id');

startSynchronisation();
createRoot(document.getElementById('root') as HTMLElement).render(
  <>
    <LanguageSync />
    <PortalWindowProvider>
      <div className="fixed inset-0 select-none">
        <ColorPickerHome />
      </div>
    </PortalWindowProvider>
  </>,
);
