/*
 * Moves an attempt to reach the owner on their cell from phase to phase. It carries nothing out
 * itself: each event gives a new attempt and the commands that the service has to run. Deadlines
 * are compared with the time of the event, so a quiet attempt needs sweeps to run out. The way to
 * a connection is dialing, screening, transferring, admitting, connected, and screening is skipped
 * when the verdict comes before the answer.
 */
import type { CellularOwnerAttempt } from './cellularOwnerAttempt';

export type CellularOwnerAttemptEvent = { at: number } & (
  | { type: 'answered' | 'app-won' | 'call-ended' | 'hangup' | 'returned' }
  /** Nothing has happened, but deadlines take effect only through events. */
  | { type: 'sweep' }
  /** The verdict on whether a person or a machine answered. */
  | { type: 'amd'; result: string }
  | { type: 'private-participant'; identity: string; sid: string }
  | { type: 'joined'; identity: string; sid: string; sourceSid: string }
);

export type CellularOwnerCommand = 'hangup' | 'transfer' | 'move' | 'welcome-and-stop';

type Step = { attempt: CellularOwnerAttempt; commands: CellularOwnerCommand[] };

const analysisMs = 4000;

/** `current` says whether the service still counts this attempt as the call's. */
export function advanceCellularOwnerAttempt(
  attempt: CellularOwnerAttempt,
  event: CellularOwnerAttemptEvent,
  current: boolean,
): Step {
  const { type, at } = event;
  // The order of these checks matters. An ended attempt takes no more events, and a hangup ends
  // any other, whatever its deadlines say.
  if (attempt.phase === 'ended') return step(attempt);
  if (type === 'hangup') return step({ ...attempt, phase: 'ended', endedAt: at });
  if (type === 'returned') return ending(attempt, 'returned-leg');
  if (type === 'call-ended') return ending(attempt, 'call-ended');
  if (type === 'app-won' || !current) return ending(attempt, 'superseded');
  // Stands after the endings above, so a later one can still replace the failure, while progress
  // and deadlines no longer count.
  if (attempt.phase === 'ending') return step(attempt);
  return timedOut(attempt, at) ? ending(attempt, 'owner-not-reachable') : progress(attempt, event);
}

function timedOut(attempt: CellularOwnerAttempt, at: number): boolean {
  // Screening without an analysis deadline counts as run out at once, because the default is 0.
  const { phase, expiresAt, ringExpiresAt, analysisExpiresAt = 0 } = attempt;
  if (phase === 'connected') return false;
  return (
    at >= expiresAt ||
    (phase === 'dialing' && at >= ringExpiresAt) ||
    (phase === 'screening' && at >= analysisExpiresAt)
  );
}

function progress(attempt: CellularOwnerAttempt, event: CellularOwnerAttemptEvent): Step {
  const { phase } = attempt;
  const { at } = event;
  if (event.type === 'answered' && phase === 'dialing') {
    // Analysis never outlasts the attempt. With expiresAt at 30,000, an answer at 14,000 gives
    // 18,000.
    const analysisExpiresAt = Math.min(at + analysisMs, attempt.expiresAt);
    return step({ ...attempt, phase: 'screening', analysisExpiresAt });
  }
  if (event.type === 'amd') {
    const person = event.result === 'human_residence' || event.result === 'human_business';
    if (!person) return ending(attempt, 'owner-not-reachable');
    // A person's verdict is taken while dialing too, as it may arrive before the answer. Repeated
    // later, it must not order a second transfer.
    if (phase !== 'dialing' && phase !== 'screening') return step(attempt);
    return step({ ...attempt, phase: 'transferring', humanAt: at }, 'transfer');
  }
  const awaitsPerson = phase === 'transferring' && attempt.humanAt !== undefined;
  if (event.type === 'private-participant' && awaitsPerson) {
    const { identity: participantIdentity, sid } = event;
    // Both start as the private room's sid. Joining replaces participantSid, while
    // sourceParticipantSid stays to match the join against.
    const participant = { participantIdentity, participantSid: sid, sourceParticipantSid: sid };
    return step({ ...attempt, phase: 'admitting', ...participant }, 'move');
  }
  // Only the participant that was moved completes the attempt: identity and source sid must both
  // match.
  if (
    event.type === 'joined' &&
    phase === 'admitting' &&
    event.identity === attempt.participantIdentity &&
    event.sourceSid === attempt.sourceParticipantSid
  ) {
    const connection = { participantSid: event.sid, connectedAt: at };
    return step({ ...attempt, phase: 'connected', ...connection }, 'welcome-and-stop');
  }
  return step(attempt);
}

function ending(attempt: CellularOwnerAttempt, failure: CellularOwnerAttempt['failure']): Step {
  const failed: CellularOwnerAttempt = { ...attempt, phase: 'ending', failure };
  // The hangup is ordered once, on entering "ending". Later endings change only the failure.
  return attempt.phase === 'ending' ? step(failed) : step(failed, 'hangup');
}

function step(attempt: CellularOwnerAttempt, ...commands: CellularOwnerCommand[]): Step {
  return { attempt, commands };
}
