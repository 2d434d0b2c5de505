/** Of all menus of the console, whatever opens them. */
export const menuLook = 'rounded-xl p-2 text-[13px]';
