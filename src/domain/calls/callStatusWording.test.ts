/*
 * Pins the exact status line and tone for the stages of a call, and the footnote shown with a
 * request. Rows override only the facts they need, and the rest comes from one base call.
 */
import {
  type CallStatusFacts,
  callStatusWording,
  requestFootnoteWording,
} from './callStatusWording';

const call: CallStatusFacts = {
  stage: 'live',
  direction: 'incoming',
  mode: 'direct',
  status: 'in-progress',
  assistantOnCall: false,
  caller: 'unknown',
  them: 'Ana',
  muted: false,
  elapsed: '1:05',
};
/**
 * With the assistant on the call, direction is looked at before the caller, so an outgoing call
 * never reads as screening.
 */
const request = { stage: 'request', assistantOnCall: true };
const outgoing = { direction: 'outgoing' } as const;

// An ended call falls back to the elapsed time when no length is given. On a live call the
// assistant's line wins over Muted because it is checked first.
test.each([
  [{ ...request, ...outgoing }, 'Your assistant is on the call · 1:05', 'assistant'],
  [{ ...request, caller: 'contact' }, 'Assistant answered · 1:05', 'assistant'],
  [request, 'Screening · 1:05', 'assistant'],
  [{ stage: 'request', headed: true }, '1:05', 'assistant'],
  [{ stage: 'request' }, 'Needs you · 1:05', 'assistant'],
  [{ stage: 'listening' }, "Listening, muted · Ana can't hear you · 1:05", 'muted'],
  [{ stage: 'introducing' }, 'Your assistant is introducing you', 'assistant'],
  [{ stage: 'ringing' }, 'Incoming call', 'neutral'],
  [{ stage: 'dialing' }, 'Connecting…', 'neutral'],
  [
    { stage: 'dialing', ...outgoing, mode: 'delegate' as const },
    'Your assistant is calling',
    'assistant',
  ],
  [{ stage: 'dialing', ...outgoing, status: 'ringing' }, 'Ringing…', 'neutral'],
  [{ stage: 'dialing', ...outgoing, status: 'queued' }, 'Calling…', 'neutral'],
  [{ stage: 'ended', lasted: '2 min' }, 'Call ended · 2 min', 'neutral'],
  [{ stage: 'ended' }, 'Call ended · 1:05', 'neutral'],
  [{ assistantOnCall: true, muted: true }, 'Your assistant is on the call', 'assistant'],
  [{ muted: true }, 'Muted', 'muted'],
  [{}, '1:05', 'neutral'],
])('%j', (facts, text, tone) => {
  expect(callStatusWording({ ...call, ...facts })).toEqual({ text, tone });
});

test('a stage without a line has none', () => {
  // No case matches this stage, so the switch falls through to its default.
  expect(callStatusWording({ ...call, stage: 'parked' })).toBeUndefined();
});

// While listening, the other two arguments have no effect. Otherwise handled only chooses between
// the two incoming wordings.
test.each([
  [true, 'incoming', true, 'Join: your assistant introduces you, then leaves you together.'],
  [false, 'outgoing', true, 'Not now: the assistant carries on without you.'],
  [false, 'incoming', true, 'Not now: the assistant handles it.'],
  [false, 'incoming', false, 'Not now: the assistant takes a message.'],
] as const)('listening %s, %s, handled %s', (listening, direction, handled, footnote) => {
  expect(requestFootnoteWording(listening, direction, handled)).toBe(footnote);
});
