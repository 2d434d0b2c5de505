import { createContext, type ReactNode, useContext, useEffect, useMemo } from 'react';
import { keepPortalWindowKeyPrefix } from '../../../common/portalKeys';
import { createNumberKeyboard, type NumberKeyboard } from './createNumberKeyboard';
import type { VisibleAreaInsets } from './numberKeyboardPosition';

const NumberKeyboardContext = createContext<NumberKeyboard | undefined>(undefined);
const NumberKeyboardPositionContext = createContext<VisibleAreaInsets | undefined>(undefined);

/** Mounted once near the root of every page that offers the keyboard. */
export function NumberKeyboardProvider({
  windowKey = getNumberKeyboardWindowKey(location),
  children,
}: {
  windowKey?: string;
  children?: ReactNode;
}) {
  const keyboard = useMemo(() => createNumberKeyboard(windowKey), [windowKey]);
  useEffect(() => keyboard.start(), [keyboard]);
  return <NumberKeyboardContext value={keyboard}>{children}</NumberKeyboardContext>;
}

/** The keyboard stands beside what is left of the page without these edges. */
export function NumberKeyboardPositionProvider({
  visibleAreaInsets: { top, right, bottom, left },
  children,
}: {
  visibleAreaInsets: VisibleAreaInsets;
  children?: ReactNode;
}) {
  const insets = useMemo(() => ({ top, right, bottom, left }), [top, right, bottom, left]);
  return <NumberKeyboardPositionContext value={insets}>{children}</NumberKeyboardPositionContext>;
}

export function useNumberKeyboard(): NumberKeyboard {
  const keyboard = useContext(NumberKeyboardContext);
  const insets = useContext(NumberKeyboardPositionContext);
  if (!keyboard) throw new Error('useNumberKeyboard 必须在 NumberKeyboardProvider 内使用');
  return useMemo(
    () => ({
      ...keyboard,
      showNumberKeyboard: request =>
        keyboard.showNumberKeyboard({
          ...request,
          visibleAreaInsets: { ...insets, ...request.visibleAreaInsets },
        }),
    }),
    [keyboard, insets],
  );
}

/** Pages of one kind share it, pages with other addresses have their own. */
export function getNumberKeyboardWindowKey({
  pathname,
  search,
}: Pick<Location, 'pathname' | 'search'>): string {
  const page = (pathname + search).replace(/[^\w-]+/g, '-').replace(/^-+|-+$/g, '');
  return `${keepPortalWindowKeyPrefix}number-keyboard-${page || 'main'}`;
}
