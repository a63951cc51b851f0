import { useEffect, useMemo, useState } from 'react';
import { type MessageRecord, smsOptedOutGuidance } from '@/domain';
import {
  consentRevision,
  forgetAvailability,
  hasOptedOut,
  readAvailability,
  type AvailabilityCheck,
  type AvailabilityOutcome,
} from './availabilityCache';

/** Nothing is asked while one of the first three is missing. */
type Inputs = {
  lineId: string | undefined;
  to: string | undefined;
  check: AvailabilityCheck | undefined;
  messages: readonly MessageRecord[];
  debounceMs?: number;
};

export type ReplyAvailability = AvailabilityOutcome & {
  checking: boolean;
  /** Only an answer blocks, never a check that is pending or has failed. */
  blocked: boolean;
  retry(): void;
};

/** Whether a number can be texted from a line. */
export function useSmsReplyAvailability(inputs: Inputs): ReplyAvailability {
  const { lineId, to, check, messages, debounceMs = 0 } = inputs;
  const [attempt, setAttempt] = useState(0);
  const revision = useMemo(
    () => (lineId && to ? consentRevision(messages, { lineId, to }) : ''),
    [messages, lineId, to],
  );
  const question = useMemo(
    () => (lineId && to && check ? { lineId, to, check, revision, attempt } : undefined),
    [lineId, to, check, revision, attempt],
  );
  const [answer, setAnswer] = useState<{ question: object; outcome: AvailabilityOutcome }>();

  useEffect(() => {
    if (!question) return;
    let current = true;
    const ask = async () => {
      const outcome = await readAvailability(question.check, question, question.revision);
      if (current) setAnswer({ question, outcome });
    };
    const timer = debounceMs > 0 ? setTimeout(ask, debounceMs) : void ask();
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [question, debounceMs]);

  const outcome = answer?.question === question ? answer?.outcome : undefined;
  const stopped =
    outcome?.result?._tag === 'RecipientFirst' && question && hasOptedOut(messages, question);
  return {
    ...outcome,
    // An invitation would be another text to somebody who wants none.
    ...(stopped && { result: { _tag: 'Refused', message: smsOptedOutGuidance } }),
    checking: question !== undefined && !outcome,
    blocked: outcome?.result !== undefined && outcome.result._tag !== 'Ready',
    retry() {
      if (question) forgetAvailability(question.check, question);
      setAttempt(attempt + 1);
    },
  };
}
