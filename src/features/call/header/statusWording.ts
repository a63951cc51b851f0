/*
 * Turns a call into the words and tone of its status line in two steps. statusLineProps flattens
 * the view into props that hold no current time, and statusWording adds the clock, settles the
 * cases that outrank the rest and leaves the others to callStatusWording. The `headed` flag isn't
 * part of the first step: callers add it from needsYouHeaded.
 */
import { callStatusWording, type CallStatusFacts, type CallStatusLine } from '@/domain';
import { callDuration, elapsedLabel, speakerInSentence, type CallStage } from '@/presentation';
import { END_UNCONFIRMED } from '../minimized/ongoingCallSummary';
import type { CallView } from '../model/callView';
import { isRequestStage } from '../model/surfaceKinds';

/**
 * The three omitted facts depend on the time or on the name's place in a sentence, so
 * statusWording derives them.
 */
export type StatusLineProps = Omit<CallStatusFacts, 'them' | 'elapsed' | 'lasted'> & {
  stage: CallStage;
  remoteName: string;
  startedAt: number;
  endedAt?: number;
  endUnconfirmed: boolean;
  held: boolean;
};

/**
 * StatusLine is memoized, and flat fields let it compare values where a view rebuilt with the same
 * content would count as changed.
 */
export function statusLineProps(view: CallView, endedAt?: number): StatusLineProps {
  const { stage, call, remoteName, muted, startedAt } = view;
  return {
    stage,
    direction: call.direction,
    mode: call.mode,
    status: call.status,
    assistantOnCall: view.assistant === 'on',
    caller: view.identity.caller,
    remoteName,
    muted,
    startedAt,
    endedAt,
    endUnconfirmed: view.endUnconfirmed === true,
    held: view.held,
  };
}

/** Whether "Needs you" heads the screen already, so that the status needn't say it again. */
export function needsYouHeaded({ stage, request }: CallView): boolean {
  return isRequestStage(stage) && Boolean(request?.reason);
}

/** Nothing for a plain live call, whose time stands in the header. */
export function statusWording(props: StatusLineProps, now: number): CallStatusLine | undefined {
  // Without an end time, `now` stands in for it. An ended call that started 59,900 ms before
  // passes 59.9 seconds to callDuration and reads "59 sec".
  const { stage, startedAt, endedAt = now } = props;
  if (props.endUnconfirmed) return { text: END_UNCONFIRMED, tone: 'neutral' };
  // This comes after the unconfirmed end, which outranks a hold.
  if (props.held && stage !== 'ended') return { text: 'On hold', tone: 'neutral' };
  const wording = callStatusWording({
    ...props,
    them: speakerInSentence(props.remoteName),
    elapsed: elapsedLabel(startedAt, endedAt),
    lasted: stage === 'ended' ? callDuration((endedAt - startedAt) / 1000) : undefined,
  });
  // The two neutral texts above have returned by now, so a live call still shows them; just the
  // neutral wording from the domain is dropped.
  return stage === 'live' && wording?.tone === 'neutral' ? undefined : wording;
}
