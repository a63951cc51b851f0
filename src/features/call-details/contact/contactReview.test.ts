/*
 * Runs the save and the device editor steps against real review sessions, with just the outside
 * calls mocked. The tests look at what was sent and at the snapshot left behind, since that is
 * what the form renders from. They cover repeated presses, numbers already known, failures with a
 * certain or uncertain outcome, and the editor's answers.
 */
import { CallerContactSaveFailed } from '@/domain';
import { contact } from '@/presentation/records.fixture';
import { createCallerContactReviewSessions } from '@/workspace/calls/callerContactReviewSessions';
import { NetworkFailure } from '@/platform/networkFailure';
import { openReviewedContactEditor } from './contactEditor';
import { openDeviceEditor, saveDraft } from './contactReview';

/**
 * The stray spaces are deliberate: the name should be saved with single spaces and none at its
 * ends, and the number as '+12025550159'.
 */
const draft = { name: ' Hannah  Reid ', number: '+1 202 555 0159' };
/**
 * The country lets a number written without its code be compared, as in the test with a known
 * contact.
 */
const nobody = { contacts: [], lineCountries: ['US'] };

/**
 * Makes a fresh session for each test and puts the draft straight into it, without going through
 * the suggestion.
 */
function drafting() {
  const scope = { accountId: 'a', workspaceIdentity: 'w', contextKey: 'k', callId: 'c' };
  const session = createCallerContactReviewSessions().forCall(scope);
  session.update({ draft });
  return session;
}

/**
 * Imitates a service's answer: an error whose `status` decides whether the save counts as refused.
 */
const answered = (status: number, message = '') => Object.assign(new Error(message), { status });

test('two presses save one tidy contact', async () => {
  const session = drafting();
  const onSave = jest.fn(async () => {});
  // Both calls start before either has finished. `saveDraft` doesn't look at `busy` itself, so
  // this also holds `session.run` to letting one through.
  await Promise.all([saveDraft(session, nobody, onSave), saveDraft(session, nobody, onSave)]);
  expect(onSave.mock.calls).toEqual([
    ['Hannah Reid', '+12025550159', expect.stringContaining('identity unverified')],
  ]);
  expect(session.getSnapshot()).toMatchObject({ draft: undefined, saved: { name: 'Hannah Reid' } });
});

test('a number that a contact has is saved only as a confirmed separate contact', async () => {
  const session = drafting();
  // Written in national form, this equals the draft's number once 'US' is taken from
  // `lineCountries`.
  const known = { ...nobody, contacts: [contact('Ana', { vizezNumber: '(202) 555-0159' })] };
  const onSave = jest.fn(async () => {});
  await saveDraft(session, known, onSave);
  expect(onSave).not.toHaveBeenCalled();
  session.update({ acceptNumberMatch: true });
  await saveDraft(session, known, onSave);
  expect(onSave).toHaveBeenCalledTimes(1);
});

// The second column counts the sends after two presses. A refusal such as 422 leaves the review
// open, so the second press sends again: 2. After 409, 500 or a network failure the contact may
// have been saved, so the review locks and the count stays at 1.
test.each([
  [answered(422, 'Too long.'), 2, 'Contact not saved. Too long.'],
  [answered(403), 2, 'Contact not saved. Review your details and access before trying again.'],
  [
    new CallerContactSaveFailed({ outcome: 'rejected', message: 'Reconnect.' }),
    2,
    'Contact not saved. Reconnect.',
  ],
  [answered(409, 'Conflict.'), 1, 'The save could not be confirmed.'],
  [answered(500), 1, 'The save could not be confirmed.'],
  [new NetworkFailure(), 1, 'The save could not be confirmed.'],
])('after %s two presses send %d', async (error, sent, message) => {
  const session = drafting();
  const onSave = jest.fn().mockRejectedValue(error);
  await saveDraft(session, nobody, onSave);
  await saveDraft(session, nobody, onSave);
  expect(onSave).toHaveBeenCalledTimes(sent);
  // The draft is kept untouched in all these cases, so nothing that was typed is lost.
  expect(session.getSnapshot()).toMatchObject({ draft, message: expect.stringContaining(message) });
});

// An unknown status such as 'novel' gives an empty message and doesn't count as saved. The row
// with undefined stands for an editor that rejects.
test.each([
  [{ status: 'saved' }, true, /^Saved in device Contacts/],
  [{ status: 'cancelled' }, false, /^Device contact creation cancelled/],
  [{ status: 'novel' }, false, /^$/],
  [undefined, false, /^The device contact editor could not be opened/],
])('the editor’s answer %j', async (answer, deviceSaved, message) => {
  const session = drafting();
  await saveDraft(session, nobody, async () => {});
  const openEditor = answer ? jest.fn().mockResolvedValue(answer) : jest.fn().mockRejectedValue(0);
  await openDeviceEditor(session, openEditor);
  // The editor gets the tidied contact that was saved, not the draft as typed.
  expect(openEditor).toHaveBeenCalledWith({ name: 'Hannah Reid', number: '+12025550159' });
  expect(session.getSnapshot()).toMatchObject({
    deviceSaved,
    message: expect.stringMatching(message),
  });
});

test('the editor is not given a number without its country', async () => {
  const openEditor = jest.fn();
  await expect(
    openReviewedContactEditor({ name: 'Hannah', number: '202 555 0159' }, openEditor),
  ).rejects.toThrow('Review a complete international phone number');
  expect(openEditor).not.toHaveBeenCalled();
});
