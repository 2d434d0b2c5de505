/*
 * Shows the functions panel by itself, 640 px high, with sample data loaded on import.
 */
import type { Specimen } from '../../../workbench/specimen';
import { showSampleData } from '../../testing/sampleData';
import { BuiltInFunctionsPanel } from './BuiltInFunctionsPanel';

showSampleData();

export const BuiltInFunctionsPanelAlone: Specimen = () => (
  <div className="h-[640px]">
    <BuiltInFunctionsPanel />
  </div>
);
