import type { TabRailVerticalStyle } from '../../components/tabRail/tabRailPosition';
import type { Home } from '../createHome';

export function moveRail(
  { rail }: Home,
  position: TabRailVerticalStyle,
  how: 'glide' | 'jump',
): void {
  rail.jumps.value = how === 'jump';
  rail.position.value = position;
}
