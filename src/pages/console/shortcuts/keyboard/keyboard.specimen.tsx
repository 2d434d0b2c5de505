/*
 * Shows each layout with a starting shortcut and feeds every press back into state, so the keys
 * can be tried out.
 */
import { useState } from 'react';
import { VirtualKeyboard } from './VirtualKeyboard';

export function HalfVirtualKeyboard() {
  const [shortcut, setShortcut] = useState('SHIFT+F5');
  return <VirtualKeyboard layout="half" selectedShortcut={shortcut} onKeyPress={setShortcut} />;
}

export function FullVirtualKeyboard() {
  const [shortcut, setShortcut] = useState('CTRL+SHIFT+A');
  return <VirtualKeyboard selectedShortcut={shortcut} onKeyPress={setShortcut} />;
}
