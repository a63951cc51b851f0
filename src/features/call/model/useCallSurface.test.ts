/*
 * Drives the call surface's hook without a screen: each test renders it for a preview state,
 * presses what it returns and reads the state that follows. The slow actions stay unsettled until
 * a test makes them work or fail, which leaves room to press again in between. The last test does
 * the same with the hook that ends a call which has left the device.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { actionsWith, drawn, slowAction } from '../callActions.fixture';
import { previewCallView } from '../preview/previewCallView';
import type { CallView } from './callView';
import type { CallViewActions } from './callViewActions';
import { useCallSurface } from './useCallSurface';
import { useDisconnectedCallEnd } from './useDisconnectedCallEnd';

function surface(shown: string | CallView, actions: Partial<CallViewActions> = {}) {
  const props = typeof shown === 'string' ? previewCallView(shown) : shown;
  const ui = renderHook((view: CallView) => useCallSurface(view, actionsWith(actions)), { props });
  // `button` and `control` look in `ui.current` at each call, so they give the handlers of the
  // latest render. One kept in a variable would go stale after a redraw.
  return Object.assign(ui, {
    button: (name: string) => ui.current.buttons.find(({ action }) => action === name)!,
    control: (name: string) => ui.current.controls.find(({ id }) => id === name)!,
  });
}

test('one answer to a request runs at a time, and a refused one can be tried again', async () => {
  const [join, listen] = [slowAction(), slowAction()];
  const ui = surface('request', { join, listen });
  // All three presses come before the redraw, so the buttons aren't disabled yet and the guard
  // itself has to refuse the second and third.
  for (const name of ['join', 'join', 'listen']) ui.button(name).onPress();
  await drawn();
  expect([join.mock.calls.length, listen.mock.calls.length]).toEqual([1, 0]);
  expect(ui.current.buttons.some(({ enabled }) => enabled)).toBe(false);

  // A plain string isn't a failure with a sentence of its own, so the fallback shows. The `Error`
  // further down brings its own message, which wins.
  await join.fail('no sentence');
  expect(ui.current.error).toBe('Could not join this call.');
  ui.button('join').onPress();
  // The error goes as soon as the new attempt starts, before that attempt has settled.
  await drawn();
  expect(ui.current.error).toBeUndefined();
  await join.fail(new Error('Somebody else has joined.'));
  expect(ui.current.error).toBe('Somebody else has joined.');
});

// Four presses make two calls: the first runs, the second is refused while it does, the third
// follows the failure, and the fourth is refused because the third worked.
test('a call is answered once, and again only after a failure', async () => {
  const answer = slowAction();
  const ui = surface('incoming', { answer });
  ui.current.answerCall();
  ui.current.answerCall();
  await answer.fail();
  expect(ui.current).toMatchObject({ answering: false, error: 'Could not answer this call.' });
  ui.current.answerCall();
  await answer.work();
  ui.current.answerCall();
  expect(ui.current.answering).toBe(true);
  expect(answer).toHaveBeenCalledTimes(2);
});

test.each([
  ['recording', 'toggleRecording', 'Updating…', 'Could not change call recording.'],
  ['assistant', 'addAssistant', 'Joining…', 'Could not ask the assistant to join.'],
])('the %s control waits for its action', async (id, action, label, error) => {
  const slow = slowAction();
  const ui = surface('connected', { [action]: slow });
  ui.control(id).onPress();
  ui.control(id).onPress();
  await drawn();
  expect(ui.control(id)).toMatchObject({ label, disabled: true });
  await slow.fail();
  // Of the two presses one reached the action, and the failure gives the control its usual label
  // back.
  expect(slow).toHaveBeenCalledTimes(1);
  expect(ui.control(id).label).not.toBe(label);
  expect(ui.current.error).toBe(error);
});

test.each([
  ['connected', 'audio', undefined, 1],
  ['connected-audio', 'audio', 'audio', 0],
  ['assisted', 'assistant', 'assistant', 0],
])('in "%s" the %s control opens the sheet %s', async (state, id, sheet, actionsRun) => {
  // One mock stands for both actions, so a count of 0 shows that the press opened a sheet and ran
  // neither of them.
  const action = slowAction();
  const ui = surface(state, { toggleSpeaker: action, addAssistant: action });
  ui.control(id).onPress();
  await drawn();
  expect(ui.current.sheet).toBe(sheet);
  expect(action).toHaveBeenCalledTimes(actionsRun);
});

// Going back to "connected" must not bring the keypad back: leaving the live stage resets the
// state itself and doesn't just hide it.
test('the keypad closes when the call stops being live, and stays closed', async () => {
  const ui = surface('connected');
  ui.control('keypad').onPress();
  await drawn();
  expect(ui.current.keypad).toBe(true);
  ui.rerender(previewCallView('dialing'));
  ui.rerender(previewCallView('connected'));
  expect(ui.current.keypad).toBe(false);
});

test('an open sheet closes with the call', async () => {
  const ui = surface('connected');
  ui.control('more').onPress();
  await drawn();
  ui.rerender(previewCallView('ended'));
  expect(ui.current.sheet).toBeUndefined();
});

// A control counts as off when `disabled` is set; it is still in the list, and the order of the
// ids is checked too.
test.each([
  ['connected', ['recording']],
  ['dialing', ['keypad', 'recording', 'assistant']],
  ['introducing', ['mute', 'keypad', 'recording', 'assistant']],
])('in "%s" these controls are off: %j', (state, off) => {
  const { controls } = surface(state).current;
  expect(controls.filter(({ disabled }) => disabled).map(({ id }) => id)).toEqual(off);
});

test('a call that has left this device is ended once, and only while it is the target', async () => {
  const [endLogicalCall, onFailure] = [slowAction(), jest.fn()];
  const call = { id: 'call-1', status: 'in-progress' };
  const props = { connected: true, logicalEndTarget: call, endLogicalCall };
  const hook = renderHook((phone: typeof props) => useDisconnectedCallEnd(call, phone, onFailure), {
    props,
  });
  // The second `end` comes while the first is unsettled, so the action gets the id once and the
  // failure is heard once.
  void hook.current?.end();
  void hook.current?.end();
  await endLogicalCall.fail();
  expect(endLogicalCall.mock.calls).toEqual([['call-1']]);
  expect(onFailure).toHaveBeenCalledTimes(1);
  expect(hook.current).toMatchObject({
    pending: false,
    error: expect.stringMatching(/^Could not/),
  });
  // With another call as the target the hook returns undefined, and the error goes with it.
  hook.rerender({ ...props, logicalEndTarget: { ...call, id: 'call-2' } });
  expect(hook.current).toBeUndefined();
});
