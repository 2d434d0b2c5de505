/*
 * Draws modifier keys beside a mouse and turns a press on either into a whole new shortcut. The
 * shortcut itself belongs to the caller: each press is worked out from selectedShortcut and handed
 * to onShortcutChange. Only the hovered region is kept here.
 */
import { useState } from 'react';
import { cn } from '../../../kit/cn';
import { isMac } from '../../../kit/platform';
import { getHalfModifierKeys } from '../keyboard/halfKeyboardLayout';
import { KeyboardKey } from '../keyboard/KeyboardKey';
import { key } from '../keyboard/keyboardKeys';
import { type MouseActionId, virtualMouseActions } from './mouseActions';
import { VirtualMouseShape } from './VirtualMouseShape';
import {
  getVirtualMouseShortcutParts,
  pressVirtualMouseAction,
  toggleVirtualMouseModifier,
} from './virtualMouseShortcut';

/**
 * Chosen once, when the module loads. On macOS the order differs from the small keyboard's, with
 * Shift third instead of first; elsewhere both use the same list.
 */
const virtualMouseModifiers = isMac
  ? ['Control', 'Option', 'Shift', 'Command'].map(label => key(label, { width: 'halfModifier' }))
  : getHalfModifierKeys();

interface VirtualMouseProps {
  className?: string;
  selectedShortcut: string;
  /** The whole shortcut after the press. */
  onShortcutChange: (shortcut: string) => void;
}

/** A mouse that shows what a shortcut does with it, and changes that. */
export function VirtualMouse({ className, selectedShortcut, onShortcutChange }: VirtualMouseProps) {
  // One id for the whole mouse, so at most one region looks hovered. Keyboard focus sets it as
  // well.
  const [hoveredActionId, setHoveredActionId] = useState<MouseActionId | null>(null);
  // Read anew from the prop on each render, so a press shows only once the caller passes the
  // changed shortcut back.
  const { modifiers, action } = getVirtualMouseShortcutParts(selectedShortcut);
  return (
    <div className={cn('flex items-start gap-8', className)}>
      <div className="flex flex-col gap-1">
        {virtualMouseModifiers.map(modifier => (
          <KeyboardKey
            key={modifier.id}
            item={modifier}
            selected={modifiers.has(modifier.shortcut ?? '')}
            onPress={token => onShortcutChange(toggleVirtualMouseModifier(selectedShortcut, token))}
            className="text-xs"
          />
        ))}
      </div>
      <VirtualMouseShape
        actions={virtualMouseActions}
        activeActionId={action?.id}
        hoveredActionId={hoveredActionId}
        onHoverAction={setHoveredActionId}
        onPressAction={id => onShortcutChange(pressVirtualMouseAction(selectedShortcut, id))}
      />
    </div>
  );
}
