/*
 * Rebuilds for the browser the keyboard views that a phone takes from the library. The keyboard's
 * height passes through one module-wide flag, so the views see 0 while nothing watches. The sticky
 * view moves by a transform, while the two scroll views reach their DOM element through a shared
 * hook, pad its end and correct its scroll position.
 */
import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useSyncExternalStore,
  type Ref,
} from 'react';
import { ScrollView, View } from 'react-native';
import type {
  KeyboardAwareScrollViewProps,
  KeyboardChatScrollViewProps,
  KeyboardProviderProps,
  KeyboardStickyViewProps,
} from 'react-native-keyboard-controller';
import { useKeyboardHeight } from './keyboard';
import type * as Phone from './keyboardViews';
import { watched } from './simulated/watched';

const watching = watched(false);

export const KeyboardProvider = ({ children }: KeyboardProviderProps) => children;

export const useKeyboardWatchSwitch: typeof Phone.useKeyboardWatchSwitch = () => watching.set;

function useWatchedHeight(): number {
  const height = useKeyboardHeight();
  return useSyncExternalStore(watching.subscribe, watching.get) ? height : 0;
}

export function KeyboardStickyView({ offset, style, ...view }: KeyboardStickyViewProps) {
  const height = useWatchedHeight();
  // With a height of 300 and an opened offset of 10 the view moves by 10 - 300 = -290.
  const translateY = (height > 0 ? offset?.opened : offset?.closed) ?? 0;
  return <View {...view} style={[style, { transform: [{ translateY: translateY - height }] }]} />;
}

type Referred = { ref?: Ref<ScrollView> };

/** Lifts its content by what the keyboard covers of it, always. */
export function KeyboardChatScrollView({
  offset = 0,
  keyboardLiftBehavior: _,
  onContentInsetChange,
  onScroll,
  ref,
  ...scroller
}: KeyboardChatScrollViewProps & Referred) {
  // A keyboard of 300 with an offset of 80 leaves an inset of 220; one lower than the offset
  // leaves 0.
  const inset = Math.max(0, useWatchedHeight() - offset);
  const { own, node } = useScroller(ref);
  const lifted = useRef(0);
  const tell = useEffectEvent((bottom: number) =>
    onContentInsetChange?.({ top: 0, right: 0, bottom, left: 0 }),
  );
  // Without a dependency list this runs after every render, so the comparison with the last inset
  // keeps it from scrolling and telling twice.
  useLayoutEffect(() => {
    if (inset === lifted.current) return;
    const list = node();
    // From 500, an inset that grows from 0 to 220 leads to 720, and its return to 0 leads back to
    // 500.
    const top = list.scrollTop + inset - lifted.current;
    // Set here, after the position was read: a browser moves a list that gets shorter by itself.
    list.style.paddingBottom = `${inset}px`;
    // Must follow the padding: a browser cuts a scroll position off at the end of the content,
    // which the padding has just moved.
    list.scrollTop = top;
    lifted.current = inset;
    tell(inset);
  });
  return (
    <ScrollView
      {...scroller}
      ref={own}
      onScroll={(event) => {
        // A browser counts the room for the keyboard as content, which a phone doesn't.
        const { width, height } = event.nativeEvent.contentSize;
        const contentSize = { width, height: height - lifted.current };
        onScroll?.({ ...event, nativeEvent: { ...event.nativeEvent, contentSize } });
      }}
    />
  );
}

/** Keeps the field that is typed in above the keyboard. */
export function KeyboardAwareScrollView({
  bottomOffset = 0,
  ref,
  style,
  ...scroller
}: KeyboardAwareScrollViewProps & Referred) {
  const height = useWatchedHeight();
  const { own, node } = useScroller(ref);
  const list = useEffectEvent(node);
  useEffect(() => {
    if (height === 0) return;
    const scrolling = list();
    const reveal = () => {
      const field = scrolling.querySelector('input:focus, textarea:focus');
      const bottom = field?.getBoundingClientRect().bottom ?? 0;
      // In a window of 800 with a keyboard of 300, a field that ends at 560 with an offset of 20
      // scrolls by 580 - 500 = 80. A field already above the keyboard gives a negative number, and
      // nothing moves.
      scrolling.scrollTop += Math.max(0, bottom + bottomOffset - (innerHeight - height));
    };
    // The field usually has the focus before the keyboard is up, so no event would come for it;
    // the listener serves later moves between fields.
    reveal();
    scrolling.addEventListener('focusin', reveal);
    return () => scrolling.removeEventListener('focusin', reveal);
  }, [height, bottomOffset]);
  return (
    <ScrollView
      {...scroller}
      ref={own}
      style={[style, { paddingBottom: height && height + bottomOffset }]}
    />
  );
}

function useScroller(ref: Referred['ref']) {
  const own = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => own.current!, []);
  // A function, since the element exists only once the view is mounted: call it from effects, not
  // while rendering.
  return { own, node: (): HTMLElement => own.current?.getScrollableNode() };
}
