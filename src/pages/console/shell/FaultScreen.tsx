/*
 * A React error boundary: it passes its children through until one of them throws while rendering,
 * then draws a bare title bar, a message and a reload button instead. Nothing here sets `hasFault`
 * back, so the way out is to load the page anew.
 */
import { Component, type ReactNode } from 'react';
import { Button } from '../../kit/Button';
import { logger } from '../../kit/logger';
import { t } from '../../kit/translations';
import { MacWindowControls, WinWindowControls } from '../../kit/WindowControls';

/** Stands in for a page that cannot be drawn: the window can still be moved, closed and loaded anew. */
export class FaultScreen extends Component<{ children: ReactNode }, { hasFault: boolean }> {
  override state = { hasFault: false };

  /**
   * React calls this while rendering, so it may only return state; the logging has to wait for
   * `componentDidCatch`.
   */
  static getDerivedStateFromError() {
    return { hasFault: true };
  }

  override componentDidCatch(error: unknown) {
    // The screen shows no details of the error, so they go to the log.
    logger.error('[console] the page could not be drawn:', error);
  }

  override render() {
    if (!this.state.hasFault) return this.props.children;
    return (
      <div className="flex h-full flex-col">
        <header className="app-drag flex h-14 shrink-0 items-center justify-between px-4">
          <MacWindowControls />
          <div />
          <WinWindowControls />
        </header>
        <div role="alert" className="flex grow flex-col items-center justify-center gap-4 pb-14">
          <p>{t('FaultScreen.text')}</p>
          <Button variant="outline" onClick={() => location.reload()}>
            {t('FaultScreen.loadAgain')}
          </Button>
        </div>
      </div>
    );
  }
}
