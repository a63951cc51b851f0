import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { useEffect, useRef, useState, type PointerEvent, type ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '../keyboard';
import { byThePhone } from './appTimers';
import { simulatedDisplay } from './display';

/** The part at the top by which the sheet is dragged. */
const GRIP = 72;
const SLOP = 6;
const MOVE_MS = 200;

type FormSheetProps = {
  options: NativeStackNavigationOptions;
  label?: string;
  onClose: () => void;
  children: ReactNode;
};

/** Android's form sheet for a browser. Heights are fractions of the window; 0 is closed. */
export function FormSheet({ options, label, onClose, children }: FormSheetProps) {
  const { sheetAllowedDetents, sheetCornerRadius = 0, contentStyle } = options;
  const detents = Array.isArray(sheetAllowedDetents) ? sheetAllowedDetents : [1];
  const [lowest = 1, highest = 1] = [detents[0], detents.at(-1)];
  const [resting, setResting] = useState(lowest);
  const [dragged, setDragged] = useState<number>();
  const sheet = useRef<HTMLDivElement>(null);
  const keyboard = useKeyboardHeight();
  const { top: statusBar } = useSafeAreaInsets();
  const height = dragged ?? (keyboard > 0 && resting > 0 ? highest : resting);
  const moveMs = simulatedDisplay.get().reducedMotion ? 1 : MOVE_MS;

  useEffect(() => {
    sheet.current?.focus({ preventScroll: true });
    sheet.current?.animate({ translate: ['0 100%', '0 0'] }, { duration: moveMs, easing: 'ease' });
  }, [moveMs]);

  function restAt(detent: number) {
    if (resting === 0) return;
    setResting(detent);
    if (detent === 0)
      setTimeout(
        byThePhone(() => sheet.current && onClose()),
        moveMs,
      );
  }

  function grip({ currentTarget, clientY: from }: PointerEvent<HTMLElement>) {
    if (from - currentTarget.getBoundingClientRect().top > GRIP) return;
    const heightAt = (y: number) => Math.min(highest, height + (from - y) / innerHeight);
    followPointer(
      from,
      (y) => setDragged(heightAt(y)),
      (y) => {
        setDragged(undefined);
        restAt(nearest([0, ...detents], heightAt(y)));
      },
    );
  }

  // What comes from a modal that the sheet's content opened bubbles here too.
  const isOwn = (target: EventTarget) => target instanceof Node && sheet.current?.contains(target);

  // On a phone nothing beneath a sheet can be reached, so Tab goes round in it.
  const edge = <div tabIndex={0} onFocus={() => sheet.current?.focus()} style={styles.edge} />;

  return (
    <div style={styles.window}>
      <div
        aria-hidden
        data-testid="sheet-scrim"
        onClick={() => restAt(0)}
        style={{ ...styles.scrim, opacity: resting && 1, transition: `opacity ${moveMs}ms` }}
      />
      {edge}
      <div
        ref={sheet}
        role="dialog"
        aria-label={label}
        tabIndex={-1}
        onPointerDown={(event) => isOwn(event.target) && grip(event)}
        // Content that is scrolled on takes the sheet up first.
        onWheel={({ target, deltaY }) => isOwn(target) && deltaY > 0 && restAt(highest)}
        onKeyDown={({ target, key }) => isOwn(target) && key === 'Escape' && restAt(0)}
        style={{
          ...styles.sheet,
          height: `${100 * height}%`,
          maxHeight: `calc(100% - ${statusBar}px)`,
          borderRadius: `${sheetCornerRadius}px ${sheetCornerRadius}px 0 0`,
          transition: dragged === undefined ? `height ${moveMs}ms` : undefined,
        }}
      >
        <View style={[contentStyle, { flex: 1, paddingBottom: keyboard }]}>{children}</View>
      </div>
      {edge}
    </div>
  );
}

/** Tells of a pointer's heights once it has really moved, so that a tap stays a tap. */
function followPointer(from: number, onMove: (y: number) => void, onEnd: (y: number) => void) {
  const following = new AbortController();
  const { signal } = following;
  let y: number | undefined;
  addEventListener(
    'pointermove',
    ({ clientY }) => {
      if (y === undefined && Math.abs(clientY - from) <= SLOP) return;
      // A mouse selects the text that it passes, and would drag that the next time.
      getSelection()?.removeAllRanges();
      y = clientY;
      onMove(y);
    },
    { signal },
  );
  const end = () => {
    following.abort();
    if (y === undefined) return;
    // The pointer comes up over what it went down on, which would count as a press.
    addEventListener('click', (click) => click.stopPropagation(), {
      capture: true,
      signal: AbortSignal.timeout(0),
    });
    onEnd(y);
  };
  for (const name of ['pointerup', 'pointercancel']) addEventListener(name, end, { signal });
}

const nearest = (heights: number[], height: number) =>
  heights.reduce((best, other) =>
    Math.abs(other - height) < Math.abs(best - height) ? other : best,
  );

const styles = {
  window: { position: 'absolute', inset: 0, overflow: 'clip' },
  scrim: { position: 'absolute', inset: 0, background: '#0000004d' },
  edge: { outline: 'none' },
  sheet: {
    position: 'absolute',
    inset: 'auto 0 0',
    display: 'flex',
    overflow: 'clip',
    outline: 'none',
    touchAction: 'none',
  },
} as const;
