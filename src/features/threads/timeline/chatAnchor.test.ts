/*
 * Drives the chat anchor without React: `mount` plays the part of the component with a fake list
 * that records each move, goes there and reports its new position back. Fake timers stand in for
 * time, and `shown` gives a timeline that has settled at its end. With 20 rows of 100 in a
 * viewport of 600 the end is at 1400, and each arrival moves it 100 further. Reading `moves()`
 * empties the record, so an expectation covers what came since the last reading.
 */
import { createChatAnchor } from './chatAnchor';

// Frames become 16 ms timers, so advancing the fake clock runs them and the timer count in the
// last test includes them.
beforeEach(() => {
  jest.useFakeTimers();
  globalThis.requestAnimationFrame = (step) => Number(setTimeout(step, 16));
  globalThis.cancelAnimationFrame = (frame) => clearTimeout(frame ?? undefined);
});
afterEach(() => jest.useRealTimers());

const VIEWPORT = 600;
const wait = (ms: number) => jest.advanceTimersByTime(ms);

/** A list of 20 rows of 100, which goes where it is sent unless it is `stuck`. */
function mount(anchorIndex = -1) {
  const seen = { settled: false, atEnd: anchorIndex < 0, seenKey: 'row-20' as string | undefined };
  const anchor = createChatAnchor(anchorIndex < 0, 'row-20');
  const list = { rows: 20, extra: 0, stuck: false, moves: [] as string[] };
  const height = () => list.rows * 100 + list.extra;
  const scrolled = (y: number) =>
    anchor.onScroll({
      nativeEvent: {
        contentOffset: { x: 0, y },
        contentSize: { width: 0, height: height() },
        layoutMeasurement: { width: 0, height: VIEWPORT },
      },
    });
  const sync = (newestOutgoing = false) =>
    anchor.sync({
      list: {
        // A glide arrives as instantly as a jump, so the two differ only in the record.
        scrollToOffset({ offset, animated }) {
          list.moves.push(`${animated ? 'glide' : 'jump'} ${offset}`);
          if (!list.stuck) scrolled(offset);
        },
        // Capped at the furthest offset the list can reach: without a view offset, row 16 of 20
        // asks for 1600 and ends at 1400.
        scrollToIndex({ index, viewOffset = 0 }) {
          list.moves.push(`row ${index}`);
          if (list.stuck) anchor.anchorFailed(index, 100);
          else scrolled(Math.min(index * 100 - viewOffset, height() - VIEWPORT));
        },
      },
      anchorIndex,
      rowCount: list.rows,
      lastKey: `row-${list.rows}`,
      newestOutgoing,
      setAtEnd: (atEnd) => (seen.atEnd = atEnd),
      setSettled: (settled) => (seen.settled = settled),
      setSeenKey: (key) => (seen.seenKey = key),
    });
  sync();
  return {
    anchor,
    list,
    seen,
    stop: anchor.start(),
    moves: () => list.moves.splice(0),
    layOut() {
      anchor.onLayout(VIEWPORT);
      anchor.onContentSizeChange(height());
    },
    // The new row is synced before the content grows, as a list reports its size only after
    // drawing.
    arrive(outgoing = false) {
      list.rows += 1;
      sync(outgoing);
      anchor.onContentSizeChange(height());
    },
    drag(y: number, velocity = 0) {
      anchor.gesture.onScrollBeginDrag();
      scrolled(y);
      anchor.gesture.onScrollEndDrag({ nativeEvent: { velocity: { x: 0, y: velocity } } });
      wait(300);
    },
    scrolled,
  };
}

/**
 * The moves made while opening are thrown away, so a test sees only those it causes.
 */
function shown() {
  const timeline = mount();
  timeline.layOut();
  wait(400);
  timeline.moves();
  return timeline;
}

test.each([
  [-1, 'jump 1400', true],
  [3, 'row 3', false],
])('opened at row %d, it is shown once it stands there', (anchorIndex, move, atEnd) => {
  const { layOut, moves, seen } = mount(anchorIndex);
  layOut();
  expect([moves(), seen.settled]).toEqual([[move], false]);
  wait(32);
  expect(seen).toMatchObject({ settled: true, atEnd });
});

// 19 layouts, 20 ms apart, bring the clock to 380 with the list still hidden; the twentieth brings
// it to 400.
test('a list that never comes to rest is shown after 400 ms', () => {
  const { layOut, seen } = mount();
  for (let step = 0; step < 19; step += 1) {
    layOut();
    wait(20);
  }
  expect(seen.settled).toBe(false);
  layOut();
  wait(20);
  expect(seen.settled).toBe(true);
});

// The stuck list stays 100 short of the new end at 1500. Nothing is mended in the first 449 ms,
// then four jumps follow and no more.
test('an arrival glides to the end, and a shortfall is mended four times at most', () => {
  const { arrive, list, moves } = shown();
  list.stuck = true;
  arrive();
  wait(449);
  expect(moves()).toEqual(['glide 1500']);
  wait(5000);
  expect(moves()).toEqual(Array(4).fill('jump 1500'));
});

// The keyboard's 300 moves the end from 1400 to 1700, and the 40 of growth moves it to 1740.
test('a row that grows, and the keyboard, are followed at once', () => {
  const { anchor, list, layOut, moves } = shown();
  anchor.onContentInsetChange({ bottom: 300 });
  expect(moves()).toEqual(['jump 1700']);
  list.extra = 40;
  layOut();
  expect(moves().at(-1)).toBe('jump 1740');
});

// 1329 is 71 short of the end and still follows an arrival; 1328 is 72 short and doesn't, and the
// last seen row stays the old one.
test.each([
  [1329, ['glide 1500'], 'row-21'],
  [1328, [], 'row-20'],
])('after a drag to %d an arrival causes %j', (y, expected, seenKey) => {
  const { drag, arrive, moves, seen } = shown();
  drag(y);
  arrive();
  expect([moves(), seen.seenKey]).toEqual([expected, seenKey]);
});

// The finger lifts just 10 short of the end, but the list runs on to 200, and that is the place
// that counts.
test('a fling decides where it ends', () => {
  const { anchor, drag, scrolled, arrive, moves } = shown();
  drag(1390, 3);
  scrolled(200);
  anchor.gesture.onMomentumScrollEnd();
  wait(1000);
  arrive();
  expect(moves()).toEqual([]);
});

// The reader's own text glides to 1500 even from the top. The incoming one after it moves nothing,
// until `jumpToEnd` glides to 1600 and makes row-22 the last seen.
test('the reader’s own text, and "Show latest", lead back from anywhere', () => {
  const { anchor, drag, arrive, moves, seen } = shown();
  drag(0);
  arrive(true);
  drag(0);
  arrive();
  anchor.revealArrival(21);
  expect([moves(), seen.atEnd]).toEqual([['glide 1500'], false]);
  anchor.jumpToEnd();
  expect([moves(), seen.atEnd, seen.seenKey]).toEqual([['glide 1600'], true, 'row-22']);
});

// The held move comes 332 ms after the lift, as a jump. The second touch never ends, yet after ten
// seconds it no longer holds back an arrival.
test('a resting finger holds the list until it lifts, or for ten seconds', () => {
  const { anchor, arrive, moves } = shown();
  anchor.gesture.onTouchStart();
  arrive();
  anchor.gesture.onTouchEnd();
  wait(331);
  expect(moves()).toEqual([]);
  wait(1);
  expect(moves()).toEqual(['jump 1500']);
  anchor.gesture.onTouchStart();
  wait(10_000);
  arrive();
  expect(moves()).toEqual(['glide 1600']);
});

// The layout after the first reveal causes the repeat. Each failure for row 5 is answered with a
// jump to 500, its index times the reported average of 100.
test('a reveal is repeated once, and a row out of reach is given up after five tries', () => {
  const { anchor, list, layOut, moves } = shown();
  anchor.revealCard(3);
  wait(16);
  layOut();
  expect(moves()).toEqual(['row 3', 'row 3']);
  list.stuck = true;
  anchor.revealCard(5);
  wait(1000);
  expect(moves().filter((move) => move === 'jump 500')).toHaveLength(5);
});

// The third measurement comes about three seconds after the first and still brings the card back.
test('a linked card keeps its place while the rows above are measured, until a touch', () => {
  const { anchor, layOut, moves } = mount(3);
  layOut();
  anchor.revealCard(3);
  wait(400);
  moves();
  for (const pause of [0, 1500, 1500]) {
    wait(pause);
    anchor.onRowMeasured();
    wait(16);
    expect(moves()).toEqual(['row 3']);
  }
  anchor.gesture.onTouchStart();
  anchor.onRowMeasured();
  wait(16);
  expect(moves()).toEqual([]);
});

test('a linked card is held while the rows above it are measured, however late they come', () => {
  const { anchor, layOut, moves } = mount(3);
  layOut();
  anchor.revealCard(3);
  wait(5000);
  layOut();
  moves();
  anchor.onRowMeasured();
  wait(16);
  expect(moves()).toEqual(['row 3']);
});

// Row 16 can't get higher than the end allows, so the list stands at 1400 and follows the next
// text. Row 3 is far above, and there the arrival leads back to the card.
test.each([
  ['opened for a call near its end', 16, true, ['glide 1500']],
  ['opened for one far up', 3, true, ['row 3']],
  ['drawn anew after such a call', 16, false, ['glide 1500']],
])('%s, it takes the next text so', (_, index, reveals, expected) => {
  const { anchor, layOut, arrive, moves } = mount(index);
  layOut();
  wait(32);
  if (reveals) anchor.revealCard(index);
  wait(500);
  moves();
  arrive();
  expect(moves()).toEqual(expected);
});

// 21 rows and 200 of growth make 2300, which puts the end at 1700.
test('a card near the end that grows as it is revealed leaves the end in sight', () => {
  const { anchor, list, layOut, arrive, moves } = mount(16);
  layOut();
  wait(32);
  anchor.revealCard(16);
  for (const height of [100, 200]) {
    wait(100);
    list.extra = height;
    layOut();
    anchor.onRowMeasured();
  }
  wait(500);
  moves();
  arrive();
  expect(moves()).toEqual(['glide 1700']);
});

// Stopped with an arrival and a reveal both just begun, so the timers of either would show in the
// count.
test('nothing outlives the list', () => {
  const { anchor, arrive, stop } = shown();
  arrive();
  anchor.revealCard(3);
  stop();
  expect(jest.getTimerCount()).toBe(0);
});
