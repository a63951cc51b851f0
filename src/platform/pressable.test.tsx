/*
 * Drives pressable controls, alerts and windows with made-up touches on a mocked clock, to check
 * which quick second taps are dropped and how long something new must be in sight before a press
 * on it counts. The tests move `now` by hand, and `draw` runs the frames that were asked for, so
 * drawing can lag behind a press as on a slow phone. The usual path is to render, tap, draw, wait
 * and tap again, then to compare what the handlers recorded.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Alert, DeviceEventEmitter, Text, View } from 'react-native';
import './start';
import { showAlert } from './alert';
import { Modal } from './modal';
import { Pressable } from './pressable';
import { PressableText } from './pressableText';
import { WindowCover } from './seenFirst';
import { onSystemBack } from './systemBack';

let now = 1000;
let nextFrame: (() => void)[] = [];
beforeEach(() => {
  // The modules live on from test to test, so the clock jumps far enough that the last test's
  // presses no longer matter.
  now += 10_000;
  jest.spyOn(performance, 'now').mockImplementation(() => now);
  jest.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((run) => {
    // Frames wait here until `draw` runs them; the new length of the queue, never 0, serves as the
    // frame's id.
    return nextFrame.push(() => run(now));
  });
});
afterEach(draw);

/** What the presses so far have changed comes into sight. */
function draw() {
  // A frame may ask for another. Taking the queue away first puts such a request into the next
  // round, and the loop ends when none is left.
  while (nextFrame.length > 0) {
    const frame = nextFrame;
    nextFrame = [];
    for (const run of frame) run();
  }
}

type Place = { x?: number; y?: number };

/** What a control gets to know of a finger, as the phone reports it. */
function touched({ x = 100, y = 600 }: Place = {}) {
  const touch = { pageX: x, pageY: y, identifier: 0, timestamp: now };
  return {
    persist() {},
    currentTarget: { measure() {} },
    nativeEvent: { ...touch, touches: [touch], changedTouches: [touch] },
  };
}

/**
 * The name picks the control, while the place is only what the event reports. Two names tapped
 * without a place thus stand for one control that has taken the other's spot. A tap moves the
 * clock on by 60 ms.
 */
function tap(name: string, place?: Place) {
  const event = touched(place);
  const control = screen.getByRole('button', { name });
  fireEvent(control, 'responderGrant', event);
  now += 60;
  fireEvent(control, 'responderRelease', event);
}

function showButtons() {
  const pressed: string[] = [];
  const button = (name: string, repeatedly = false) => (
    <Pressable role="button" repeatedly={repeatedly} onPress={() => pressed.push(name)}>
      <Text>{name}</Text>
    </Pressable>
  );
  render(
    <>
      {button('Answer')}
      {button('End')}
      {button('7', true)}
      <PressableText onPress={() => pressed.push('link')}>555-0143</PressableText>
    </>,
  );
  return pressed;
}

// The cases enclose the limits: 300 ms later and 20 by 10 points aside is still dropped, while 350
// ms later in the same place counts, and so does 40 points lower after 150 ms.
test.each([
  ['lands at once in the same place', 150, {}, ['Answer']],
  ['lands a little beside it', 300, { x: 120, y: 610 }, ['Answer']],
  ['comes as a press of its own', 350, {}, ['Answer', 'End']],
  ['lands on another control', 150, { y: 640 }, ['Answer', 'End']],
])('a second tap that %s', (_, afterMs, place, expected) => {
  const pressed = showButtons();
  tap('Answer');
  draw();
  now += afterMs;
  tap('End', place);
  expect(pressed).toEqual(expected);
});

test('on a slow phone nothing that a press brings is hit before it has been seen', () => {
  const pressed = showButtons();
  tap('Answer');
  // No frame has been drawn yet, so even 900 ms don't count as a look.
  now += 900;
  tap('End');
  draw();
  now += 100;
  tap('End');
  expect(pressed).toEqual(['Answer']);
  // The tap before took 60 ms, so this one starts 100 + 60 + 250 = 410 ms after the draw.
  now += 250;
  tap('End');
  expect(pressed).toEqual(['Answer', 'End']);
});

test('the second tap of a double tap on a link doesn’t hit what the link has opened', () => {
  const pressed = showButtons();
  const link = screen.getByText('555-0143');
  fireEvent(link, 'pressIn', touched());
  fireEvent(link, 'press', touched());
  now += 150;
  tap('Answer');
  expect(pressed).toEqual(['link']);
});

test('the second tap beside a question that the first has opened doesn’t close it', () => {
  const shown = jest.spyOn(Alert, 'alert').mockImplementation();
  const onPress = jest.fn();
  const ask = () =>
    showAlert({ title: 'Sign out?', buttons: [{ text: 'No', style: 'cancel', onPress }] });
  render(<Pressable role="button" aria-label="Sign out" onPress={ask} />);
  tap('Sign out');
  draw();
  // Reads the latest call each time, because a question that is shown again brings a new
  // `onDismiss`.
  const dismiss = () => shown.mock.lastCall?.[3]?.onDismiss?.();
  now += 150;
  dismiss();
  // The early dismissal shows the question again instead of giving its cancel answer.
  expect(shown).toHaveBeenCalledTimes(2);
  expect(onPress).not.toHaveBeenCalled();
  now += 400;
  dismiss();
  expect(shown).toHaveBeenCalledTimes(2);
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('the second tap of a double tap types nothing on the key that it lands on', () => {
  const pressed = showButtons();
  tap('Answer');
  draw();
  now += 150;
  tap('7');
  // Even a key that takes repeated taps drops the one at 150 ms, since it follows a press on
  // another control. After the wait two taps in a row both count.
  now += 400;
  tap('7');
  tap('7');
  expect(pressed).toEqual(['Answer', '7', '7']);
});

test('keys take every tap, and a screen reader is never too quick', () => {
  const pressed = showButtons();
  for (let taps = 0; taps < 3; taps += 1) tap('7');
  // Lies 200 points beside the last key, so it counts without a wait.
  tap('Answer', { x: 300 });
  // A screen reader's press arrives as a click without a touch, and counts although no time has
  // passed.
  fireEvent(screen.getByRole('button', { name: 'End' }), 'click', { nativeEvent: {} });
  expect(pressed).toEqual(['7', '7', '7', 'Answer', 'End']);
});

/** "Pay", which costs something, comes by the owner's press or by itself. */
function Shop({ due = false, onPay }: { due?: boolean; onPay: () => void }) {
  const [open, setOpen] = useState(false);
  // The comma sets the state first and then returns true, which tells the system that the step
  // back was handled.
  useEffect(() => onSystemBack(() => (setOpen(true), true)), []);
  return (
    <>
      <Pressable role="button" aria-label="Open" onPress={() => setOpen(true)} />
      {(open || due) && <Pressable role="button" aria-label="Pay" onceSeen="Pay" onPress={onPay} />}
    </>
  );
}

test.each([
  ['what their own press has brought after a look', 'press', 250],
  ['what the system’s back has brought after a look', 'back', 250],
  ['what comes by itself once they have seen it', 'itself', 450],
])('the owner presses %s', (_, by, lookMs) => {
  const onPay = jest.fn();
  const { rerender } = render(<Shop onPay={onPay} />);
  draw();
  // Pressed 500 points above where "Pay" is tapped, so that only the time in sight can hold the
  // next tap back.
  if (by === 'press') tap('Open', { y: 100 });
  else if (by === 'back') act(() => DeviceEventEmitter.emit('hardwareBackPress'));
  else rerender(<Shop due onPay={onPay} />);
  draw();
  // The first tap starts 70 ms too early and takes 60; the 10 ms after it make the second start
  // exactly at `lookMs`. For 250 that is 180 and then 250 ms after the draw.
  now += lookMs - 70;
  tap('Pay');
  expect(onPay).not.toHaveBeenCalled();
  now += 10;
  tap('Pay');
  expect(onPay).toHaveBeenCalledTimes(1);
});

test('what stood there disabled is pressed as soon as it is ready', () => {
  const onPay = jest.fn();
  const pay = (disabled: boolean) => (
    <Pressable role="button" aria-label="Pay" onceSeen="Pay" disabled={disabled} onPress={onPay} />
  );
  const { rerender } = render(pay(true));
  draw();
  now += 500;
  // The button has been in sight for 500 ms by now, and becoming enabled doesn't start the look
  // over.
  rerender(pay(false));
  draw();
  tap('Pay');
  expect(onPay).toHaveBeenCalledTimes(1);
});

test('on a slow phone what a window had covered isn’t hit before it has been seen', () => {
  const onPay = jest.fn();
  const scene = (covered: boolean) => (
    <View>
      <Shop due onPay={onPay} />
      {covered && <WindowCover slides={false}>{null}</WindowCover>}
    </View>
  );
  const { rerender } = render(scene(true));
  draw();
  now += 1000;
  rerender(scene(false));
  now += 900;
  // The look starts with this draw, not when the cover went 900 ms before. The tap after 300 ms is
  // dropped, and the one at 300 + 60 + 150 = 510 ms counts.
  draw();
  now += 300;
  tap('Pay');
  expect(onPay).not.toHaveBeenCalled();
  now += 150;
  tap('Pay');
  expect(onPay).toHaveBeenCalledTimes(1);
});

test('what a sheet had covered can be pressed as soon as the owner has sent the sheet away', () => {
  const onPay = jest.fn();
  function Sheet() {
    const [leaving, setLeaving] = useState(false);
    return (
      <Modal leaving={leaving} onRequestClose={() => setLeaving(true)} aria-label="Sheet">
        <Text>Sheet</Text>
      </Modal>
    );
  }
  const scene = (sheet: boolean) => (
    <View>
      <Shop due onPay={onPay} />
      {sheet && <Sheet />}
    </View>
  );
  const { rerender } = render(scene(true));
  draw();
  now += 1000;
  // Closing is the owner's doing and sets `leaving`, so what lies beneath counts as in sight from
  // the next draw on. The 300 ms until the sheet is gone are look enough, and the tap right after
  // counts.
  fireEvent(screen.getByLabelText('Sheet'), 'requestClose');
  draw();
  now += 300;
  rerender(scene(false));
  draw();
  tap('Pay');
  expect(onPay).toHaveBeenCalledTimes(1);
});
