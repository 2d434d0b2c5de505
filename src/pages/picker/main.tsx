import '../../bridge/publishApi';
import '../kit/kit.css';
import { createRoot } from 'react-dom/client';
import { colorPickWindowIdQueryKey } from '../../common/picker/windowIdQueryKey';
import { LanguageSync } from '../kit/LanguageSync';
import { WindowPanel } from './home/WindowPanel';

const windowId = Number(new URLSearchParams(location.search).get(colorPickWindowIdQueryKey));
if (!windowId) throw new Error('Missing color picker window id');

createRoot(document.getElementById('root') as HTMLElement).render(
  <>
    <LanguageSync />
    <WindowPanel windowId={windowId} />
  </>,
);
