import { deepEqual } from '@/state';
import type { PresentedCall } from '../calls/presentedCall';
import { sameItems } from '../reuse/sameItems';

/** What changes many times while a call is live, and shows in no list of people. */
export const callLiveFields: readonly (keyof PresentedCall)[] = [
  'transcript',
  'transcriptSegments',
  'transcriptionStatus',
  'transcriptionError',
  'transcriptRevision',
  'assistance',
  'assistantStatus',
  'takeover',
  'bridgeEvents',
];

/**
 * Makes a function that holds on to a call's old object while only its live fields change, so that a
 * growing transcript projects nothing again. Nothing is carried from one `scope` to another.
 */
export function createPeopleCalls() {
  let given: readonly PresentedCall[] | undefined;
  let lastScope: string | undefined;
  let stable: readonly PresentedCall[] = [];

  return (calls: readonly PresentedCall[], scope: string | undefined) => {
    if (calls === given && scope === lastScope) return stable;
    const next = scope === lastScope ? keepOld(calls, stable) : calls;
    if (!sameItems(next, stable)) stable = next;
    given = calls;
    lastScope = scope;
    return stable;
  };
}

function keepOld(calls: readonly PresentedCall[], old: readonly PresentedCall[]): PresentedCall[] {
  let byId: Map<string, PresentedCall> | undefined;
  const find = (id: string) => (byId ??= new Map(old.map((call) => [call.id, call]))).get(id);
  return calls.map((call, place) => {
    // Most updates leave every call in its place.
    const previous = old[place]?.id === call.id ? old[place] : find(call.id);
    if (previous === call) return call;
    return previous && deepEqual(lastingFields(previous), lastingFields(call)) ? previous : call;
  });
}

function lastingFields(call: PresentedCall): Partial<PresentedCall> {
  const fields: { -readonly [Name in keyof PresentedCall]?: PresentedCall[Name] } = { ...call };
  for (const name of callLiveFields) delete fields[name];
  return fields;
}
