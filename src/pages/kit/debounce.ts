/** Runs `action` once, `waitMs` after the last call and with that call's arguments. */
export function debounce<Args extends unknown[]>(
  action: (...args: Args) => void,
  waitMs: number,
): ((...args: Args) => void) & { cancel: () => void } {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => clearTimeout(timer);
  const debounced = (...args: Args) => {
    cancel();
    timer = setTimeout(() => action(...args), waitMs);
  };
  return Object.assign(debounced, { cancel });
}
