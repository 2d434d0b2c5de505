import type { ColorPickTheme } from '../../../../common/picker/theme';

/** The product's mark: an M of two brush strokes that meet, and the controller's knob. */
export function HeaderLogo({ theme }: { theme: ColorPickTheme }) {
  return (
    <svg
      aria-hidden
      width="31"
      height="18"
      viewBox="0 0 31 18"
      className="opacity-45"
      style={{ filter: theme === 'light' ? 'invert(1)' : undefined }}
    >
      <g fill="none" stroke="white" strokeWidth="2.6" strokeLinecap="round" strokeLinejoin="round">
        <path d="M2.5 15.5V5.4c0-2.3 2.7-3.4 4.3-1.8L12 9l5.2-5.4c1.6-1.6 4.3-.5 4.3 1.8v10.1" />
        <circle cx="27.4" cy="13.2" r="2.3" />
      </g>
    </svg>
  );
}
