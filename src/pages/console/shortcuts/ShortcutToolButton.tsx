/*
 * Draws one icon button that can look pressed. It keeps no state: active sets both the colours and
 * aria-pressed. As the button shows no text, label serves as its accessible name and its tooltip.
 */
import { Button } from '../../kit/Button';
import { cn } from '../../kit/cn';
import { MvDynamicIcon } from '../icons/MvDynamicIcon';

interface ShortcutToolButtonProps {
  active: boolean;
  iconName: string;
  label: string;
  onClick: () => void;
}

export function ShortcutToolButton({ active, iconName, label, onClick }: ShortcutToolButtonProps) {
  return (
    <Button
      variant="ghost"
      size="icon"
      aria-label={label}
      aria-pressed={active}
      data-harmless
      title={label}
      onClick={onClick}
      className={cn(
        'border-black/10 text-[#4c4c4e]',
        active && 'border-[#376fff] bg-[#f2f5ff] text-[#376fff] hover:bg-[#f2f5ff]',
      )}
    >
      <MvDynamicIcon name={iconName} size={20} />
    </Button>
  );
}
