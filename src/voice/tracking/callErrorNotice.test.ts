/*
 * Checks when the notice raises an error text, when it withdraws it and when it stays silent, by
 * feeding it leg states and news of ended calls.
 */
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { leg } from '@/native/voiceState.fixture';
import { createCallErrorNotice } from './callErrorNotice';

/**
 * Must contain the words that callErrorNotice.ts searches for, or it would be treated as an
 * ordinary error.
 */
const DOUBT = 'Zandle could not confirm the call action.';
const over = exampleCall({ id: 'call', clientSid: 'a' });

test('an error is raised once, and withdrawn when another call begins', () => {
  const { observe } = createCallErrorNotice();
  const states = [
    leg('failed', { sid: 'a', error: 'No audio.' }),
    leg('failed', { sid: 'a', error: 'No audio.' }),
    leg('ended', { sid: 'b' }),
    leg('incoming', { sid: 'b' }),
    leg('connected', { sid: 'b' }),
  ];
  // The third state names another call but is itself over, so the text stays until b is incoming.
  expect(states.map(observe)).toEqual([
    { raise: 'No audio.' },
    {},
    {},
    { withdraw: 'No audio.' },
    {},
  ]);
});

test.each([
  ['the sync', (notice: Notice) => notice.reconcileCalls([over])],
  ['its own end', (notice: Notice) => notice.confirmEnd(over)],
])('a doubt about a call that %s shows to be over is withdrawn, or never shown', (_, learn) => {
  const shown = createCallErrorNotice();
  shown.observe(leg('connected', { sid: 'a' }));
  // This state has no sid, so the error is put down to a, the last one seen.
  expect(shown.observe(leg('failed', { error: DOUBT }))).toEqual({ raise: DOUBT });
  expect(learn(shown)).toEqual({ withdraw: DOUBT });

  // Other. is raised although the call is over, because it isn't a doubt, and for the same reason
  // learning of the end again withdraws nothing.
  const known = createCallErrorNotice();
  learn(known);
  expect(known.observe(leg('failed', { sid: 'a', error: DOUBT }))).toEqual({});
  expect(known.observe(leg('failed', { sid: 'a', error: 'Other.' }))).toEqual({ raise: 'Other.' });
  expect(learn(known)).toEqual({});
});

type Notice = ReturnType<typeof createCallErrorNotice>;
