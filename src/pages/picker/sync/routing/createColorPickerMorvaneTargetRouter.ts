import type { ColorPickerLayoutMode } from '../../state/layout/homeSnapshot';
import {
  type ColorPickerMessage,
  type ColorPickerMessageListener,
  ColorPickerMessageKey as Key,
} from '../../state/messages/messageBus';
import { MORVANE_SOURCE } from '../../state/messages/morvaneOperation';
import {
  type ColorPickerInteractionTarget,
  getTargetFromPayload,
  getTargetKey,
  isMouseMessage,
  isSameTarget,
} from './interactionTarget';

type Target = ColorPickerInteractionTarget;

/** "switch-mode" only asks; the others are the beginning, the steps and the end of an adjustment. */
export type TargetRouteOperation = {
  kind: 'switch-mode' | 'adjust-start' | 'adjust' | 'adjust-end';
};

type Phase = 'start' | 'update' | 'end';

export type TargetRouteResult =
  | { kind: 'adjust-component'; target: Target; phase: Phase }
  /** The pointer is on a slider row that the knob does not step. */
  | { kind: 'slider-session'; phase: Phase }
  | { kind: 'switch-mode'; target: Target };

export type ColorPickerInteractionPort = ReturnType<typeof createColorPickerMorvaneTargetRouter>;

/**
 * Knows the component under the pointer, and hands it the turns of the controller and the messages
 * that name no component. The page has one router, the `interactionPort` of every component.
 */
export function createColorPickerMorvaneTargetRouter() {
  let hovered: Target | null = null;
  /** The slider row whose number is being typed; it comes before the hovered component. */
  let focused: Target | null = null;
  /** What the controller adjusts. */
  let adjusting: Target | null = null;
  /** What was hovered when the mouse button went down: it gets the mouse until the button is up. */
  let mouseCaptured: Target | null = null;
  const handlers = new Map<string, Set<ColorPickerMessageListener>>();

  function deliver(target: Target | null, message: ColorPickerMessage): void {
    if (!target) return;
    for (const handle of handlers.get(getTargetKey(target)) ?? []) handle(message);
  }

  /** Nothing keeps pointing at a component that is gone. */
  function forget(isGone: (target: Target) => boolean): void {
    if (hovered && isGone(hovered)) hovered = null;
    if (focused && isGone(focused)) focused = null;
    if (adjusting && isGone(adjusting)) adjusting = null;
    if (mouseCaptured && isGone(mouseCaptured)) mouseCaptured = null;
  }

  return {
    setHoveredTarget(target: Target | null): void {
      hovered = target;
    },

    acquireFocusedTarget(target: Target): void {
      focused = target;
      adjusting = target;
    },

    releaseFocusedTarget(target: Target): void {
      if (!focused || !isSameTarget(focused, target)) return;
      hovered ??= focused;
      focused = null;
      adjusting = hovered;
    },

    route(
      { kind }: TargetRouteOperation,
      layoutMode: ColorPickerLayoutMode,
    ): TargetRouteResult | null {
      const current = focused ?? hovered;
      if (kind === 'switch-mode') {
        const canSwitch = current && current.kind !== 'color-value-slider';
        return canSwitch ? { kind: 'switch-mode', target: current } : null;
      }
      if (layoutMode === 'edit') {
        if (kind === 'adjust-end') adjusting = null;
        return null;
      }
      if (kind === 'adjust-end') {
        // The end belongs to what was adjusted, wherever the pointer is by now.
        const previous = adjusting;
        adjusting = null;
        return describeAdjustment(previous, 'end');
      }
      const isStart = kind === 'adjust-start';
      if (isAdjustable(current)) adjusting = current;
      else if (isStart) adjusting = null;
      return describeAdjustment(current, isStart ? 'start' : 'update');
    },

    /** Returns the function that ends the registration. */
    registerTarget(target: Target, handler: ColorPickerMessageListener): () => void {
      const key = getTargetKey(target);
      const ofKey = handlers.get(key) ?? new Set();
      handlers.set(key, ofKey.add(handler));
      if (hovered && getTargetKey(hovered) === key) hovered = target;

      return () => {
        ofKey.delete(handler);
        if (ofKey.size === 0 && handlers.get(key) === ofKey) handlers.delete(key);
        // A component that registers anew in the same task, with a new mode for example, has not gone.
        queueMicrotask(() => {
          if (!handlers.has(key)) forget(gone => getTargetKey(gone) === key);
        });
      };
    },

    dispatchMessage(message: ColorPickerMessage, layoutMode: ColorPickerLayoutMode): void {
      if (layoutMode === 'edit') return;
      const { payload } = message;
      if (isMouseMessage(message)) {
        if (payload.key === Key.MouseDown) mouseCaptured = hovered;
        deliver(mouseCaptured, message);
        if (payload.key === Key.MouseUp) mouseCaptured = null;
        return;
      }
      const addressed = getTargetFromPayload(payload);
      if (addressed) deliver(addressed, message);
      else if (isForTargetInUse(message)) deliver(adjusting ?? hovered, message);
    },

    resetInteractionSessions(): void {
      forget(() => true);
    },

    /** For a slider row that leaves the page: rows register no handler by whose end this would show. */
    forgetTarget(target: Target): void {
      forget(gone => isSameTarget(gone, target));
    },
  };
}

function isAdjustable(target: Target | null): target is Target {
  return target !== null && (target.kind !== 'color-value-slider' || target.adjustable);
}

function describeAdjustment(target: Target | null, phase: Phase): TargetRouteResult | null {
  if (!target) return null;
  return isAdjustable(target)
    ? { kind: 'adjust-component', target, phase }
    : { kind: 'slider-session', phase };
}

function isForTargetInUse({ payload: { key, source } }: ColorPickerMessage): boolean {
  if (key === Key.ColorPick || key === Key.ModeChange || key === Key.ReturnModeChange) return true;
  const isOfController =
    key === Key.Ball || key === Key.ReportColorSelected || key === Key.AdjustmentEnd;
  return source === MORVANE_SOURCE && isOfController;
}
