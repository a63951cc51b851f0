/*
 * Checks the words `callOutcome` finds for a call, by its state, the assistant's part in it and
 * whether the device is online. Each row gives the fields to change, the connection and the
 * expected parts in one text.
 */
import type { SyncedCall } from '@/domain';
import { call } from '@/presentation/records.fixture';
import { callOutcome } from './callOutcome';

const live = { status: 'in-progress' } as const;
/**
 * Says nothing of the call's status, so alone it stands for an assistant call that has completed.
 * Spread together with `live` it becomes one still running.
 */
const assistant = { mode: 'delegate', assistantJoined: true, assistantStatus: 'active' } as const;
/**
 * The base of every row. The row's fields are spread after it, so they can replace the direction
 * or status.
 */
const outgoing = { direction: 'outgoing', status: 'completed' } as const;

test.each<[Partial<SyncedCall>, boolean, string]>([
  [{ summary: 'Agreed on Monday.', postCallStatus: 'processing' }, true, 'Agreed on Monday.'],
  [{ postCallStatus: 'processing' }, true, 'Creating a summary from the full recording.'],
  [
    { ...assistant, ...live },
    true,
    'Assistant is on the call | The outcome will appear when the call ends.',
  ],
  [
    { ...assistant, ...live },
    false,
    'Last saved call update | Reconnect to see the latest call outcome.',
  ],
  [assistant, true, 'Assistant call ended | No message was left.'],
  [
    { ...assistant, direction: 'incoming', messageOutcome: 'none' },
    true,
    'Assistant call ended | No message was left.',
  ],
  // Its card says that the assistant took one.
  [
    { ...assistant, direction: 'incoming', messageOutcome: 'unclear' },
    true,
    'Assistant call ended',
  ],
  [
    { ...assistant, status: 'failed' },
    true,
    'Assistant could not complete the call | No outcome was saved.',
  ],
  [
    { ...assistant, error: 'No line.' },
    true,
    'Assistant could not complete the call | No line. | alert',
  ],
  [live, true, 'Call in progress'],
  [{ status: 'ringing' }, true, 'Call in progress'],
  [{ status: 'awaiting-client' }, true, 'Waiting to connect'],
  [{ ...live, error: 'No audio.' }, true, 'Call failed | No audio.'],
  [{ error: 'No audio.' }, true, 'No audio.'],
  [{}, true, ''],
])('%j, online: %s', (fields, online, expected) => {
  const { summary, headline, note, alert } = callOutcome(call({ ...outgoing, ...fields }), online);
  // Missing parts are filtered out before joining, so a plain completed call gives an empty text.
  // The word `alert` at the end tells an alerting note from a quiet one: the assistant's `No
  // line.` has it, while `No audio.` on a plain call doesn't.
  expect([summary, headline?.text, note, alert && 'alert'].filter(Boolean).join(' | ')).toBe(
    expected,
  );
});
