/*
 * Rings the owner's devices for an incoming call and turns an answer into a seat in it. Whether
 * the assistant was already on the call is noted once at the start, and it decides how
 * participation is recorded and whether the owner takes over or simply starts talking. An answer
 * counts as provisional until the seat connects: a seat that goes first is treated as a missed
 * ring.
 */
import type { Tiers } from './live/audience';
import { assistantIsOn, change, generation, type LiveCall, markAnswered } from './live/liveCall';
import { ringDevices } from './live/ringing';
import { admissionOf, giveSeat, makeHolder, newSeat } from './live/seats';
import { nameForCallers, ownerTakesOver, ownerTalks } from './talk/conversations';
import { asides } from './talk/scripts';
import { play } from './talk/speech';

/** Rings the owner for an incoming call: as it arrives, or after the assistant has screened it. */
export function ringOwner(live: LiveCall, tiers: Tiers, ttlMs: number, onMissed: () => void): void {
  const screened = assistantIsOn(live);
  if (screened) {
    change(live, { participation: 'device_ringing' });
    play(live, [asides.asking(nameForCallers(live))]);
  }
  const missed = () => {
    if (screened) change(live, { participation: 'assistant_active' });
    onMissed();
  };
  ringDevices(live, {
    tiers,
    ttlMs,
    onMissed: missed,
    onAnswer(device, report) {
      // Kept so that the second write, which replaces the whole ownerAnswerAttempt, still carries
      // the moment of answering beside connectedAt.
      const at = Date.now();
      live.routing = { callId: live.id, phase: 'active' };
      change(live, {
        ownerAnswerAttempt: { at },
        ...(screened && { participation: 'owner_answered' }),
      });
      markAnswered(live, { kind: 'device', generation });
      const seat = newSeat(live, device, {
        onConnected() {
          report('bridging');
          report('active');
          change(live, { ownerAnswerAttempt: { at, connectedAt: Date.now() } });
          if (screened) return ownerTakesOver(live, seat);
          makeHolder(live, seat);
          ownerTalks(live);
        },
        // Runs the same path as a ring that nobody answered, so a screened call is handed back to
        // the assistant before the routing hears of it.
        onGone() {
          report('failed');
          missed();
        },
      });
      return admissionOf(giveSeat(live, seat));
    },
  });
}
