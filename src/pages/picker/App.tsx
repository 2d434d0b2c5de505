import { ColorPickerHome } from './home/ColorPickerHome';

/** The window is clear: what is drawn in it makes the picker's outline. */
export function App() {
  return (
    <div className="fixed inset-0 touch-none select-none">
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: focus rests here, not on a button that a space would press */}
      <div data-color-picker-focus-guard tabIndex={0} className="absolute size-0 outline-none" />
      <ColorPickerHome />
    </div>
  );
}
