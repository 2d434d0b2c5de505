// Before all else: it stands for the main process.
import '../../bridge/testTransport';
import '../kit/kit.css';
import { createRoot } from 'react-dom/client';
import { colorPickWindowIdQueryKey } from '../../common/picker/windowIdQueryKey';
import { playPickerWindow } from './playPickerWindow';
import type { SpecimenLook } from './specimen';

const query = new URLSearchParams(location.search);
if (query.has(colorPickWindowIdQueryKey)) {
  // Must run before the picker's entry module. A static import of that module would be evaluated
  // ahead of this line, so it is imported dynamically.
  playPickerWindow(Object.fromEntries(query) as unknown as SpecimenLook);
  await import('../picker/main');
} else {
  // Imported only here, so a picker window does not load the specimens.
  const { Workbench } = await import('./Workbench');
  createRoot(document.getElementById('root') as HTMLElement).render(<Workbench />);
}
