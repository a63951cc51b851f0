/*
 * Brings together what decides about a reply: connection, line, number, the recipient's consent,
 * the draft and whether another member has taken the conversation. From these it derives the state
 * that the composer draws and the actions it calls. Sending goes through `submit`, which checks
 * once more whether it may, hands the text to the sender and reports a failure with a way to try
 * again. `useSendGuard` stands before that and holds the first press back when the conversation is
 * taken.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { isReachableNumber } from '@/domain';
import { haptics } from '@/platform/haptics';
import type { ProjectedConversation } from '@/presentation';
import { useLatestHandler } from '@/state';
import {
  useConversationDraft,
  useDraftStatus,
  useHasReturnedText,
  useInboxActions,
  useVizezActions,
  useVizezShallow,
} from '@/workspace';
import { tookItLabel, useThreadAssignment } from '../threadAssignment';
import { fieldState, useReplyConnection } from './fieldState';
import { useFailureSnackbar } from './useFailureSnackbar';
import type { ReplySender, ReplyTarget } from './useReplySender';
import { useSmsReplyAvailability } from './useSmsReplyAvailability';

export type ReplyField = ReturnType<typeof useReplyField>;

type Conversation = ReplyTarget & Pick<ProjectedConversation, 'incoming'>;

/** The rules of replying: what may be typed and sent, and what stands in the way. */
export function useReplyField(selected: Conversation, sender: ReplySender, usual: string) {
  const { key, lineId, number, incoming } = selected;
  const { online, reachable, loading, line } = useVizezShallow((vizez) => ({
    online: vizez.connected,
    reachable: vizez.reachable,
    loading: vizez.loading,
    line: vizez.lines.find(({ id }) => id === lineId),
  }));
  const { checkSmsReply } = useVizezActions();
  const { currentDrafts, setDraft, isDraftByOwner } = useInboxActions();
  const { draftsLoaded } = useDraftStatus();
  const draft = useConversationDraft(key);
  const connection = useReplyConnection(online, reachable);
  const answerable = isReachableNumber(number);
  const replyAvailability = useSmsReplyAvailability({
    lineId: line?.sms && answerable ? lineId : undefined,
    to: number,
    // Without a connection it could only fail, and would not be asked again on reconnecting.
    check: online ? checkSmsReply : undefined,
    messages: incoming,
  });
  const guard = useSendGuard(selected, sender, draft);
  const failures = useFailureSnackbar(key);

  const sending = sender.underWay !== undefined;
  // As an effect event it can be called from the effect below without being a dependency, so the
  // effect runs when `returned` changes and not at each drawing.
  const withdrawFailure = useEffectEvent(failures.withdraw);
  const returned = useHasReturnedText(key);
  useEffect(() => {
    // The text has come after all, or its words are no longer meant.
    if (!returned) withdrawFailure();
  }, [returned]);
  const typed = draft.trim() !== '';
  // Says nothing of the draft, so it can hold while the field is empty. `sendDisabled` adds the
  // draft and a send under way.
  const canSend = online && answerable && Boolean(line?.sms) && !replyAvailability.blocked;
  const sendDisabled = !typed || !canSend || sending;

  const submit: (takeOver: boolean) => Promise<void> = useLatestHandler(async (takeOver) => {
    // "Send anyway" and "Try again" come here too, so the rule is kept here and not only by a
    // disabled button.
    if (sendDisabled) return;
    haptics.select();
    // An earlier failure must not go on offering its "Try again" while this send is under way.
    failures.withdraw();
    await sender.send(selected, takeOver, (failure) =>
      failures.report(key, failure, () => void submit(takeOver)),
    );
  });

  // `ready` also holds during a send, when the draft may be empty already.
  return {
    ...fieldState({ draftsLoaded, loading, line, answerable, connection }, usual),
    replyAvailability,
    draft,
    typed,
    sending,
    canSend,
    ready: (typed && canSend) || sending,
    sendDisabled,
    guard,
    // Reads the store at the time of the call and not the `draft` of the last drawing, which may
    // be several keys behind.
    readText: () => currentDrafts()[key] ?? '',
    setText: (text: string) => setDraft(key, text),
    isTextByOwner: () => isDraftByOwner(key),
    /** Sending while the guard shows takes the conversation over. */
    send() {
      // Without a claim this sends plainly, and with the guard in view it sends as a takeover. If
      // the guard was put off for this very draft, the press only brings it back, and the next one
      // sends.
      if (!guard.blocks || guard.visible) return void submit(guard.visible);
      if (sendDisabled) return;
      haptics.select();
      guard.reopen();
    },
    sendAnyway: () => void submit(true),
  };
}

/** Warns before answering a conversation that another member has taken. */
function useSendGuard(
  { key, lineId, number }: Conversation,
  { underWay, claimedThread }: ReplySender,
  draft: string,
) {
  const assignment = useThreadAssignment(lineId, number);
  // Only a member who has claimed the conversation counts. An assignment from another source
  // raises no guard.
  const claim =
    assignment?.kind === 'member' && assignment.source === 'claim' ? assignment : undefined;
  const [waitedDraft, setWaitedDraft] = useState<string>();
  // Either is enough: the assignment, or the sender naming this conversation as claimed. In the
  // second case there may be no `claim`, and `name` is then undefined.
  const blocks = claim !== undefined || claimedThread === key;
  return {
    blocks,
    // What is typed while the conversation is being taken over needs no warning.
    visible: blocks && !underWay && draft.trim() !== '' && draft !== waitedDraft,
    title: tookItLabel(claim),
    name: claim?.name,
    // Holds for this exact text. After waiting on "Hi" the guard is hidden, and with "Hi!" it
    // shows again. `reopen` sets undefined, which no draft equals.
    wait() {
      haptics.select();
      setWaitedDraft(draft);
    },
    reopen: () => setWaitedDraft(undefined),
  };
}
