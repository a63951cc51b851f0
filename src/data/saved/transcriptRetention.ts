import { dayMs, type LiveCallRecord, type WorkspaceSnapshot } from '@/domain';

export const TRANSCRIPT_RETENTION_MS = 30 * dayMs;

/** The call as the device may keep it: the same object unless its transcript has to go. */
export function sanitizeCallForCache<Call extends Partial<LiveCallRecord>>(
  call: Call,
  now: number,
): Call {
  if (isBlanked(call) || (call.capture === true && transcriptKeptUntil(call) > now)) return call;
  const blanked = { ...call, transcript: '', transcriptSegments: [], transcriptionStatus: 'idle' };
  delete blanked.transcriptionError;
  return blanked;
}

export function sanitizeWorkspaceForCache(
  workspace: WorkspaceSnapshot,
  now = Date.now(),
): WorkspaceSnapshot {
  return { ...workspace, calls: workspace.calls.map((call) => sanitizeCallForCache(call, now)) };
}

/** Whether anything of a transcript, or of the making of one, is in the call. */
export function holdsTranscript(call: Partial<LiveCallRecord>): boolean {
  const { transcript, transcriptSegments, transcriptionStatus = 'idle', transcriptionError } = call;
  return Boolean(
    transcript ||
    transcriptSegments?.length ||
    transcriptionStatus !== 'idle' ||
    transcriptionError,
  );
}

/** Most of a long history is, and needn't be copied again at each start. */
function isBlanked(call: Partial<LiveCallRecord>): boolean {
  return (
    call.transcript === '' &&
    call.transcriptSegments?.length === 0 &&
    call.transcriptionStatus === 'idle' &&
    call.transcriptionError === undefined
  );
}

function transcriptKeptUntil({ createdAt, transcriptExpiresAt }: Partial<LiveCallRecord>): number {
  const retained = typeof createdAt === 'number' ? createdAt + TRANSCRIPT_RETENTION_MS : 0;
  return typeof transcriptExpiresAt === 'number'
    ? Math.min(retained, transcriptExpiresAt)
    : retained;
}
