/*
 * Checks that framed actions act only on their own call and that their failures are reported. The
 * frame belongs to the key 'first', and a current key of 'second' plays the call that took its
 * place. The `screen` object collects what the real screen would receive: the two kinds of report
 * and the record of the End press.
 */
import { actionsWith, slowAction } from '../callActions.fixture';
import type { CallViewActions } from '../model/callViewActions';
import { frameActions, spentCallActions, type OwnEnd } from './frameActions';

function framed(actions: Partial<CallViewActions>, currentKey = 'first') {
  const screen = {
    ownEnd: undefined as OwnEnd | undefined,
    report: jest.fn(),
    reportEnd: jest.fn(),
  };
  const fenced = frameActions(actionsWith(actions), {
    frameKey: 'first',
    currentKey: () => currentKey,
    report: screen.report,
    reportEnd: screen.reportEnd,
    // Applies the update to the last value at once, as the functional form of a state setter
    // needs, so each outcome can be read right after it is written.
    setOwnEnd: (update) => (screen.ownEnd = update(screen.ownEnd)),
  });
  return { screen, fenced };
}

// The names are taken from `spentCallActions`, which is typed as a full set of actions, so one
// added there is tested here too.
test.each(Object.keys(spentCallActions) as (keyof CallViewActions)[])(
  '%s never reaches the call that came after',
  async (name) => {
    const action = slowAction();
    const { fenced } = framed({ [name]: action }, 'second');
    await expect(fenced[name]('1')).rejects.toThrow('This call is no longer active.');
    expect(action).not.toHaveBeenCalled();
  },
);

test.each(['join', 'listen', 'notNow', 'reply'] as const)(
  'a failed %s is reported, as the call may have been minimized',
  async (name) => {
    const failure = new Error('The invitation has changed.');
    const { screen, fenced } = framed({ [name]: () => Promise.reject(failure) });
    // The same error must come back to the one who pressed, since reporting it does not replace
    // the rejection.
    await expect(fenced[name]('Yes')).rejects.toBe(failure);
    expect(screen.report.mock.calls).toEqual([['first', failure]]);
  },
);

test('an end that fails is reported, and is not marked as done', async () => {
  const end = slowAction();
  const { screen, fenced } = framed({ end });
  const failure = new Error('No connection.');
  // The catch is attached at once, so the rejection is handled while the test still looks at the
  // state in between.
  const ending = fenced.end().catch((thrown: unknown) => thrown);
  // `end` writes 'asked' before its first await, so the record is there while the action is still
  // open.
  expect(screen.ownEnd).toEqual({ key: 'first', outcome: 'asked' });
  await end.fail(failure);
  expect(await ending).toBe(failure);
  expect(screen.ownEnd?.outcome).toBe('failed');
  expect(screen.reportEnd.mock.calls).toEqual([['first', failure]]);
});
