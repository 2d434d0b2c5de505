/*
 * Shows the shortcut panel alone at a fixed size. The sample records are set while the module
 * loads, before the first render, and include a very long shortcut and one without a name.
 */
import { createSamplePreset, showSampleData } from '../testing/sampleData';
import { ShortcutPanel as Panel } from './ShortcutPanel';

showSampleData({
  ...createSamplePreset(),
  tags: [
    { shortcut: 'CTRL+Z', desc: 'Undo' },
    { shortcut: 'X', desc: 'Swap colours' },
    {
      shortcut: 'CTRL+SHIFT+ALT+BACKSPACE',
      desc: 'Fill the transparent pixels with the foreground colour',
    },
    { shortcut: 'SHIFT+B', desc: 'Next brush' },
    { shortcut: 'CTRL+MOUSEMIDDLE', desc: '' },
    { shortcut: 'NUMPAD 7', desc: 'Rotate canvas' },
    { shortcut: 'F5', desc: 'Brush settings' },
  ],
});

export function ShortcutPanel() {
  return (
    <div className="console h-[600px] w-[452px]">
      <Panel />
    </div>
  );
}
