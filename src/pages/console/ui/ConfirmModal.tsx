/*
 * Shows one confirmation dialog for the page, driven by a signal instead of props. A caller writes
 * title, content and callbacks with `isOpen` true, and the modal beside the provider's children
 * renders them. The two footer buttons run their callback and then close; Escape and the corner
 * cross only close. There is one slot, so a second question replaces the first.
 */
import { signal } from '@preact/signals-react';
import type { ReactNode } from 'react';
import type { TranslationKey } from '../../../common/translations';
import { Button } from '../../kit/Button';
import { t } from '../../kit/translations';
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
} from './Dialog';

interface ConfirmModalInfo {
  isOpen: boolean;
  title?: ReactNode;
  /**
   * Gets the closing function, so that its own buttons can leave without an answer.
   */
  content: (close: () => void) => ReactNode;
  onCancel?: () => void;
  cancelText?: TranslationKey;
  onConfirm?: () => void;
  confirmText?: TranslationKey;
}

/** Whoever wants a confirmation writes their question here. */
export const showingConfirmModalInfo = signal<ConfirmModalInfo>({
  isOpen: false,
  content: () => null,
});

/** What was asked stays while the dialog fades. */
function close(): void {
  // `peek` reads the signal without subscribing to it.
  showingConfirmModalInfo.value = { ...showingConfirmModalInfo.peek(), isOpen: false };
}

export function CommonConfirmModalProvider({ children }: { children: ReactNode }) {
  return (
    <>
      {children}
      <CommonConfirmModal />
    </>
  );
}

function CommonConfirmModal() {
  const { isOpen, title, content, ...answers } = showingConfirmModalInfo.value;
  const {
    onCancel,
    cancelText = 'MappingModulesWorkbench.cancel',
    onConfirm,
    confirmText = 'DialogWindow.affirm',
  } = answers;
  // Without a trigger inside, Radix reports only closing here, so `close` can ignore the state it
  // is given.
  return (
    <Dialog open={isOpen} onOpenChange={close}>
      <DialogContent>
        <DialogHeader>
          <DialogTitle>{title}</DialogTitle>
          <DialogDescription asChild>
            <div>{content(close)}</div>
          </DialogDescription>
        </DialogHeader>
        <DialogFooter>
          <Button
            variant="outline"
            onClick={() => {
              onCancel?.();
              close();
            }}
          >
            {t(cancelText)}
          </Button>
          <Button
            onClick={() => {
              // The callback runs before `close`, so a question it writes at once into the signal
              // would be closed again.
              onConfirm?.();
              close();
            }}
          >
            {t(confirmText)}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  );
}
