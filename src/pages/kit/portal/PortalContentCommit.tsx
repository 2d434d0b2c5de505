import { useLayoutEffect } from 'react';

/** Tells, each time, that what is drawn beside it stands in the document. */
export function PortalContentCommit({ onCommitted }: { onCommitted: () => void }): null {
  useLayoutEffect(() => {
    onCommitted();
  });
  return null;
}
