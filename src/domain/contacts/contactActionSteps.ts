// Only a service runs this, never the app.

import type {
  ChooseLine,
  ChooseNumber,
  ContactActionContext,
  ContactActionLine,
  ContactActionReady,
  ContactActionRequest,
  ContactNumberChoice,
  NoUsableNumber,
} from './contactActionRecords';
import { ContactActionFailure } from './contactActionRecords';
import type { ContactIdentityProjection } from './identity/people/projection';
import type {
  ContactIdentitySourceRecord,
  ContactIdentityState,
} from './identity/records/identityState';
import { resolveContactNumber } from './numberResolution';

type Sources = readonly ContactIdentitySourceRecord[];

export function validateContext({ lines }: ContactActionContext): void {
  // Empty and repeated ids drop out of the set, so it ends up smaller than the list: 'main' twice
  // gives 1 against 2. A context without lines passes.
  const ids = new Set(lines.map(({ id }) => id).filter(Boolean));
  if (ids.size < lines.length) throw new ContactActionFailure({ reason: 'InvalidContext' });
}

export function usableLines(
  context: ContactActionContext,
  action: ContactActionRequest['action'],
): ContactActionLine[] {
  // A line without a status counts as active, but one that doesn't state voice or sms counts as
  // unable to do it.
  return context.lines.filter(
    (line) =>
      context.controlledLineIds.includes(line.id) &&
      !context.releasedLineIds.includes(line.id) &&
      (line.status === undefined || line.status === 'active') &&
      (action === 'call' ? line.voice : line.sms),
  );
}

/** A wanted line that can't be used is asked about, never replaced. */
export function selectLine(
  context: ContactActionContext,
  request: ContactActionRequest,
): ContactActionLine | ChooseLine {
  const lines = usableLines(context, request.action);
  // The line in the request goes before the default, and from here on both are treated alike.
  const wanted = request.lineId ?? context.defaultLineId;
  if (wanted !== undefined) {
    return lines.find(({ id }) => id === wanted) ?? chooseLine(request, lines, 'line-unavailable');
  }
  const [only] = lines;
  if (!only) return chooseLine(request, lines, 'no-eligible-lines');
  // A line is taken unasked only when it is the single usable one.
  return lines.length === 1 ? only : chooseLine(request, lines, 'line-required');
}

export function chooseLine(
  { action, personId }: ContactActionRequest,
  lines: readonly ContactActionLine[],
  reason: ChooseLine['reason'],
): ChooseLine {
  // Status, voice and sms stay out of the question, as these lines have already been filtered on
  // them.
  const choices = lines.map(({ id, number, label, country }) => ({ id, number, label, country }));
  return { _tag: 'ChooseLine', action, personId, reason, lines: choices };
}

/** The contact sources of a person, or nothing when nobody has that id. */
export function personSources(
  projection: ContactIdentityProjection,
  state: ContactIdentityState,
  personId: string,
): Sources | undefined {
  const person = projection.people.find(({ anchorIds }) => anchorIds.includes(personId));
  // Any anchor of the person will do as the id. The sources keep the order of the state, not that
  // of the person's list.
  return person && state.sources.filter(({ id }) => person.sourceIds.includes(id));
}

export function unavailablePerson(
  projection: ContactIdentityProjection,
  state: ContactIdentityState,
  request: ContactActionRequest,
): NoUsableNumber {
  // Called once personSources has found nobody, to tell the owner's own entry from an id that
  // leads to no one.
  const isMe = state.sources.some(
    ({ id, anchorId }) => anchorId === request.personId && projection.me.includes(id),
  );
  return noNumber(request, isMe ? 'me' : 'person-unavailable');
}

export function noNumber(
  { action, personId }: ContactActionRequest,
  reason: NoUsableNumber['reason'],
  lineId?: string,
): NoUsableNumber {
  // Without a line the lineId key is absent, not present as undefined.
  return { _tag: 'NoUsableNumber', action, personId, reason, ...(lineId && { lineId }) };
}

/** The numbers that the sources give when they are read in the country of the line. */
export function numbersFor(sources: Sources, line: ContactActionLine): ContactNumberChoice[] {
  // Keyed by the resolved number, so +14155552671 in one source and (415) 555-2671 in another
  // become one choice with two sources on a US line.
  const found = new Map<string, ContactNumberChoice['sources']>();
  for (const source of sources) {
    // The same text twice in a source counts once. Two spellings of one number in a source are
    // kept as two entries, each with its own raw text.
    for (const raw of new Set(source.data.phones)) {
      const number = resolveContactNumber(raw, line.country);
      // A text that doesn't resolve for this country is passed over; if all are, the list is empty
      // and chooseNumber answers with NoUsableNumber.
      if (number === undefined) continue;
      found.set(number, [...(found.get(number) ?? []), vizezEvidence(source, raw)]);
    }
  }
  // Sorting makes the order of the choices independent of the order of the sources.
  return [...found.keys()].sort().map((number) => ({ number, sources: found.get(number) ?? [] }));
}

export function vizezEvidence(
  { id, revision, reference, data }: ContactIdentitySourceRecord,
  raw: string,
): ContactNumberChoice['sources'][number] {
  // Labels are matched on the text as written, not on the resolved number, so each spelling keeps
  // only its own labels.
  const labels = (data.vizezLabels ?? [])
    .filter(({ number }) => number === raw)
    .map(({ label }) => label);
  return { sourceId: id, revision, reference, raw, labels: [...new Set(labels)] };
}

export function selectNumber(
  context: ContactActionContext,
  request: ContactActionRequest,
  sources: Sources,
  line: ContactActionLine,
): ContactActionReady | ChooseNumber | NoUsableNumber {
  const choices = numbersFor(sources, line);
  // The witness records the line's number and country and the revision of each source, which is
  // what revalidateContactAction later compares.
  const ready = (
    destination: string,
    selectedBy: ContactActionReady['selectedBy'],
  ): ContactActionReady => ({
    _tag: 'Ready',
    target: { action: request.action, lineId: line.id, destination },
    witness: {
      ownerId: context.ownerId,
      scope: context.scope,
      personId: request.personId,
      lineNumber: line.number,
      lineCountry: line.country,
      members: membersOf(sources),
    },
    selectedBy,
  });
  const isChoice = (wanted: string) => choices.some(({ number }) => number === wanted);

  const { number } = request;
  // An explicit number is settled here either way: if the person doesn't have it, the answer is a
  // question and the preference isn't tried.
  if (number !== undefined) {
    return isChoice(number)
      ? ready(number, 'explicit')
      : chooseNumber(request, line, choices, 'selected-number-unavailable');
  }
  // Only the preference for the requested action counts; one for messages has no say in a call.
  const preferred = request.preferences?.[request.action];
  if (preferred !== undefined) {
    return isChoice(preferred)
      ? ready(preferred, 'preference')
      : chooseNumber(request, line, choices, 'preference-unavailable');
  }
  const [first, second] = choices;
  // With no choices at all this also goes to chooseNumber, which then reports that there is no
  // number, whatever reason is passed.
  return first && !second
    ? ready(first.number, 'only-number')
    : chooseNumber(request, line, choices, 'multiple-numbers');
}

/** Asks which number is meant, as far as there is any. */
export function chooseNumber(
  request: ContactActionRequest,
  line: ContactActionLine,
  numbers: ContactNumberChoice[],
  reason: ChooseNumber['reason'],
): ChooseNumber | NoUsableNumber {
  if (numbers.length === 0) return noNumber(request, 'no-phone-number', line.id);
  const { action, personId, recentNumber } = request;
  // The recent number is suggested only if it is among the choices; otherwise the field is left
  // out.
  const suggestedNumber = numbers.find(({ number }) => number === recentNumber)?.number;
  return {
    _tag: 'ChooseNumber',
    action,
    personId,
    lineId: line.id,
    numbers,
    reason,
    ...(suggestedNumber && { suggestedNumber }),
  };
}

type Members = ContactActionReady['witness']['members'];

/**
 * Sorted by id, so the witness doesn't depend on the order of the state. The map makes a new array
 * first, which leaves the sources as they were.
 */
function membersOf(sources: Sources): Members {
  return sources
    .map(({ id, revision }) => ({ sourceId: id, revision }))
    .sort((a, b) => (a.sourceId < b.sourceId ? -1 : 1));
}

/**
 * Order doesn't matter, but the lengths must agree: if the witness has ada-1 and ada-2 and only
 * ada-1 is left, every remaining source still matches and only the count shows the loss.
 */
export function sameMembers(sources: Sources, members: Members): boolean {
  return (
    sources.length === members.length &&
    sources.every(({ id, revision }) =>
      members.some((member) => member.sourceId === id && member.revision === revision),
    )
  );
}
