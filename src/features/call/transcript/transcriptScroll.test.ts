import { createTranscriptScroll, hiddenEdges } from './transcriptScroll';

const VIEWPORT = 300;

/** A settled list at its end, 1000 high, whose frames come when the test says. */
function openList() {
  const list = { offset: 0, content: 1000, reading: false };
  let pending: (() => void) | undefined;
  // There is one slot for a frame, so a new request takes the place of a waiting one. Scrolling to
  // the end reports the new offset straight back, as a list would through its scroll event.
  const scroll = createTranscriptScroll({
    requestFrame: (callback) => ((pending = callback), 1),
    cancelFrame: () => (pending = undefined),
    enabled: () => true,
    scrollToEnd: () => (moveTo(list.content - VIEWPORT), true),
    onReadingChange: (reading) => (list.reading = reading),
  });
  const moveTo = (offset: number) => scroll.scrolled((list.offset = offset));
  // The slot is emptied before the callback runs, so that a frame requested from within it isn't
  // lost.
  function frame() {
    const due = pending;
    pending = undefined;
    due?.();
  }
  const grow = () => scroll.contentChanged((list.content += 100), true);
  function dragTo(offset: number) {
    scroll.touchStarted();
    moveTo(offset);
    scroll.touchEnded(offset);
    frame();
  }
  // The list is active and has both its sizes before it is settled, and the frame then takes it to
  // 700.
  scroll.activate();
  scroll.viewportChanged(VIEWPORT);
  scroll.contentChanged(list.content, true);
  scroll.settled();
  frame();
  return { list, scroll, moveTo, frame, grow, dragTo };
}

test('it opens at the end and follows new words', () => {
  const { list, grow, frame } = openList();
  expect(list.offset).toBe(700);
  // One growth makes 1100, whose end is at 800.
  grow();
  frame();
  expect(list).toMatchObject({ offset: 800, reading: false });
});

test.each(['jumpToLatest', 'resumed'] as const)('a reader stays put until %s', (leave) => {
  const { list, scroll, grow, frame, dragTo } = openList();
  // 50 short of the end already counts as reading, so neither the growth nor the settling after it
  // may move the list.
  dragTo(650);
  grow();
  scroll.viewportChanged(VIEWPORT);
  scroll.settled();
  frame();
  expect(list).toMatchObject({ offset: 650, reading: true });
  scroll[leave]();
  frame();
  expect(list).toMatchObject({ offset: 800, reading: false });
});

test('nothing moves under a resting finger, and following goes on when it lifts', () => {
  const { list, scroll, grow, frame } = openList();
  grow();
  scroll.touchStarted();
  // Two growths make 1200, so the list goes to 900 in one step once the finger has lifted.
  grow();
  frame();
  expect(list.offset).toBe(700);
  scroll.touchEnded(700);
  frame();
  expect(list).toMatchObject({ offset: 900, reading: false });
});

test('a drag back to the end ends the reading', () => {
  const { list, dragTo } = openList();
  dragTo(100);
  // Coming closer isn't enough: 500 is still 200 short of the end, while 690, only 10 short,
  // counts as being there and is completed to 700.
  dragTo(500);
  expect(list.reading).toBe(true);
  dragTo(690);
  expect(list).toMatchObject({ offset: 700, reading: false });
});

test('a screen reader, which scrolls without a touch, is not pulled down either', () => {
  const { list, moveTo, grow, frame } = openList();
  // Moves the offset with no touch around it, as a screen reader does.
  moveTo(400);
  grow();
  frame();
  expect(list).toMatchObject({ offset: 400, reading: true });
});

// A remainder of 2 shows no fade. The next two rows have the same sizes: a list that isn't being
// read is treated as standing at its end, so 100 hidden points fade above, while for a reader at
// the offset 0 they fade below.
test.each([
  [302, 0, false, { above: false, below: false }],
  [400, 0, false, { above: true, below: false }],
  [400, 0, true, { above: false, below: true }],
  [400, 50, true, { above: true, below: true }],
])('content of %d at %d, reading %s, fades %j', (content, offset, reading, edges) => {
  expect(hiddenEdges({ content, offset, viewport: VIEWPORT }, reading)).toEqual(edges);
});

test('earlier turns that move the offset before their height is told don’t end the reading', () => {
  const { scroll, list, dragTo } = openList();
  dragTo(300);
  // The event carries the new height. Against the old 1000, an offset of 900 would lie past the
  // end at 700; against 1600 the end is at 1300, and the reader is still far from it.
  scroll.scrolled(900, 1600);
  scroll.contentChanged(1600, true);
  expect(list.reading).toBe(true);
});
