import { toast } from 'sonner';

/** One at a time: the next replaces it. */
const workbenchToastId = 'mapping-modules-workbench';

/** A notice would cover the workbench's buttons, and take the next click. */
export const ABOVE_THE_BUTTONS = '-translate-y-9';

export function showWorkbenchToast(text: string): void {
  toast(text, { id: workbenchToastId, duration: 3000, className: ABOVE_THE_BUTTONS });
}

export function closeWorkbenchToast(): void {
  toast.dismiss(workbenchToastId);
}
