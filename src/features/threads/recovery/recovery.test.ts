/*
 * Checks recovery from three sides: `recoverWebMessage` with fake actions, the state shown for a
 * failed text, and a draft followed through the inbox state. The cases start from one failed
 * outgoing message, `m`, and change only the fields or actions they are about, so a row shows what
 * decides its outcome.
 */
import {
  conversationKey,
  firstResponseDisclosure,
  smsCarrierOptOutCode,
  smsDisclosureVersion,
  smsOptedOutGuidance,
} from '@/domain';
import { ana, text, work } from '@/presentation/records.fixture';
import { renderHook } from '@/state/renderHook.fixture';
import { InboxStateProvider, MessageDefinitelyFailed, useInboxActions } from '@/workspace';
import { createElement, type PropsWithChildren } from 'react';
import {
  messageRetryPresentationState,
  recoverWebMessage,
  type RecoveryInputs,
} from './recoverMessage';
import { useRecoveryDraft } from './recoveryDraft';

const failed = (fields?: object) => text({ id: 'm', incoming: false, status: 'failed', ...fields });
/**
 * With nothing saved, the original words have to come from the message record.
 */
const failedOriginal = () => undefined;
const disclosed = { text: `${firstResponseDisclosure}\n\nHello`, smsDisclosureVersion };

/**
 * Defaults describe a permitted retry, and a test overrides what it needs. Neither `retry` nor
 * `checkMessageStatus` is supplied, so a case without them takes the fallback paths.
 */
const recover = (inputs: Partial<RecoveryInputs>) =>
  recoverWebMessage({
    id: 'm',
    action: 'retry',
    messages: [failed()],
    failedOriginal,
    send: jest.fn(),
    ...inputs,
  });

test('a retry sends what the owner wrote, without the disclosure', async () => {
  const retry = jest.fn();
  await recover({ messages: [failed(disclosed)], retry });
  expect(retry).toHaveBeenCalledWith(ana, 'Hello', work.id, 'm');
});

// Each row breaks one condition. The `uncertain` text is refused because it isn't settled yet, and
// the one with an older disclosure version because its original words can't be told. The plain
// check fails for want of `checkMessageStatus`.
test.each([
  ['retry', { id: 'other' }, 'no longer available'],
  ['retry', { status: 'sent' }, 'before retrying'],
  ['send-again', { status: 'uncertain' }, 'before sending again'],
  ['retry', { errorCode: smsCarrierOptOutCode }, smsOptedOutGuidance],
  ['retry', { ...disclosed, smsDisclosureVersion: 'older' }, 'cannot be retried safely'],
  ['check', {}, 'could not be checked'],
] as const)('%s of %j is refused', async (action, fields, sentence) => {
  await expect(recover({ action, messages: [failed(fields)] })).rejects.toThrow(sentence);
});

describe('a check during a retry', () => {
  // The retry of `m` is under way as `again`, so that is the id a check should settle.
  const retryState = () => ({ status: 'pending', requestId: 'again' }) as const;

  test('asks about the retry as it was sent, and closes its record', async () => {
    const [checkMessageStatus, finishRetry] = [jest.fn(), jest.fn()];
    // Answers only when the flag is true, so the first lookup, with false, finds nothing and the
    // second decides what is passed on.
    const pendingMessageId: RecoveryInputs['pendingMessageId'] = (_to, _text, _line, takeOver) =>
      takeOver ? 'again' : undefined;
    await recover({
      action: 'check',
      retryState,
      pendingMessageId,
      checkMessageStatus,
      finishRetry,
    });
    expect(checkMessageStatus.mock.calls).toEqual([[ana, 'Hello', work.id, 'again', true]]);
    expect(finishRetry.mock.calls).toEqual([['m', 'again', undefined]]);
  });

  // The fields belong to the retry, not to `m`. A row then gives the result or error tag, and the
  // status its record is closed with; undefined is a plain close.
  test.each([
    [{ status: 'delivered' }, true, undefined],
    [{}, 'MessageDefinitelyFailed', undefined],
    [{ errorCode: smsCarrierOptOutCode }, 'MessagePolicyBlocked', 'SMS_OPTED_OUT'],
  ])('takes %j from the history, without asking', async (fields, outcome, closedAs) => {
    const [checkMessageStatus, finishRetry] = [jest.fn(), jest.fn()];
    const messages = [failed(), failed({ id: 'again', ...fields })];
    const checked = recover({
      action: 'check',
      messages,
      retryState,
      checkMessageStatus,
      finishRetry,
    });
    // A success gives true and a failure its `_tag`, so one comparison serves both kinds of row.
    expect(await checked.catch(({ _tag }) => _tag)).toBe(outcome);
    expect(finishRetry.mock.calls).toEqual([['m', 'again', closedAs]]);
    expect(checkMessageStatus).not.toHaveBeenCalled();
  });
});

test('the same words on their way count as a retry, and other words don’t', () => {
  // Only the pending words vary; line and recipient match `m` throughout, so the text alone
  // decides.
  const stateWith = (words: string) =>
    messageRetryPresentationState('m', {
      messages: [failed()],
      failedOriginal,
      pendingMessageFor: () => ({
        requestId: 'again',
        lineId: work.id,
        recipient: ana,
        text: words,
      }),
    });
  expect([stateWith('Hello')?.status, stateWith('Bye')]).toEqual(['pending', undefined]);
});

// The expected pair is the draft's text and the message it is bound to. Success empties an
// untouched draft, and failure binds it to the new attempt. Typing in between protects the text
// either way and leaves it bound to nothing.
test.each([
  ['succeeds', false, false, ['', undefined]],
  ['fails', true, false, ['Hello', 'again']],
  ['succeeds while the owner types', false, true, ['Hello there', undefined]],
  ['fails while the owner types', true, true, ['Hello there', undefined]],
])('the draft when its recovery %s', async (_, fails, types, expected) => {
  const key = conversationKey(work.id, ana);
  const attempt = async () => {
    // The id differs from `m`, so a draft that was bound anew can be told from one left alone.
    if (fails) throw new MessageDefinitelyFailed({ message: 'No.', requestId: 'again' });
    return true;
  };
  const readers = { messages: [failed()], failedOriginal, pendingMessageFor: () => undefined };
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(InboxStateProvider, { namespace: '' }, children);
  const { inbox, run } = renderHook(
    () => ({ inbox: useInboxActions(), run: useRecoveryDraft(attempt, readers) }),
    { wrapper },
  ).current;
  // The text is set before the binding, because a later edit drops the binding, as the last two
  // rows show.
  inbox.setDraft(key, 'Hello');
  inbox.bindMessageDraft(key, 'm');
  // Not awaited yet: the draft's revision is taken as the recovery starts, and the typing below
  // must fall between that and the outcome. The rejection is swallowed because only the draft is
  // examined.
  const recovering = run?.('m', 'retry').catch(() => {});
  if (types) inbox.setDraft(key, 'Hello there');
  await recovering;
  expect([inbox.currentDrafts()[key], inbox.boundMessageDraft(key)]).toEqual(expected);
});
