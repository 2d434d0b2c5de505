import type { Specimen } from '../workbench/specimen';
import { App } from './App';
import { Providers } from './shell/Providers';
import { showSampleData } from './testing/sampleData';

showSampleData();

export const WholeConsole: Specimen = () => (
  <div className="h-[900px] w-[1440px]">
    <Providers>
      <App />
    </Providers>
  </div>
);
