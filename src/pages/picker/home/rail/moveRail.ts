import type { TabRailVerticalStyle } from '../../components/tabRail/tabRailPosition';
import type { Home, RailAnchor } from '../createHome';

export function moveRail(home: Home, position: TabRailVerticalStyle, how: 'glide' | 'jump'): void {
  setRailJumps(home, how === 'jump');
  home.rail.position.value = position;
}

/** Whether later changes of its place come without a transition. */
export function setRailJumps({ rail }: Home, jumps: boolean): void {
  rail.jumps.value = jumps;
}

/** From now on the rail keeps to this place on the screen. */
export function anchorRail({ rail }: Home, anchor: RailAnchor | null): void {
  rail.anchor = anchor;
}
