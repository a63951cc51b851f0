/*
 * Turns wheel, touch, key and scroll bar input on a list into the drag and momentum events that a
 * phone would send. The hook keeps one tracker for the component's life, whose input handlers
 * either prolong the drag under way or start a new one. A started drag follows the list's scroll
 * events until a release or a rest ends it, and reports through the handlers of the latest render.
 */
import {
  useEffect,
  useLayoutEffect,
  useState,
  type KeyboardEvent,
  type PointerEvent,
  type SyntheticEvent,
} from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native';
import type * as Phone from './dragEvents';

export type { DragEvents } from './dragEvents';

/** A list that hasn't moved for so long has come to rest. */
const REST_MS = 150;
/** In pixels per millisecond. */
const SLOWEST_FLING = 0.05;
const scrollingKeys = ['ArrowUp', 'ArrowDown', 'PageUp', 'PageDown', 'Home', 'End'];

/** A browser reports only that a list moved. A finger, the wheel, the bar and the keys all drag. */
export const useDragEvents: typeof Phone.useDragEvents = (events) => {
  const [drags] = useState(createDrags);
  // Without a dependency list this runs after every render, so a drag under way goes on and
  // reports to the newest handlers.
  useLayoutEffect(() => drags.tell(events));
  useEffect(() => drags.stop, [drags]);
  return drags.listeners as ScrollViewProps;
};

function createDrags() {
  let events: Phone.DragEvents = {};
  let current: ReturnType<typeof followDrag> | undefined;

  function drag(event: SyntheticEvent<HTMLElement>, until?: 'touchend' | 'pointerup') {
    // One gesture sends many wheel, move or key events. Only the first begins a drag, the others
    // put off its end.
    if (current?.isDragging()) return current.keepGoing();
    // A fling that a new drag interrupts is stopped here without its onMomentumScrollEnd.
    current?.stop();
    const list = event.currentTarget;
    current = followDrag(list, until, (name, velocity) =>
      events[name]?.(scrollEvent(list, velocity)),
    );
  }

  return {
    tell: (latest: Phone.DragEvents) => void (events = latest),
    stop: () => current?.stop(),
    listeners: {
      onWheel: (event: SyntheticEvent<HTMLElement>) => drag(event),
      onTouchMove: (event: SyntheticEvent<HTMLElement>) => drag(event, 'touchend'),
      onKeyDown(event: KeyboardEvent<HTMLElement>) {
        if (scrollingKeys.includes(event.key)) drag(event);
      },
      onPointerDown(event: PointerEvent<HTMLElement>) {
        const { target, currentTarget: list, nativeEvent } = event;
        // clientWidth leaves out the scroll bar: in a list 300 wide with a bar of 15 it is 285, so
        // a press at 290 is on the bar and one at 200 isn't.
        if (target === list && nativeEvent.offsetX >= list.clientWidth) drag(event, 'pointerup');
      },
    } as object,
  };
}

/** One drag and the fling after it. With nothing to let go of, it ends when the list rests. */
function followDrag(
  list: HTMLElement,
  until: 'touchend' | 'pointerup' | undefined,
  tell: (name: keyof Phone.DragEvents, velocity?: number) => void,
) {
  const following = new AbortController();
  // Aborting the one signal removes the scroll and release listeners together.
  const options = { signal: following.signal, capture: true };
  let flinging = false;
  let resting: ReturnType<typeof setTimeout> | undefined;
  let last = { at: performance.now(), top: list.scrollTop, velocity: 0 };

  function stop() {
    following.abort();
    clearTimeout(resting);
  }

  function end() {
    stop();
    tell(flinging ? 'onMomentumScrollEnd' : 'onScrollEndDrag');
  }

  function keepGoing() {
    // While a finger or button is down, a pause doesn't end the drag. Only letGo does, after which
    // a fling is timed like a wheel drag.
    if (until && !flinging) return;
    clearTimeout(resting);
    resting = setTimeout(end, REST_MS);
  }

  function moved() {
    const [at, top] = [performance.now(), list.scrollTop];
    // Positive when the list moves towards its top: from 100 to 116 in 16 ms gives -1. Two events
    // within a millisecond count as 1 ms apart, which avoids a division by zero.
    last = { at, top, velocity: (last.top - top) / Math.max(1, at - last.at) };
    keepGoing();
  }

  function letGo() {
    // A finger that lay still for 75 ms or longer before it left starts no fling, however fast the
    // last move was.
    const inMotion = until === 'touchend' && performance.now() - last.at < REST_MS / 2;
    // The release listeners stay during a fling, so another finger leaving the page must not end
    // it.
    if (flinging) return;
    if (!inMotion || Math.abs(last.velocity) <= SLOWEST_FLING) return end();
    flinging = true;
    tell('onScrollEndDrag', last.velocity);
    tell('onMomentumScrollBegin');
    keepGoing();
  }

  list.addEventListener('scroll', moved, options);
  // Heard on the window, because the release may happen outside the list.
  if (until) for (const name of [until, 'touchcancel']) addEventListener(name, letGo, options);
  tell('onScrollBeginDrag');
  // A wheel or key drag that moves nothing, as at the end of the list, still ends after REST_MS.
  keepGoing();
  return { stop, keepGoing, isDragging: () => !flinging && !following.signal.aborted };
}

function scrollEvent(list: HTMLElement, velocity = 0) {
  const nativeEvent: NativeScrollEvent = {
    contentOffset: { x: list.scrollLeft, y: list.scrollTop },
    contentSize: { width: list.scrollWidth, height: list.scrollHeight },
    layoutMeasurement: { width: list.offsetWidth, height: list.offsetHeight },
    contentInset: { top: 0, right: 0, bottom: 0, left: 0 },
    velocity: { x: 0, y: velocity },
    zoomScale: 1,
  };
  return { nativeEvent } as NativeSyntheticEvent<NativeScrollEvent>;
}
