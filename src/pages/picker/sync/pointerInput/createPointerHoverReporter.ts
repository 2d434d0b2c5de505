interface PointerHoverReporterOptions {
  isDocumentHidden: () => boolean;
  onReport: (hovered: boolean, reason: string) => void;
  subscribeWindowDidShow: (listener: () => void) => () => void;
}

/** Tells whether the pointer is over the page, each change once, and never while the window hides. */
export function createColorPickPointerHoverReporter({
  isDocumentHidden,
  onReport,
  subscribeWindowDidShow,
}: PointerHoverReporterOptions) {
  let lastReported: boolean | undefined;
  // Pointer events still come in after the window has begun to hide.
  let isSuspended = false;
  const dispose = subscribeWindowDidShow(() => {
    isSuspended = false;
  });
  return {
    report(hovered: boolean, reason: string): void {
      if (hovered && (isSuspended || isDocumentHidden())) return;
      if (hovered === lastReported) return;
      lastReported = hovered;
      onReport(hovered, reason);
    },
    suspend(): void {
      isSuspended = true;
    },
    dispose,
  };
}

export type PointerHoverReporter = ReturnType<typeof createColorPickPointerHoverReporter>;
