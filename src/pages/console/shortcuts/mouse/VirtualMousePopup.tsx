/*
 * Places the virtual mouse in a popup and hands the shortcut and its handler straight through.
 */
import { t } from '../../../kit/translations';
import { ToolPopup } from '../ToolPopup';
import { VirtualMouse } from './VirtualMouse';

interface VirtualMousePopupProps {
  open: boolean;
  selectedShortcut: string;
  onShortcutChange: (shortcut: string) => void;
}

/** Stands beside the panel. */
export function VirtualMousePopup({ open, ...mouse }: VirtualMousePopupProps) {
  // Closing unmounts the mouse, so the region it last had hovered is forgotten by the next
  // opening.
  if (!open) return null;
  return (
    <ToolPopup
      data-slot="virtual-mouse-popup"
      aria-label={t('ShortcutPanel.mouse')}
      className="top-[120px] right-[521px] h-[272px] w-[368px] pt-3 pl-3"
    >
      <VirtualMouse {...mouse} />
    </ToolPopup>
  );
}
