import {
  createContext,
  useContext,
  useLayoutEffect,
  useState,
  type ReactElement,
  type ReactNode,
  type RefObject,
} from 'react';
import { View, type PressableProps } from 'react-native';
import { hitArea } from './hitArea';
import { fingerDown, isOwnersDoing, LOOK_MS, whenDrawn, type FingerDown } from './secondTap';
import { areaInWindow, placeInLayout, type Area, type Place } from './viewPlace';
import { CurrentWindow, useOpenWindow } from './windows';

/** Nobody has aimed at what stood there for less. */
const SEEN_MS = 450;
const LOOK_AROUND_MS = 100;
const SLIDE_MS = 250;
/** By this the browser tests know where they have to look first. */
const ONCE_SEEN = 'once-seen';

/** What the owner's own press or typing has brought is expected, and found sooner. */
const lookNeeded = () => (isOwnersDoing() ? LOOK_MS : SEEN_MS);

type Standing = {
  view: View | null;
  window: number;
  words?: string;
  /** From when it has been there as it is for long enough. */
  seenFrom: number;
  place?: Place;
  /** Where it stood until a moment ago, which the finger may have been meant for. */
  before?: Place & { until: number };
};

/** Until when what something had covered is too new: everything, or what stood in an area. */
type Uncovering = { until: number; area?: Area; window: number };
let uncoverings: Uncovering[] = [];

/** How many windows lie beneath: what goes in one of them has covered nothing in those above. */
const WindowsBeneath = createContext(0);

const inSight = new Set<Standing>();
let lookingAround: ReturnType<typeof setInterval> | undefined;

/** No control is told that something else has pushed it away, so all are looked after together. */
function keepInSight(control: Standing): () => void {
  inSight.add(control);
  lookingAround ??= setInterval(() => inSight.forEach(noteMove), LOOK_AROUND_MS);
  return () => {
    inSight.delete(control);
    if (inSight.size > 0) return;
    clearInterval(lookingAround);
    lookingAround = undefined;
  };
}

function noteMove(control: Standing): void {
  const { place: last, before } = control;
  const place = control.view ? placeInLayout(control.view) : undefined;
  control.place = place;
  if (!place || !last || (last.x === place.x && last.y === place.y)) return;
  const now = performance.now();
  // Of several moves in a row, the first is the one to go back before.
  const seen = before && before.until > now ? before : last;
  control.before = { x: seen.x, y: seen.y, until: now + SEEN_MS };
}

/** A control that has moved is still meant where it was beneath the finger before, too. */
function stoodThere({ view, place, before }: Standing, { at, x, y }: FingerDown): boolean {
  if (!before || before.until <= at) return true;
  const area = view && place && areaInWindow(view);
  if (!area) return false;
  return contains(area, x + place.x - before.x, y + place.y - before.y);
}

function standAnew(control: Standing, words: string): void {
  // Under other words it does something else, which nobody expects.
  const lookMs = (control.words ?? words) === words ? lookNeeded() : SEEN_MS;
  control.words = words;
  control.seenFrom = Infinity;
  whenDrawn(() => (control.seenFrom = performance.now() + lookMs));
}

/** Whether the finger came down on what its owner had seen there. */
function isAimedAt(control: Standing, down: FingerDown): boolean {
  noteMove(control);
  const { at, x, y } = down;
  uncoverings = uncoverings.filter(({ until }) => until > at);
  const wasCovered = uncoverings.some(
    ({ area, window }) => window >= control.window && (!area || contains(area, x, y)),
  );
  return control.seenFrom <= at && !wasCovered && stoodThere(control, down);
}

const contains = (area: Area, x: number, y: number) =>
  x >= area.x && x <= area.x + area.width && y >= area.y && y <= area.y + area.height;

type Cover = {
  /** Covers only what lies under it. */
  view?: RefObject<View | null>;
  /** How long it is still seen while it goes. */
  leavesForMs?: number;
  /** It is on its way out, and what lies beneath it in sight again. */
  leaving?: boolean;
};

/**
 * For what covers controls and then goes, or makes room for another `front`: who was about to press
 * it would press what comes to light.
 */
export function useCover(
  front?: unknown,
  { view, leavesForMs = 0, leaving = false }: Cover = {},
): void {
  const window = useContext(WindowsBeneath);
  useLayoutEffect(() => {
    if (leaving) return;
    const uncover = () => {
      const area = view?.current ? areaInWindow(view.current) : undefined;
      const uncovering: Uncovering = { until: Infinity, area, window };
      const lookMs = leavesForMs + lookNeeded();
      uncoverings.push(uncovering);
      whenDrawn(() => (uncovering.until = performance.now() + lookMs));
    };
    return uncover;
  }, [front, view, leavesForMs, leaving, window]);
}

type WindowCoverProps = { children: ReactNode; slides: boolean; leaving?: boolean };

/** The same for all that stands in a window over the others, which may slide away. */
export function WindowCover({ children, slides, leaving }: WindowCoverProps) {
  useCover(undefined, { leavesForMs: slides ? SLIDE_MS : 0, leaving });
  return (
    <CurrentWindow value={useOpenWindow(leaving)}>
      <WindowsBeneath value={useContext(WindowsBeneath) + 1}>{children}</WindowsBeneath>
    </CurrentWindow>
  );
}

type SeenFirstProps<Pressable> = {
  /** What the press does, as the control says it. */
  words: string;
  pressable: Pressable;
  draw(pressable: Pressable, isAimedAt: (down: FingerDown) => boolean): ReactElement;
};

/**
 * For a list that follows its end: the row that it has followed to last. A scroll doesn't count as a
 * move, as it is mostly the reader's, but this one moves all controls in the list by itself.
 */
export const FollowedRow = createContext<string | undefined>(undefined);

/** A control that takes a finger's press only for what its owner has seen there. */
export function SeenFirst<Pressable extends Pick<PressableProps, 'children' | 'hitSlop'>>({
  words,
  pressable,
  draw,
}: SeenFirstProps<Pressable>) {
  const window = useContext(WindowsBeneath);
  const [control] = useState<Standing>(() => ({ view: null, window, seenFrom: Infinity }));
  const { children, hitSlop } = pressable;
  const followed = useContext(FollowedRow);
  // What stood there disabled has been seen, too.
  useLayoutEffect(() => standAnew(control, words), [control, words, followed]);
  useLayoutEffect(() => keepInSight(control), [control]);
  // It takes the touch that doesn't count, so that the control doesn't even ripple.
  const guard = (
    <View
      ref={(view) => void (control.view = view)}
      collapsable={false}
      testID={ONCE_SEEN}
      onStartShouldSetResponder={(event) => !isAimedAt(control, fingerDown(event))}
      style={hitArea(hitSlop)}
    />
  );
  return draw(
    {
      ...pressable,
      children:
        typeof children === 'function' ? (
          (state) => (
            <>
              {children(state)}
              {guard}
            </>
          )
        ) : (
          <>
            {children}
            {guard}
          </>
        ),
    },
    (down) => isAimedAt(control, down),
  );
}
