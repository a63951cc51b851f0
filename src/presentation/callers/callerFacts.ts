import type { IntakeField, LiveCallRecord } from '@/domain';
import { type IntakeRow, intakeRows } from './intake';

export type PinnedFacts = { reason: string; facts: string[] };

/** The screen shows these as its title and heading. */
const shownElsewhere: readonly IntakeField[] = ['caller_name', 'reason'];
const plainFields: readonly IntakeField[] = ['organization', 'details', 'deadline'];
/** Their labels begin a sentence that the value ends. */
const leadInFields: readonly IntakeField[] = [
  'relationship_claim',
  'requested_action',
  'callback_number',
];

/** `statedNameShown`: the title is the name the caller gave, with their organization. */
export function callerFacts({ intake }: LiveCallRecord, statedNameShown = false): string[] {
  if (!intake) return [];
  const hidden = statedNameShown ? [...shownElsewhere, 'organization'] : shownElsewhere;
  return intakeRows(intake)
    .filter(({ field, declined }) => !declined && !hidden.includes(field))
    .map(asFact);
}

function asFact({ field, label, value }: IntakeRow): string {
  if (plainFields.includes(field)) return value;
  return leadInFields.includes(field) ? `${label} ${value}` : `${label}: ${value}`;
}

/** What the assistant had learned, for an owner who has joined through it. */
export function pinnedFacts(
  call: LiveCallRecord,
  actor: string,
  statedNameShown = false,
): PinnedFacts | undefined {
  if (call.assistance?.phase !== 'human') return undefined;
  const joined = call.assistance.requests.find(
    (request) => request.actor === actor && request.status === 'active',
  );
  return joined && { reason: joined.reason, facts: callerFacts(call, statedNameShown) };
}
