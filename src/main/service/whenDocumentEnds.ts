import type { DesktopPage, Unsubscribe } from '../../desktop/desktop';

const ENDINGS = ['lost', 'loadingStarted', 'destroyed'] as const;

/** Calls back once: the page crashes, loads anew or closes, and nothing that it was told counts any more. */
export function whenDocumentEnds(page: DesktopPage, callback: () => void): Unsubscribe {
  const stops = ENDINGS.map(event =>
    page.on(event, () => {
      stop();
      callback();
    }),
  );
  const stop = () => {
    for (const stopListening of stops) stopListening();
  };
  return stop;
}
