import '../../bridge/publishApi';
import '../kit/kit.css';
import { createRoot } from 'react-dom/client';
import { LanguageSync } from '../kit/LanguageSync';
import { WindowPanel } from './home/WindowPanel';
import { colorPickWindowId } from './state/window/colorPickWindowId';

if (!colorPickWindowId) throw new Error('Missing color picker window id');

createRoot(document.getElementById('root') as HTMLElement).render(
  <>
    <LanguageSync />
    <WindowPanel windowId={colorPickWindowId} />
  </>,
);
