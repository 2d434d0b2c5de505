import { createPortal } from 'react-dom';
import { VirtualMouse } from './VirtualMouse';

interface VirtualMousePopupProps {
  open: boolean;
  selectedShortcut: string;
  onShortcutChange: (shortcut: string) => void;
}

/** Stands beside the panel. */
export function VirtualMousePopup({ open, ...mouse }: VirtualMousePopupProps) {
  if (!open) return null;
  return createPortal(
    <div
      data-slot="virtual-mouse-popup"
      className="fixed top-[120px] right-[521px] z-50 h-[272px] w-[368px] rounded-xl bg-[#e6e7ec] pt-3 pl-3 shadow-lifted"
    >
      <VirtualMouse {...mouse} />
    </div>,
    document.body,
  );
}
