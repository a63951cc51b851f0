import type { PointerEvent, UIEvent } from 'react';
import type * as Phone from './keyTouches';
import { countsAsPress } from './secondTap';

export type { KeyTouchListeners, Touch, Touches } from './keyTouches';

/** The fingers, or the mouse, that are down anywhere on the page. */
const pointers = new Map<number, Phone.Touch>();

for (const name of ['pointerdown', 'pointermove'] as const) {
  addEventListener(
    name,
    ({ pointerId: identifier, pageX, pageY, buttons }) => {
      if (buttons & 1) pointers.set(identifier, { identifier, pageX, pageY });
      else pointers.delete(identifier);
    },
    true,
  );
}
for (const name of ['pointerup', 'pointercancel'] as const) {
  addEventListener(name, ({ pointerId }) => pointers.delete(pointerId), true);
}

type KeyEvent = PointerEvent<HTMLElement>;

const touchesAt = ({ timeStamp }: KeyEvent) => ({
  touches: [...pointers.values()],
  timestamp: timeStamp,
});

/** The pointer that went down on each key. Its capture can't tell: a sheet's drag releases that first. */
const holders = new WeakMap<HTMLElement, number>();

const holds = ({ currentTarget, pointerId }: KeyEvent) => holders.get(currentTarget) === pointerId;

/** A mouse sends no touches and a long touch no click, but both send pointer events. */
export const useKeyTouches: typeof Phone.useKeyTouches = (listeners) =>
  ({
    delayPressIn: 0,
    onPointerDown(event: KeyEvent) {
      if (event.button !== 0) return;
      event.currentTarget.setPointerCapture(event.pointerId);
      holders.set(event.currentTarget, event.pointerId);
      listeners.onTouchStart(touchesAt(event));
    },
    onPointerMove: (event: KeyEvent) => holds(event) && listeners.onTouchMove(touchesAt(event)),
    onPointerCancel(event: KeyEvent) {
      holders.delete(event.currentTarget);
      listeners.onTouchCancel();
    },
    onPointerUp(event: KeyEvent) {
      if (!holds(event)) return;
      holders.delete(event.currentTarget);
      if (countsAsPress(true)) listeners.onPress({ touched: true, timestamp: event.timeStamp });
    },
    // A click that counts no presses came from the keyboard or a screen reader.
    onPress: (event: UIEvent) => !event.detail && listeners.onPress({ touched: false }),
    onContextMenu: (event: UIEvent) => event.preventDefault(),
  }) as object;
