/*
 * Drives the reload with plain event targets in place of a service worker and its container, but
 * with the real guard. Guards and states are registered for the whole module, so a test that adds
 * one removes it at its end; otherwise it would block the next test. The input tracker is tested
 * apart from the reload.
 */
import {
  createWebReloadGuard,
  registerUnrecoverableWebState,
  registerWebUpdateGuard,
  webUpdateMessages,
} from './reloadGuard';
import { reloadWithWebUpdate } from './reloadWithWebUpdate';
import { trackWebInputChanges } from './trackWebInputChanges';

/** A page whose waiting worker answers every message with one reply. */
function pageWith(reply: () => Event | undefined, confirm = () => true) {
  // Replies while the message is still being posted, so a listener added afterwards would hear
  // nothing. An undefined reply dispatches no event and plays a silent worker.
  const answer = () => [reply()].forEach((event) => event && workers.dispatchEvent(event));
  const waiting = Object.assign(new EventTarget(), {
    state: 'installed',
    postMessage: jest.fn(answer),
  });
  // With nothing installing and a worker waiting, the reload skips the installation wait and goes
  // straight to applying the update.
  const registration = { installing: null, waiting, active: null, update: async () => {} };
  const workers: EventTarget & { getRegistration(): Promise<typeof registration> } = Object.assign(
    new EventTarget(),
    { getRegistration: async () => registration },
  );
  return { waiting, workers, guard: createWebReloadGuard(confirm), reload: jest.fn() };
}

const message = (type: string) => new MessageEvent('message', { data: { type } });

test('a state that would be lost is asked about once, and then the page reloads', async () => {
  const remove = registerUnrecoverableWebState('The key is not copied.');
  // Declines the first question and accepts later ones.
  const confirm = jest.fn().mockReturnValueOnce(false).mockReturnValue(true);
  const page = pageWith(() => new Event('controllerchange'), confirm);
  expect(await reloadWithWebUpdate(page)).toBe('The key is not copied.');
  await reloadWithWebUpdate(page);
  // The second run passes the guard three times but asks once, which with the declined question
  // makes two.
  expect([confirm.mock.calls.length, page.reload.mock.calls.length]).toEqual([2, 1]);
  remove();
});

test('a call that begins while the worker takes over still stops the reload', async () => {
  let remove = () => {};
  // The guard is registered only as the worker replies, after both earlier checks have passed, so
  // just the last check before the reload can catch it.
  const page = pageWith(() => {
    remove = registerWebUpdateGuard(() => webUpdateMessages.localCall);
    return new Event('controllerchange');
  });
  expect([await reloadWithWebUpdate(page), page.reload.mock.calls]).toEqual([
    webUpdateMessages.localCall,
    [],
  ]);
  remove();
});

test('an unresponsive tab is passed over at the second try, and silence ends the wait', async () => {
  jest.useFakeTimers();
  // Only the first message gets a reply; the second meets silence.
  const page = pageWith(jest.fn().mockReturnValueOnce(message('ZANDLE_UPDATE_UNRESPONSIVE')));
  expect(await reloadWithWebUpdate(page)).toBe(webUpdateMessages.unresponsive);
  const again = reloadWithWebUpdate(page);
  // The async form also lets pending promises run, which the second try needs to get as far as
  // setting its timer.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await again).toBe(webUpdateMessages.timeout);
  // The extra flag shows that the worker was remembered from the first try.
  expect(page.waiting.postMessage).toHaveBeenLastCalledWith({
    type: 'ZANDLE_APPLY_UPDATE',
    allowUnresponsive: true,
  });
});

test('a field counts as edited until it holds what it held', () => {
  // One object is both the page and the field in it.
  const field = Object.assign(new EventTarget(), {
    hidden: false,
    activeElement: null,
    isConnected: true,
    value: '',
    // Makes the object count as editable whatever the selector, while `closest` below puts it
    // inside no special wrapper.
    matches: () => true,
    closest: () => null,
  });
  const { hasChanges } = trackWebInputChanges(field);
  // Keeps the order of a real edit: `beforeinput` comes while the old value still stands, so that
  // value is the one remembered.
  const type = (value: string) => {
    field.dispatchEvent(new Event('beforeinput'));
    field.value = value;
    field.dispatchEvent(new Event('input'));
    return hasChanges();
  };
  // The second edit returns to '', the value noted before the first, so nothing is left to lose.
  expect([type('Hi'), type('')]).toEqual([true, false]);
});
