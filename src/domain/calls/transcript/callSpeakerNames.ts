import type { LiveCallRecord } from '../callRecord';
import type { TranscriptSegmentSchema, TranscriptSpeaker } from '../callRecordParts';

export type CallSpeakerNames = Record<TranscriptSpeaker, string>;

const ownerAliases = ['You', 'Owner'];
const remoteAliases = ['Them', 'Caller', 'Other person'];
/** What a call is named when the other party's name is not known. */
const remotePlaceholders = ['Caller', 'Other person', 'Unknown'];

/** The names under which the speakers of a call are shown. */
export function callSpeakerNames(
  call: Pick<LiveCallRecord, 'ownerDisplayName' | 'name' | 'destination'>,
  ownerName?: string,
): CallSpeakerNames {
  const owner = (call.ownerDisplayName ?? ownerName ?? '').trim();
  const remote = call.name.trim();
  return {
    owner: owner.split(/\s+/)[0] || 'Owner',
    remote: remote && !remotePlaceholders.includes(remote) ? remote : call.destination,
    assistant: 'Assistant',
    unknown: 'Speaker',
  };
}

export function callSegmentDisplayName(
  segment: Pick<TranscriptSegmentSchema, 'speaker' | 'speakerDisplayName' | 'participantLabels'>,
  names: CallSpeakerNames,
): string {
  const labels = segment.speakerDisplayName?.trim()
    ? [segment.speakerDisplayName]
    : (segment.participantLabels ?? []);
  return (
    labels
      .map((label) => label.trim())
      .filter(Boolean)
      .map((label) => nameForLabel(label, names))
      .join(' / ') || names[segment.speaker]
  );
}

/** A stored label may only say which side spoke. */
function nameForLabel(label: string, names: CallSpeakerNames): string {
  if (ownerAliases.includes(label)) return names.owner;
  return remoteAliases.includes(label) ? names.remote : label;
}
