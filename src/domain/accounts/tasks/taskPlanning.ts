// Only a service runs this, never the app.

import { numberText } from '../../base/numberText';
import { readWholeNumber } from '../../base/phoneNumbers';
import { presentFields } from '../../base/presentFields';
import { decode } from '../../base/record';
import { normalizeDestination } from '../../calls/destinationRules';
import { type OutboundTask, OutboundTaskRejected, ResponsibleParty } from './outboundTask';
import { OutboundTaskRequest, requestRefusal } from './taskRequest';

/**
 * `now` is in milliseconds, as the deadline is reckoned from it, while the limit on a call is in
 * seconds.
 */
export type TaskPlanningContext = {
  lines: readonly { id: string; number: string; country: string; voice: boolean }[];
  responsibleParty?: ResponsibleParty;
  now: number;
  apiKeyId?: string;
  /** The service's own limit on the length of one call. */
  hardLimitSeconds: number;
};

/**
 * The return type `never` lets callers write `value ?? reject(...)` and go on with a value that is
 * surely there.
 */
function reject(status: OutboundTaskRejected['status'], message: string): never {
  throw new OutboundTaskRejected({ status, message });
}

/** The task for a request, and beside it the values that the assistant may disclose. */
export function planOutboundTask(given: unknown, context: TaskPlanningContext) {
  const request =
    decode(OutboundTaskRequest, given) ??
    reject(
      400,
      'Provide a requestId, lineId, destination and objective, and keep every field within its documented limits.',
    );
  // Decoding has settled the form of the fields by now. This adds the rules on their content, such
  // as blank text and the names of disclosures.
  const refusal = requestRefusal(request);
  if (refusal) reject(400, refusal);

  const { lines, responsibleParty: party } = context;
  // An unknown line and one without voice get the same refusal.
  const line =
    lines.find(({ id, voice }) => id === request.lineId && voice) ??
    reject(403, 'Select one of your voice-capable numbers.');
  // A national number is read by the country that the request names, or else by that of the chosen
  // line.
  const destination = readDestination(
    request.destination,
    request.destinationCountry ?? line.country,
  );
  // Both forms are needed: short codes are recognised in the text as typed, the number's type and
  // the own lines in the normalized number.
  const barred = taskDestinationRefusal(
    request.destination,
    destination,
    lines.map(({ number }) => number),
  );
  if (barred) reject(403, barred);
  if (!party?.name.trim()) {
    reject(
      409,
      'Set the responsible party the assistant announces (POST /v1/settings/responsible-party) before starting tasks.',
    );
  }

  // A task must hold a callback number, so the calling line's number stands in when the party has
  // none.
  const responsibleParty = {
    name: party.name,
    callbackNumber: party.callbackNumber ?? line.number,
  };
  // The disclosures part ways here: their values leave only in `secrets`, while taskFromRequest
  // copies just the key and the description into the task.
  const disclosures = Object.entries(request.permittedDisclosures ?? {});
  return {
    request,
    task: taskFromRequest(request, context, { destination, responsibleParty }),
    secrets: Object.fromEntries(disclosures.map(([name, { value }]) => [name, value])),
  };
}

function readDestination(typed: string, country: string): string {
  try {
    return normalizeDestination(typed, country).number;
  } catch (refusal) {
    reject(400, (refusal as Error).message);
  }
}

const barredTypes: unknown[] = [
  'PREMIUM_RATE',
  'SHARED_COST',
  'PERSONAL_NUMBER',
  'UAN',
  'VOICEMAIL',
];

/** Stricter than the rules for a person's own call: nobody is there to notice a mistake. */
export function taskDestinationRefusal(
  typed: string,
  number: string,
  ownNumbers: readonly string[],
): string | undefined {
  // Spaces, dots, hyphens, brackets and plus signs are dropped first, so "9-1-1" is matched as
  // 911. The pattern is anchored at both ends, so a longer number that merely begins with such a
  // code does not match.
  if (
    /^(?:[2-9]11|988|000|08|11\d|120|122|999)$/.test(numberText(typed).replace(/[+\s().-]/g, ''))
  ) {
    return 'Tasks cannot call emergency, N11 or crisis-line numbers.';
  }
  if (barredTypes.includes(readWholeNumber(number)?.getType())) {
    return 'Tasks cannot call premium-rate, shared-cost, personal or universal access numbers.';
  }
  // This is an exact comparison of text, so the own numbers must be written in the same form as
  // the normalized destination.
  return ownNumbers.includes(number)
    ? 'Tasks cannot call one of your own numbers, where your own assistant would answer.'
    : undefined;
}

/**
 * Builds the queued record from a request that has already been checked, with the destination and
 * party settled by the caller. It reads no clock: both timestamps and the deadline come from
 * `now`.
 */
export function taskFromRequest(
  request: OutboundTaskRequest,
  { now, apiKeyId, hardLimitSeconds }: TaskPlanningContext,
  settled: Pick<OutboundTask, 'destination' | 'responsibleParty'>,
): OutboundTask {
  const { maxDurationMinutes = 60, startWithinMinutes = 60, permittedDisclosures = {} } = request;
  // A context of nothing but spaces becomes empty here and is then left out of the task.
  const context = request.context?.trim();
  // The service's limit wins over the request: without maxDurationMinutes a task asks for 3600
  // seconds, but gets 1800 if hardLimitSeconds is 1800. The default start deadline lies 3,600,000
  // ms after `now`.
  return {
    id: request.requestId,
    createdAt: now,
    updatedAt: now,
    ...(apiKeyId !== undefined && { createdByApiKey: apiKeyId }),
    ...(context && { context }),
    ...presentFields(request, ['resultSchema', 'language', 'lineId']),
    ...(request.retry && { retry: request.retry.onBusyOrNoAnswer }),
    ...settled,
    objective: request.objective.trim(),
    disclosures: Object.entries(permittedDisclosures).map(([key, { description }]) => ({
      key,
      description: description.trim(),
    })),
    maxDurationSeconds: Math.min(hardLimitSeconds, maxDurationMinutes * 60),
    voicemailPolicy: request.voicemailPolicy ?? 'hang_up',
    dtmfAllowed: request.dtmfAllowed ?? true,
    startDeadlineAt: now + startWithinMinutes * 60_000,
    status: 'queued',
    attempts: [],
    facts: {},
    resultStatus: 'pending',
    timings: { holdMs: 0 },
  };
}

export function planResponsibleParty(given: unknown): ResponsibleParty {
  const party =
    decode(ResponsibleParty, given) ??
    reject(400, 'Give a name of 1 to 80 characters and, optionally, an E.164 callback number.');
  // The schema's minimum length counts spaces, so a blank name gets this far. Control characters
  // are looked for before trimming, so a name that ends in a line break is refused too.
  if (!party.name.trim() || /\p{Cc}/u.test(party.name))
    reject(400, 'Give a name of 1 to 80 characters.');
  return { ...party, name: party.name.trim() };
}
