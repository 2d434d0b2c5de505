import { animate, type MotionValue, useMotionValue } from 'motion/react';
import { useEffect } from 'react';
import { SNAP_TARGET_SHIFT_TRANSITION, type SnapSwap } from './createSnapSwap';

const REST_TRANSITION = { type: 'spring', stiffness: 700, damping: 42, mass: 0.6 } as const;
const WIGGLE_TRANSITION = { duration: 0.1, ease: 'linear', repeat: Infinity } as const;
const WIGGLE = [0.5, -0.5, 0.5];

interface ItemMotionState {
  board: SnapSwap;
  isDragging: boolean;
  isSnapTarget: boolean;
  isWiggling: boolean;
}

/** Where an item stands beside its slot, and how it is turned. */
export function useItemMotion({ board, isDragging, isSnapTarget, isWiggling }: ItemMotionState) {
  const x = useMotionValue(0);
  const y = useMotionValue(0);
  const rotate = useMotionValue(0);

  useEffect(() => {
    if (isDragging) {
      rotate.jump(0);
      return follow([x, board.dragOffset.x], [y, board.dragOffset.y]);
    }
    if (isSnapTarget) {
      rotate.jump(0);
      const shift = board.getTargetShift();
      return stopAll(
        animate(x, shift.x, SNAP_TARGET_SHIFT_TRANSITION),
        animate(y, shift.y, SNAP_TARGET_SHIFT_TRANSITION),
      );
    }
    if (isWiggling) {
      x.jump(0);
      y.jump(0);
      return stopAll(animate(rotate, WIGGLE, WIGGLE_TRANSITION));
    }
    return stopAll(...[x, y, rotate].map(value => animate(value, 0, REST_TRANSITION)));
  }, [board, isDragging, isSnapTarget, isWiggling, x, y, rotate]);

  return { x, y, rotate };
}

function follow(...pairs: [follower: MotionValue<number>, leader: MotionValue<number>][]) {
  const stops = pairs.map(([follower, leader]) => {
    follower.jump(leader.get());
    return leader.on('change', value => follower.set(value));
  });
  return () => {
    for (const stop of stops) stop();
  };
}

function stopAll(...animations: { stop(): void }[]) {
  return () => {
    for (const animation of animations) animation.stop();
  };
}
