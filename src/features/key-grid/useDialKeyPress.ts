import { useRef } from 'react';
import type { KeyTouchListeners, Touch, Touches } from '@/platform/keyTouches';

const SLIDE_LIMIT = 10;
const PLUS_HOLD_MS = 500;

export type KeyCallbacks = {
  /** Whether a key types when the finger lifts or as soon as it lands. */
  commit: 'release' | 'down';
  onType(key: string): void;
  /** With it, a held "0" types "+". */
  onPlus?(replaceZero: boolean): void;
  onKeyDown(key: string): void;
  onKeyCancel?(): void;
};

export type KeyPress = KeyTouchListeners & { onPressIn(): void; onLongPress?(): void };

type PressRecord = Touch & { timestamp: number; cancelled: boolean };

/** One key's gesture. It answers the touch at once, but a press that goes astray types nothing. */
export function useDialKeyPress(key: string, callbacks: KeyCallbacks): KeyPress {
  const { commit, onType, onKeyDown, onKeyCancel } = callbacks;
  const onPlus = key === '0' ? callbacks.onPlus : undefined;
  const press = useRef<PressRecord>(undefined);

  function cancel() {
    if (!press.current || press.current.cancelled) return;
    press.current.cancelled = true;
    onKeyCancel?.();
  }

  return {
    onTouchStart({ touches, timestamp }) {
      const finger = commit === 'release' ? onlyFinger(touches) : undefined;
      press.current = finger && { ...placeOf(finger), timestamp, cancelled: false };
    },
    onPressIn() {
      onKeyDown(key);
      if (commit === 'down') onType(key);
    },
    onTouchMove({ touches }) {
      if (press.current && !staysOnKey(press.current, onlyFinger(touches))) cancel();
    },
    onTouchCancel() {
      cancel();
      press.current = undefined;
    },
    onLongPress: commit === 'down' && onPlus ? () => onPlus(true) : undefined,
    onPress({ touched, timestamp }) {
      const record = press.current;
      press.current = undefined;
      // Asked first: a finger that lifted beside the key has left its record behind.
      if (!touched) return onType(key);
      if (!record || record.cancelled) return;
      const heldMs = (timestamp ?? record.timestamp) - record.timestamp;
      if (onPlus && heldMs >= PLUS_HOLD_MS) onPlus(false);
      else onType(key);
    },
  };
}

const onlyFinger = (touches: Touches['touches']) => (touches.length === 1 ? touches[0] : undefined);

const placeOf = ({ identifier, pageX, pageY }: Touch): Touch => ({ identifier, pageX, pageY });

function staysOnKey(start: Touch, finger: Touch | undefined): boolean {
  if (finger?.identifier !== start.identifier) return false;
  return Math.hypot(finger.pageX - start.pageX, finger.pageY - start.pageY) <= SLIDE_LIMIT;
}
