/*
 * Adds pull to refresh around a list in the browser. An effect hands the list's element to
 * `watchPulls`, which turns mouse and touch events into a reach; that reach is kept as `pulled`
 * and places the indicator. Letting go at `TRIGGER` or beyond calls `onRefresh`. From then on the
 * parent's `refreshing` decides whether the indicator stays.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View, type RefreshControlProps } from 'react-native';

const INDICATOR = 40;
const TRIGGER = 64;
/** The indicator comes half as far as the finger goes. */
const RESISTANCE = 0.5;
const SLOP = 8;

/** A list hands itself to its control as the child. A finger pulls it, and so does the mouse. */
export function RefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  colors,
  progressBackgroundColor = 'white',
  progressViewOffset = 0,
  children,
}: RefreshControlProps) {
  const frame = useRef<View>(null);
  const [pulled, setPulled] = useState(0);
  // Calls the latest `onRefresh` without being a dependency, so a new callback on each render
  // doesn't take the listeners off in the middle of a pull.
  const released = useEffectEvent(() => onRefresh?.());
  useEffect(() => {
    // No pull can start during a refresh; the indicator then rests at `TRIGGER`.
    if (!enabled || refreshing) return;
    const list = (frame.current as unknown as HTMLElement).firstElementChild as HTMLElement;
    return watchPulls(list, setPulled, () => released());
  }, [enabled, refreshing]);

  const reach = refreshing ? TRIGGER : pulled;
  return (
    <View ref={frame} style={styles.frame}>
      {children}
      {reach > 0 && (
        <View
          style={[
            styles.indicator,
            {
              top: progressViewOffset + reach - INDICATOR,
              opacity: Math.min(1, reach / TRIGGER),
              backgroundColor: progressBackgroundColor ?? undefined,
            },
          ]}
        >
          <ActivityIndicator
            aria-label="Refreshing"
            aria-hidden={!refreshing}
            animating={refreshing}
            hidesWhenStopped={false}
            color={colors?.[0] ?? 'black'}
          />
        </View>
      )}
    </View>
  );
}

function watchPulls(list: HTMLElement, onPull: (reach: number) => void, onRelease: () => void) {
  // One abort takes off all listeners, those on the window included.
  const watching = new AbortController();
  const options = { signal: watching.signal, capture: true };
  // Undefined unless the press began in the list while it stood at its top; `move` ignores
  // everything else.
  let from: number | undefined;
  let reach = 0;
  let wasPull = false;

  const begin = (event: MouseEvent | TouchEvent) => {
    from = list.scrollTop <= 0 ? heightOf(event) : undefined;
    wasPull = false;
  };
  const move = (event: MouseEvent | TouchEvent) => {
    if (from === undefined) return;
    // The first 8 pixels don't count. A finger 100 down gives (100 - 8) * 0.5 = 46, too little;
    // 136 gives 64 and triggers; from 200 on it stays at 96.
    const way = list.scrollTop > 0 ? 0 : heightOf(event) - from - SLOP;
    reach = Math.min(Math.max(0, way * RESISTANCE), 1.5 * TRIGGER);
    wasPull ||= reach > 0;
    if (reach > 0) getSelection()?.removeAllRanges();
    onPull(reach);
  };
  // Relies on the reach of the last move, since a touchend may have no touches left to measure. A
  // cancelled touch never refreshes.
  const end = (event: Event) => {
    if (reach >= TRIGGER && event.type !== 'touchcancel') onRelease();
    [from, reach] = [undefined, 0];
    onPull(0);
  };
  // A mouse that has pulled by a row mustn't press it as well.
  const keepFromRows = (event: Event) => {
    if (wasPull) event.stopPropagation();
    wasPull = false;
  };

  list.style.overscrollBehaviorY = 'contain';
  for (const name of ['mousedown', 'touchstart'] as const)
    list.addEventListener(name, begin, options);
  // These listen on the window, so a pull goes on and ends even when the pointer has left the
  // list.
  for (const name of ['mousemove', 'touchmove'] as const) addEventListener(name, move, options);
  for (const name of ['mouseup', 'touchend', 'touchcancel']) addEventListener(name, end, options);
  list.addEventListener('click', keepFromRows, options);
  // The click of the pull that began a refresh is still to come.
  return () => void setTimeout(() => watching.abort());
}

const heightOf = (event: MouseEvent | TouchEvent) =>
  'touches' in event ? (event.touches[0]?.clientY ?? 0) : event.clientY;

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, flexBasis: 0, overflow: 'hidden' },
  indicator: {
    position: 'absolute',
    alignSelf: 'center',
    justifyContent: 'center',
    width: INDICATOR,
    height: INDICATOR,
    borderRadius: INDICATOR / 2,
    boxShadow: '0 1px 4px #00000059',
    pointerEvents: 'none',
  },
});
