import { useState } from 'react';
import { useOneAtATime } from '@/state';
import { haptic } from '../haptic';
import { useAttempt } from '../model/useAttempt';
import { halfWrittenReply, keepHalfWrittenReply } from './halfWrittenReply';

const PASSED = 'Passed to your assistant. The transcript shows what it says.';
const UNCONFIRMED = 'The message outcome is unconfirmed. Check the transcript before trying again.';

/** What the owner writes for the assistant to say, and how the last sending went. */
export function useReply(callId: string, onSend: (text: string) => Promise<unknown>) {
  const [text, showText] = useState(() => halfWrittenReply(callId));
  const [passed, setPassed] = useState(false);
  const { busy, run } = useOneAtATime();
  const { error, attempt } = useAttempt();

  function setText(written: string) {
    keepHalfWrittenReply(callId, written);
    showText(written);
  }

  async function send(words: string, onPassed?: () => void) {
    const reply = words.trim();
    if (!reply) return;
    await run(async () => {
      setPassed(false);
      if (!(await attempt(() => onSend(reply), haptic.choose, UNCONFIRMED))) return;
      setPassed(true);
      onPassed?.();
    });
  }

  return {
    text,
    setText,
    busy,
    result: error ?? (passed ? PASSED : ''),
    sendTyped: () => send(text, () => setText('')),
    /** What is half written in the field stays there. */
    sendQuick: (words: string) => send(words),
  };
}
