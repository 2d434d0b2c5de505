import type { X11 } from './connectX11';
import { isOnScreen } from './isOnScreen';

/** Enough for the painting program below some dialogs of its own, which may have closed since. */
const MAX_LENDERS = 10;

/** Remembers who had the focus, so that it can go back there. */
export interface FocusLenders {
  /** Who has it right now, before one of our windows takes it. */
  note(): void;
  /** The window of another program that had it last, of those that the user still sees. */
  findLast(borrower: number): Promise<number | undefined>;
}

export function watchFocusLenders(x11: X11): FocusLenders {
  const { root, atom, ownerOf } = x11;
  /** The last one first. */
  let lenders: number[] = [];

  async function note(): Promise<void> {
    const [active] = await x11.getNumbers(root, '_NET_ACTIVE_WINDOW');
    // Nobody has it while it changes hands.
    if (active) lenders = [active, ...lenders.filter(id => id !== active)].slice(0, MAX_LENDERS);
  }

  x11.onEvent(({ name, wid, atom: property }) => {
    const isChange = name === 'PropertyNotify' && property === atom('_NET_ACTIVE_WINDOW');
    if (isChange && wid === root) void note();
  });
  void note();

  return {
    note: () => void note(),
    async findLast(borrower) {
      // With that, all earlier answers are in.
      await note();
      const others = lenders.filter(id => ownerOf(id) !== ownerOf(borrower));
      const seen = await Promise.all(others.map(id => isOnScreen(x11, id)));
      return others.find((_id, index) => seen[index]);
    },
  };
}
