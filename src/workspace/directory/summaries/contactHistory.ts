import type { CallFollowUp, LiveCallRecord } from '@/domain';
import { ownerParticipations } from '@/presentation';

export type SummaryCall = Pick<
  LiveCallRecord,
  | 'id'
  | 'lineId'
  | 'destination'
  | 'createdAt'
  | 'status'
  | 'durationSeconds'
  | 'mode'
  | 'participation'
>;

/** What the calls with one contact come to. */
export type ContactHistory = {
  last?: SummaryCall;
  /** The id of the line that was used last. */
  line?: string;
  talkedAt?: number;
  /** When the assistant last had a call alone. */
  assistantAt?: number;
  followUps: readonly CallFollowUp[];
};

/** Stands for every contact without calls or texts. */
export const emptyHistory: ContactHistory = { followUps: [] };

/** `recentLine` is that of the newest conversation, which may be one of texts. */
export function contactHistory(
  calls: readonly SummaryCall[],
  followUpsByCall: ReadonlyMap<string, CallFollowUp>,
  recentLine: string | undefined,
): ContactHistory {
  if (calls.length === 0 && !recentLine) return emptyHistory;
  const last = newest(calls);
  return {
    last,
    line: recentLine ?? last?.lineId,
    talkedAt: newest(calls.filter(ownerTalked))?.createdAt,
    assistantAt: newest(calls.filter(assistantAlone))?.createdAt,
    followUps: calls.flatMap(({ id }) => followUpsByCall.get(id) ?? []),
  };
}

function ownerTalked({ status, durationSeconds, mode, participation }: SummaryCall): boolean {
  const tookPart = mode === 'direct' || ownerParticipations.has(participation);
  return status === 'completed' && durationSeconds > 0 && tookPart;
}

function assistantAlone({ status, mode, participation }: SummaryCall): boolean {
  return status === 'completed' && mode === 'delegate' && !ownerParticipations.has(participation);
}

function newest(calls: readonly SummaryCall[]): SummaryCall | undefined {
  let found: SummaryCall | undefined;
  for (const call of calls) if (!found || call.createdAt > found.createdAt) found = call;
  return found;
}
