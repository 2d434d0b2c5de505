/*
 * Shows the icons of both modules in a grid for the workbench, titled with their export names, so
 * these modules may export nothing but icons.
 */
import * as sharedIcons from '../../../kit/icons/sharedIcons';
import type { Specimen } from '../../../workbench/specimen';
import * as icons from './icons';

const sizes = { small: 16, medium: 18, large: 20 };

export const Icons: Specimen = ({ size }) => (
  <div className="grid grid-cols-6 gap-2 p-4">
    {Object.entries({ ...icons, ...sharedIcons }).map(([name, Icon]) => (
      <span key={name} title={name}>
        <Icon size={sizes[size]} />
      </span>
    ))}
  </div>
);
