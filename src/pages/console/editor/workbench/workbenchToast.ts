import { toast } from 'sonner';

/** One at a time: the next replaces it. */
const workbenchToastId = 'mapping-modules-workbench';

export function showWorkbenchToast(text: string): void {
  toast(text, { id: workbenchToastId, duration: 3000 });
}

export function closeWorkbenchToast(): void {
  toast.dismiss(workbenchToastId);
}
