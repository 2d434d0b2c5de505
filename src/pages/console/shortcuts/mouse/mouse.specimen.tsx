/*
 * Lays out eight virtual mice in a grid of four columns, each started from a different shortcut
 * text and holding its own state, so that a click on one leaves the others as they are.
 */
import { useState } from 'react';
import { VirtualMouse } from './VirtualMouse';

function Mouse({ initial }: { initial: string }) {
  const [shortcut, setShortcut] = useState(initial);
  return (
    <div className="h-[272px] w-[368px] rounded-xl bg-[#e6e7ec] pt-3 pl-3">
      <VirtualMouse selectedShortcut={shortcut} onShortcutChange={setShortcut} />
    </div>
  );
}

export function VirtualMouses() {
  return (
    <div className="grid grid-cols-4 gap-4 p-4">
      {['', 'CTRL+MOUSELEFT', 'MOUSELEFTX2', 'MOUSERIGHT'].map(initial => (
        <Mouse key={initial} initial={initial} />
      ))}
      {['MOUSEWHEELUP', 'MOUSEMIDDLE', 'SHIFT+ALT+MOUSEWHEELDOWN', 'A'].map(initial => (
        <Mouse key={initial} initial={initial} />
      ))}
    </div>
  );
}
