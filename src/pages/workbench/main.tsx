// Before all else: it stands for the main process.
import '../../bridge/testTransport';
import '../kit/kit.css';
import { createRoot } from 'react-dom/client';
import { Workbench } from './Workbench';

createRoot(document.getElementById('root') as HTMLElement).render(<Workbench />);
