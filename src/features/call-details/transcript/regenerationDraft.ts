import {
  TranscriptRegenerationRequest,
  type SyncedCall,
  type TranscriptSegmentSchema,
} from '@/domain';
import { firstWord, withoutStatedName } from '@/presentation';

/** One separated voice of a recording. */
export type Speaker = { speakerId: string; title: string };

/** As typed: each speaker's names, one on a line, by the speaker's id. */
export type RegenerationDraft = { names: ReadonlyMap<string, string>; context: string };

/** In the order in which they first speak, each titled as they last were. */
export function regenerationSpeakers(call: SyncedCall, contactName?: string): Speaker[] {
  const roles: Record<TranscriptSegmentSchema['speaker'], string> = {
    owner: firstWord(call.ownerDisplayName ?? '') || 'Owner',
    assistant: 'Assistant',
    unknown: 'Speaker',
    remote: contactName?.trim() || call.name.trim() || 'Speaker',
  };
  const titles = new Map<string, string>();
  for (const segment of call.transcriptSegments ?? []) {
    const { speakerId, speaker, speakerDisplayName } = withoutStatedName(segment, call.statedName);
    if (speakerId) titles.set(speakerId, speakerDisplayName || roles[speaker]);
  }
  return [...titles].map(([speakerId, title]) => ({ speakerId, title }));
}

/** A new transcript needs the whole recording. */
export function canRegenerate({ recording, recordingHasGaps }: SyncedCall): boolean {
  return (recording?.status === 'ready' || recording?.status === 'failed') && !recordingHasGaps;
}

export function firstDraft(
  { transcriptRevision }: SyncedCall,
  speakers: readonly Speaker[],
): RegenerationDraft {
  const saved = (id: string) =>
    transcriptRevision?.speakerLabels?.find(({ speakerId }) => speakerId === id)?.names.join('\n');
  return {
    names: new Map(speakers.map(({ speakerId, title }) => [speakerId, saved(speakerId) ?? title])),
    context: transcriptRevision?.context ?? '',
  };
}

/** Nothing while the service would refuse the names. */
export function regenerationRequest(
  { names, context }: RegenerationDraft,
  speakers: readonly Speaker[],
): TranscriptRegenerationRequest | undefined {
  const lines = (text = '') =>
    text
      .split(/[\r\n]/)
      .map((line) => line.trim())
      .filter(Boolean);
  return TranscriptRegenerationRequest.safeParse({
    ...(context.trim() && { context: context.trim() }),
    speakerLabels: speakers.map(({ speakerId }) => ({
      speakerId,
      names: lines(names.get(speakerId)),
    })),
  }).data;
}
