/*
 * Shows the dialog layout in the workbench with callbacks that do nothing. The specimen's size
 * doubles as a switch: medium gets the mac platform mark, large drops the footer.
 */
import type { Specimen } from '../../workbench/specimen';
import { PortalWindowLayout } from './PortalWindowLayout';

export const PortalDialog: Specimen = ({ size }) => (
  <div className="h-50" data-platform={size === 'medium' ? 'mac' : 'other'}>
    <PortalWindowLayout
      target={document.body}
      config={{
        title: 'Remove this preset?',
        content: 'Its keys get back what they did before.',
        hideFooter: size === 'large',
      }}
      onClose={() => {}}
      onCancel={() => {}}
      onConfirm={() => {}}
    />
  </div>
);
