/*
 * Sends the owner's words to the assistant and tells how the last sending went. The text and its
 * `passing` mark come from a store and outlive the screen, while the result is local to the
 * rendering. Typed and quick replies share one run guard and `pass`, but only typed ones change
 * the stored text.
 */
import { useState } from 'react';
import { useOneAtATime } from '@/state';
import { haptic } from '../haptic';
import { useAttempt } from '../model/useAttempt';
import {
  halfWrittenReply,
  keepHalfWrittenReply,
  passWrittenReply,
  useHalfWrittenReply,
} from './halfWrittenReply';

const PASSED = 'Passed to your assistant. The transcript shows what it says.';
const UNCONFIRMED = 'The message outcome is unconfirmed. Check the transcript before trying again.';

/** What the owner writes for the assistant to say, and how the last sending went. */
export function useReply(callId: string, onSend: (text: string) => Promise<unknown>) {
  const { text, passing } = useHalfWrittenReply(callId);
  const [passed, setPassed] = useState(false);
  const { busy, run } = useOneAtATime();
  const { error, attempt } = useAttempt();

  async function pass(reply: string): Promise<boolean> {
    setPassed(false);
    const done = await attempt(() => onSend(reply), haptic.choose, UNCONFIRMED);
    setPassed(done);
    // For a typed reply this decides whether the stored words are cleared or stay for another try.
    return done;
  }

  async function sendTyped() {
    // Read from the store and not from the drawn `text`, so that the latest words count. Spaces
    // alone trim to nothing and are not sent.
    const reply = halfWrittenReply(callId).trim();
    if (reply && !passing) await run(() => passWrittenReply(callId, () => pass(reply)));
  }

  return {
    text,
    setText: (written: string) => keepHalfWrittenReply(callId, written),
    busy: busy || passing,
    result: error ?? (passed ? PASSED : ''),
    sendTyped,
    /** What is half written in the field stays there. */
    sendQuick: (words: string) => run(() => pass(words)),
  };
}
