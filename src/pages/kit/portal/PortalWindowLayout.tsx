/*
 * Draws what stands inside a portal window: either the configured content alone, or a frame with
 * window controls, title, content and buttons. It keeps no portal state; the three callbacks carry
 * closing, cancelling and confirming to the caller, which ends the portal.
 */
import type { ReactNode } from 'react';
import { Button } from '../Button';
import { t } from '../translations';
import { MacWindowControls, useWindowFocus, WinWindowControls } from '../WindowControls';
import type { PortalConfig } from './portalWindowSignal';

interface PortalWindowLayoutProps {
  target: HTMLElement;
  config: PortalConfig;
  onClose: () => void;
  onCancel: () => void;
  onConfirm: () => void;
}

/** A dialog that fills its window; or the bare content, where the configuration asks for that. */
export function PortalWindowLayout(props: PortalWindowLayoutProps) {
  // The frame is a component of its own, so bare content never runs its focus hook.
  return props.config.hideLayout ? props.config.content : <DialogFrame {...props} />;
}

function DialogFrame({ target, config, onClose, onCancel, onConfirm }: PortalWindowLayoutProps) {
  const { title, content, hideHeader, hideFooter, hideCancel, cancelText, confirmText } = config;
  // The content is drawn by the opening page's script, where the global `window` is that page. The
  // target's document leads to the portal's own window, whose focus counts here; the global one is
  // used only if that document has no window.
  const isFocused = useWindowFocus(target.ownerDocument.defaultView ?? window);
  return (
    <div
      data-slot="portal-dialog"
      className="flex h-full animate-enter flex-col overflow-hidden bg-white text-foreground"
    >
      {!hideHeader && (
        <header className="app-drag flex h-10 shrink-0 items-center pr-1 pl-3">
          <MacWindowControls windowFocused={isFocused} hideMinimize onClose={onClose} />
          <div className="grow" />
          <WinWindowControls hideMinimize onClose={onClose} />
        </header>
      )}
      <main className="min-h-0 grow overflow-auto px-5 pt-1 text-sm">
        {title && (
          <Entering delayMs={50}>
            <h1 className="mb-2 font-semibold text-base">{title}</h1>
          </Entering>
        )}
        {content && <Entering delayMs={100}>{content}</Entering>}
      </main>
      {!hideFooter && (
        <Entering delayMs={150}>
          <footer className="flex justify-end gap-2 px-5 py-4">
            {!hideCancel && (
              <Button variant="secondary" onClick={onCancel}>
                {cancelText || t('DialogWindow.cancel')}
              </Button>
            )}
            <Button className="focus-visible:ring-0" onClick={onConfirm}>
              {confirmText || t('DialogWindow.affirm')}
            </Button>
          </footer>
        </Entering>
      )}
    </div>
  );
}

/**
 * Delays of 50, 100 and 150 ms let title, content and footer enter one after another.
 */
function Entering({ delayMs, children }: { delayMs: number; children: ReactNode }) {
  return (
    <div className="animate-enter-part" style={{ animationDelay: `${delayMs}ms` }}>
      {children}
    </div>
  );
}
