/*
 * Shows the guide in the workbench; confirming it does nothing there.
 */
import type { Specimen } from '../../../workbench/specimen';
import { GuidePanel } from './GuidePanel';

export const Guide: Specimen = () => <GuidePanel onConfirm={() => {}} />;
