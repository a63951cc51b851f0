/*
 * Checks when an answer is laid over the known call. The answer turns recordAudio from false to
 * true, so that one field tells whether it was taken.
 */
import type { SyncedCall } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { withAnswer } from './answeredCall';

type Fields = Partial<SyncedCall>;

const assistanceAt = (revision: number): Fields => ({
  assistance: { callId: 'a', revision, phase: 'assistant', requests: [] },
});

// An answer at revision 2 is taken over 1 but not over 3, and one without a revision is taken
// unless the call has completed.
test.each<[string, Fields, Fields, boolean]>([
  ['is shown', {}, {}, true],
  ['of the next step is shown', assistanceAt(1), assistanceAt(2), true],
  ['that says nothing of the steps is shown', assistanceAt(1), {}, true],
  ['that a later step has overtaken is not', assistanceAt(3), assistanceAt(2), false],
  ['that the end of the call has overtaken is not', { status: 'completed' }, {}, false],
])('an answer %s', (_, known, answer, isShown) => {
  const call = exampleCall({ id: 'a', status: 'in-progress', recordAudio: false, ...known });
  expect(withAnswer(call, 'a', { ...answer, recordAudio: true }).recordAudio).toBe(isShown);
});
