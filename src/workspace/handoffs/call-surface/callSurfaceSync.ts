/*
 * Works out which card should stand outside the app and passes it to the hand-over, which decides
 * when it is sent. A card is live during the call, may be followed while its outcome is open, and
 * is then settled, where it stays as long as no new payload comes. The latest input is kept so
 * that timers and replies can run the same sync again when nothing new arrives from the phone.
 */
import type { LiveCallRecord } from '@/domain';
import type { CallSurfacePayload } from '@/native';
import { callHasEnded } from '@/presentation';
import {
  callOutcomeSettled,
  callSurfacePayload,
  finishedCallSurface,
  heldReplyCallSurface,
  type CallSurfaceInput,
} from '@/voice';
import { createSurfaceHandOver, type SurfaceOutlet } from './surfaceHandOver';

export const outcomeFollowMs = 120_000;
const REPLY_HOLD_MS = 60_000;

type Card =
  | { is: 'none' }
  | { is: 'live'; payload: CallSurfacePayload }
  /** The call is done, and what came of it is still being worked out. */
  | { is: 'following'; payload: CallSurfacePayload; until: number; shown: CallSurfacePayload }
  /** It stays until the assistant has another call. */
  | { is: 'settled' };

/** A reply sent from the card, which the assistant has not been heard to say yet. */
type ReplyHold = { text: string; until: number; spoken: number };

/** Keeps the card outside the app in step with the phone. */
export function createCallSurfaceSync(outlet: SurfaceOutlet) {
  const handOver = createSurfaceHandOver(outlet);
  const holds = new Map<string, ReplyHold>();
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let latest: CallSurfaceInput | undefined;
  let card: Card = { is: 'none' };

  const callOf = (callId: string) => latest?.calls.find(({ id }) => id === callId);

  function sync(input: CallSurfaceInput): void {
    // Set first, because callOf, and through it finish and withReplyHold, looks calls up in it.
    latest = input;
    const payload = callSurfacePayload(input);
    if (payload?.stage === 'done') return finish(payload);
    if (payload) {
      card = { is: 'live', payload: withReplyHold(payload) };
      return handOver.show(card.payload);
    }
    if (card.is === 'settled') return;
    // Runs finish again with the kept payload, which is how a card still gets settled when its
    // call has left the list.
    if (card.is === 'following') return finish(card.payload);
    if (card.is === 'live' && callHasEnded(callOf(card.payload.callId)?.status ?? ''))
      return finish(card.payload);
    card = { is: 'none' };
    handOver.show(null);
  }

  function finish(payload: CallSurfacePayload): void {
    const call = callOf(payload.callId);
    // The card being followed if it belongs to this same call, otherwise false.
    const before = card.is === 'following' && card.payload.callId === payload.callId && card;
    // The first deadline is kept. A call that ended at 0 is followed until 120,000, and a sync at
    // 50,000 does not move that.
    const until = before ? before.until : Date.now() + outcomeFollowMs;
    const settled = !call || Date.now() >= until || callOutcomeSettled(call);
    // Without the call there is nothing to build from, so the card last shown is settled as it
    // was.
    const shown = finishedCallSurface(before && !call ? before.shown : payload, call, settled);
    card = settled ? { is: 'settled' } : { is: 'following', payload, until, shown };
    // Only the first pass sets the timer; later ones would add more for the same deadline.
    if (!settled && !before) syncAt(until);
    handOver.show(shown);
  }

  function withReplyHold(payload: CallSurfacePayload): CallSurfacePayload {
    const hold = holds.get(payload.callId);
    // With two assistant segments at the time of the reply, the hold lasts until a third appears
    // or the time is up.
    if (hold && Date.now() < hold.until && spokenIn(callOf(payload.callId)) <= hold.spoken)
      return heldReplyCallSurface(payload, hold.text);
    holds.delete(payload.callId);
    return payload;
  }

  function syncAt(time: number): void {
    const timer = setTimeout(() => {
      timers.delete(timer);
      // A timer may run a moment early by the clock, and nothing else would end the wait.
      if (Date.now() < time) syncAt(time);
      else if (latest) sync(latest);
    }, time - Date.now());
    timers.add(timer);
  }

  return Object.assign(sync, {
    replied(callId: string, text: string): void {
      if (!latest) return;
      const until = Date.now() + REPLY_HOLD_MS;
      // Stored before the sync below, so that the very next card already holds the reply.
      holds.set(callId, { text, until, spoken: spokenIn(callOf(callId)) });
      sync(latest);
      // A quiet call brings no new input, so the end of the hold needs a sync of its own.
      syncAt(until);
    },
    clear(): void {
      // With the timers and the latest input gone, nothing left over can bring the old card back
      // after its removal.
      for (const timer of timers) clearTimeout(timer);
      timers.clear();
      holds.clear();
      latest = undefined;
      card = { is: 'none' };
      handOver.remove();
    },
  });
}

function spokenIn(call: LiveCallRecord | undefined): number {
  return call?.transcriptSegments?.filter(({ speaker }) => speaker === 'assistant').length ?? 0;
}
