import type { Specimen } from '../../workbench/specimen';
import { NumberKeyboardPanel } from './NumberKeyboardPanel';

export const NumberKeyboard: Specimen = ({ theme, size }) => (
  <div className="flex justify-center p-4">
    <NumberKeyboardPanel
      theme={theme}
      disabledKeys={size === 'small' ? ['-'] : []}
      onKeyPress={() => {}}
    />
  </div>
);
