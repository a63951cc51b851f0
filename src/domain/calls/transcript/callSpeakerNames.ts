/*
 * Decides what each speaker of a call is called. The names are first worked out once per call, and
 * each transcript segment is then resolved against them, so that a generic label such as `You`
 * becomes the person's name.
 */
import { isBareNumber, knownName } from '../../contacts/identity/conversationPersonName';
import type { LiveCallRecord } from '../callRecord';
import type { TranscriptSegmentSchema, TranscriptSpeaker } from '../callRecordParts';

export type CallSpeakerNames = Record<TranscriptSpeaker, string>;

const ownerAliases = ['You', 'Owner'];
const remoteAliases = ['Them', 'Caller', 'Other person'];

/** The names under which the speakers of a call are shown. */
export function callSpeakerNames(
  call: Pick<LiveCallRecord, 'ownerDisplayName' | 'name' | 'destination'>,
  ownerName?: string,
): CallSpeakerNames {
  // Only a missing display name gives way to `ownerName`; a blank one does not, and leads to
  // `Owner`.
  const owner = (call.ownerDisplayName ?? ownerName ?? '').trim();
  return {
    owner: owner.split(/\s+/)[0] || 'Owner',
    remote: knownName(call.name) || call.destination,
    assistant: 'Assistant',
    unknown: 'Speaker',
  };
}

export function callSegmentDisplayName(
  segment: Pick<TranscriptSegmentSchema, 'speaker' | 'speakerDisplayName' | 'participantLabels'>,
  names: CallSpeakerNames,
): string {
  // The segment's own name is used unless it is a bare number; then the participants' labels stand
  // in.
  const { speakerDisplayName: ownName = '', participantLabels = [] } = segment;
  const labels = isBareNumber(ownName) ? participantLabels : [ownName];
  // Trimming has to come before the lookup, which needs an exact match: ` Caller ` is found only
  // as `Caller`. With no label left, the side's name is used.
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
