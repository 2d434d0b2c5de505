/** The two arrows on an edge by which the panel is resized. */
export function ResizeCaret() {
  // The drawing is 16.533 wide and starts 2.766 left of its parent's 11.012 px box, so about as
  // much hangs over on the right. The opacities come from variables that `drawCarets` sets on the
  // surrounding handle, so the arrows fade without this component rendering again.
  return (
    <svg
      aria-hidden
      className="absolute overflow-visible"
      style={{ left: -2.766, top: -1.528 }}
      width="16.533"
      height="27.0557"
      viewBox="0 0 16.533 27.0557"
    >
      <g
        fill="#3c3c43"
        stroke="white"
        strokeWidth="1"
        strokeLinejoin="round"
        style={{ filter: 'drop-shadow(0 0 2px rgb(0 0 0 / 50%))' }}
      >
        <path
          data-color-picker-resize-direction="up"
          style={{ opacity: 'var(--caret-up)' }}
          d="M7.2 3.1a1.5 1.5 0 0 1 2.14 0l3.6 4.3c.7.85.1 2.1-1 2.1H4.6c-1.1 0-1.7-1.25-1-2.1z"
        />
        <path
          data-color-picker-resize-direction="down"
          style={{ opacity: 'var(--caret-down)' }}
          d="M9.34 23.95a1.5 1.5 0 0 1-2.14 0l-3.6-4.3c-.7-.85-.1-2.1 1-2.1h7.34c1.1 0 1.7 1.25 1 2.1z"
        />
      </g>
    </svg>
  );
}
