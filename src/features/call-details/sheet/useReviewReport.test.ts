/*
 * Takes the hook through the post-call states of one call and counts the reports that go out.
 */
import type { LiveCallRecord } from '@/domain';
import { record } from '@/presentation/records.fixture';
import { renderHook } from '@/state/renderHook.fixture';
import { useReviewReport } from './useReviewReport';

test('a call is reported once it is finished, and not again when that fails or it is redone', () => {
  // Each report is refused, so a retry after failure would show up as a second call.
  const report = jest.fn().mockRejectedValue(new Error('Offline.'));
  const at = (postCallStatus: LiveCallRecord['postCallStatus']) =>
    record({ id: 'call-1', summary: 'Agreed on Monday.', postCallStatus });
  const sheet = renderHook((call) => useReviewReport(call, report), { props: at('processing') });
  expect(report).not.toHaveBeenCalled();
  // The second "complete" stands for a transcript made again under the same call id.
  for (const status of ['complete', 'processing', 'complete'] as const) sheet.rerender(at(status));
  expect(report.mock.calls).toEqual([['call-1']]);
});
