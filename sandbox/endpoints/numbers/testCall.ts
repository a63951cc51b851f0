/*
 * Works out how a test call to a forwarding number stands at a given time. `usualFate` picks what
 * becomes of the call and when, and `followTestCall` compares that with the plan's times and
 * returns the view for that moment. Nothing is changed or scheduled here, so asking late gives the
 * same end times as asking early. Calls that end forwarded or answered are judged by the domain's
 * own proof functions.
 */
import type { RedirectedNumber } from '@/domain/numbers/lines/redirectedNumber';
import { redirectTestAnswerer, redirectTestProof } from '@/domain/numbers/lines/redirectTestCall';
import type { RedirectTestPlan } from '@/domain/numbers/lines/redirectTestPlan';
import type { RedirectTestView } from '@/domain/numbers/lines/redirectTestView';

/** What happens to a test call, and how long after dialing. */
export type TestCallFate = {
  becomes: 'forwarded' | 'answered' | 'unanswered' | 'loop';
  afterMs: number;
};

export type TestCall = {
  plan: RedirectTestPlan;
  ringSeconds: number;
  /** The number forwards every call, without ringing. */
  everyCall: boolean;
  fate: TestCallFate;
  view: RedirectTestView;
  /** When the hanging up ends, once the owner has stopped the test. */
  stopsAt?: number;
};

/** Carriers do as the owner set them up, so forwarding works until it was turned off. */
export function usualFate(
  { condition, purpose }: RedirectTestPlan,
  ringSeconds: number,
  everyCall: boolean,
): TestCallFate {
  const ringMs = ringSeconds * 1000;
  // Comes before `everyCall`, since a check that forwarding is off expects the phone itself to
  // ring, here for the full ring time.
  if (purpose === 'off-check') return { becomes: 'answered', afterMs: ringMs };
  if (everyCall) return { becomes: 'forwarded', afterMs: 2000 };
  if (condition === 'busy') return { becomes: 'forwarded', afterMs: 5000 };
  // With a ring time of 20 seconds, an unanswered call is forwarded after 20000 ms, an unreachable
  // phone's after 2000.
  return { becomes: 'forwarded', afterMs: condition === 'unreachable' ? 2000 : ringMs };
}

type Progress = { view: RedirectTestView; forwardTypes?: RedirectedNumber['forwardTypes'] };

/** A running test as it stands by now. */
export function followTestCall(call: TestCall, now: number): Progress {
  const { plan, fate, view, stopsAt } = call;
  const { dialAt, deadlineAt } = plan;
  // Stopping outranks whatever the call would have become. Until `stopsAt` the stored view stays
  // as it is, and from then on the test is interrupted.
  if (stopsAt !== undefined) {
    const stopped = {
      status: 'interrupted',
      reason: 'canceled',
      message: 'Test stopped.',
    } as const;
    return { view: now < stopsAt ? view : { ...view, ...stopped, finishedAt: stopsAt } };
  }
  if (now < dialAt) return { view };
  // Infinity lies past any deadline, so an unanswered call ends as not reaching the line.
  const happensAt = fate.becomes === 'unanswered' ? Infinity : dialAt + fate.afterMs;
  const dialed = { ...view, dialedAt: dialAt };
  if (now < Math.min(happensAt, deadlineAt)) return { view: dialed };
  // Something that happens exactly at the deadline still counts. Dialed at 0 with a deadline of
  // 60000, a fate at 20000 leaves the call dialed until then and finished at 20000 ever after.
  if (happensAt > deadlineAt) {
    const message = 'No forwarded call reached your line.';
    return { view: { ...dialed, status: 'not-reaching', message, finishedAt: deadlineAt } };
  }
  const ended = { ...dialed, finishedAt: happensAt };
  if (fate.becomes === 'loop') {
    const message = 'The call looped back to this number.';
    return { view: { ...ended, status: 'failed', reason: 'loop', message } };
  }
  return fate.becomes === 'forwarded'
    ? forwarded(call, ended, happensAt)
    : { view: answered(call, ended, happensAt) };
}

function forwarded(call: TestCall, view: RedirectTestView, at: number): Progress {
  const { plan, ringSeconds, everyCall } = call;
  const { condition = 'no-answer', dialAt: dialedAt } = plan;
  const named = everyCall ? 'unconditional' : 'no-answer';
  // Just a no-answer test names a forwarding type, "unconditional" if the number forwards every
  // call. For other conditions the proof has to go by the times.
  const { proven, forwardTypes } = redirectTestProof({
    condition,
    headerTypes: condition === 'no-answer' ? [named] : [],
    forwardedAt: at,
    dialedAt,
    ringSeconds,
  });
  // Both results count as working. The proof decides the message, and adds a reason when the call
  // came through under another condition than the tested one.
  const result = { ...view, status: 'working' as const, forwardedAt: at };
  return {
    forwardTypes: [...forwardTypes],
    view: proven
      ? { ...result, message: 'Forwarded calls reach your line.' }
      : {
          ...result,
          reason: 'other-condition',
          message: 'It forwarded only after the full ring time.',
        },
  };
}

function answered(
  { plan, ringSeconds }: TestCall,
  view: RedirectTestView,
  answeredAt: number,
): RedirectTestView {
  const { condition, dialAt: dialedAt } = plan;
  // How long the call rang goes into telling voicemail from a person, so both times are passed
  // along with the ring time.
  const reason = redirectTestAnswerer({ condition, answeredAt, dialedAt, ringSeconds });
  const message =
    reason === 'voicemail' ? 'Voicemail answered the test call.' : 'The test call was picked up.';
  return { ...view, status: 'answered', reason, message, answeredAt };
}
