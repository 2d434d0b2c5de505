/*
 * Shows three buttons for the workbench: the default look, the outlined and the disabled one.
 */
import type { Specimen } from '../workbench/specimen';
import { Button } from './Button';

export const Buttons: Specimen = () => (
  <div className="flex flex-wrap gap-2 p-4">
    <Button>Default</Button>
    <Button variant="outline">Outline</Button>
    <Button disabled>Disabled</Button>
  </div>
);
