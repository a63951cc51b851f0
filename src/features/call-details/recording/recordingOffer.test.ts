/*
 * Checks what `recordingOffer` makes of a call: whether there is a panel, whether it plays or
 * alerts, and how a missing transcript is treated. Each row's fields are laid over a completed
 * call.
 */
import type { LiveCallRecord } from '@/domain';
import { callConnected } from '@/presentation';
import { intake, record } from '@/presentation/records.fixture';
import { recordingOffer } from './recordingOffer';

/**
 * The expired row adds `expiresAt: 1`, far before `Date.now()`, so the panel stays but nothing
 * plays.
 */
const ready = { status: 'ready', playbackUrl: '/v1/calls/c/recording/mixed' } as const;
const neverConnected = { status: 'no-answer', durationSeconds: 0, answeredAt: undefined } as const;

test.each<[string, Partial<LiveCallRecord>, string]>([
  ['a recording', { recording: ready }, 'panel, plays, section'],
  ['an expired recording', { recording: { ...ready, expiresAt: 1 } }, 'panel, section'],
  ['a failed recording', { recording: { status: 'failed' } }, 'panel, alert, section'],
  ['a transcript alone', { transcript: 'You: Hello' }, 'panel, line'],
  ['nothing kept', {}, 'line'],
  ['a caller’s message', { transcript: 'Caller: Hello', intake: intake({}) }, 'none'],
  [
    'a running recording',
    { status: 'in-progress', recording: { status: 'recording' } },
    'panel, none',
  ],
  ['no connection', { ...neverConnected, recording: ready }, 'none'],
])('a call with %s', (_, fields, expected) => {
  const call = record({ status: 'completed', ...fields });
  const { shown, choice, missing } = recordingOffer(call, callConnected(call), Date.now());
  // `missing` is a non-empty string even when it is `none`, so it survives the filter and ends
  // each expected text.
  const offered = [shown && 'panel', choice.source && 'plays', choice.failed && 'alert', missing];
  expect(offered.filter(Boolean).join(', ')).toBe(expected);
});
