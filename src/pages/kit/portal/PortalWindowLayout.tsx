import { motion } from 'motion/react';
import type { ReactNode } from 'react';
import { Button } from '../Button';
import { t } from '../translations';
import { MacWindowControls, useWindowFocus, WinWindowControls } from '../WindowControls';
import type { PortalConfig } from './portalWindowSignal';

const EASING = [0.16, 1, 0.3, 1] as const;

interface PortalWindowLayoutProps {
  target: HTMLElement;
  config: PortalConfig;
  onClose: () => void;
  onCancel: () => void;
  onConfirm: () => void;
}

/** A dialog that fills its window; or the bare content, where the configuration asks for that. */
export function PortalWindowLayout(props: PortalWindowLayoutProps) {
  return props.config.hideLayout ? props.config.content : <DialogFrame {...props} />;
}

function DialogFrame({ target, config, onClose, onCancel, onConfirm }: PortalWindowLayoutProps) {
  const { title, content, hideHeader, hideFooter, hideCancel, cancelText, confirmText } = config;
  const isFocused = useWindowFocus(target.ownerDocument.defaultView ?? window);
  return (
    <motion.div
      data-slot="portal-dialog"
      className="flex h-full flex-col overflow-hidden bg-white text-foreground"
      initial={{ opacity: 0, scale: 0.95, y: 8 }}
      animate={{ opacity: 1, scale: 1, y: 0 }}
      transition={{ duration: 0.2, ease: EASING }}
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
          <Entering delay={0.05}>
            <h1 className="mb-2 font-semibold text-base">{title}</h1>
          </Entering>
        )}
        {content && <Entering delay={0.1}>{content}</Entering>}
      </main>
      {!hideFooter && (
        <Entering delay={0.15}>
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
    </motion.div>
  );
}

function Entering({ delay, children }: { delay: number; children: ReactNode }) {
  return (
    <motion.div
      initial={{ opacity: 0, y: 6 }}
      animate={{ opacity: 1, y: 0 }}
      transition={{ duration: 0.25, delay, ease: EASING }}
    >
      {children}
    </motion.div>
  );
}
