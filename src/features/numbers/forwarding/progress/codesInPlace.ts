import { z } from 'zod';
import {
  ForwardingScope,
  cellSetupProgress,
  everyCallOffCodes,
  lastSuccessAt,
  parsedJson,
  redirectedNumberStatus,
  type NumberCarrierView,
  type RedirectedNumber,
  type WorkspaceLine,
} from '@/domain';
import { carrierUnsettled, forwardedNumber } from '../setup/setupChoices';

const SentTo = z.object({
  id: z.string(),
  number: z.string(),
  /** A code was dialed to end that. */
  off: z.boolean().optional(),
});

/**
 * What this phone knows of the codes by which a number's carrier forwards its calls. Its times are
 * the service's, so that they can be held against what the service has heard of the number.
 */
const CodesInPlace = z.object({
  /** Only what was heard since tells of them. */
  changedAt: z.number(),
  /** Where they send the calls, and since when: one line at a time, whoever's it is. */
  line: SentTo.extend({ since: z.number() }).optional(),
  /**
   * Which line gets every call, null for none, left out where nothing tells. Codes for missed calls
   * change nothing about that.
   */
  everyCall: SentTo.nullable().optional(),
  /** Whose they are, and for which calls. */
  carrier: z.string().optional(),
  scope: ForwardingScope.optional(),
  /** What the owner chose instead, without having dialed for it. It can be taken back. */
  otherCarrier: z.object({ id: z.string(), since: z.number() }).optional(),
  otherScopeSince: z.number().optional(),
});
export type CodesInPlace = z.infer<typeof CodesInPlace>;

export const noCodes: CodesInPlace = { changedAt: 0 };

export const parseCodes = (text: string | null): CodesInPlace | undefined =>
  CodesInPlace.safeParse(parsedJson(text ?? '')).data;

type Forwarding = Pick<RedirectedNumber, 'lineId' | 'scope'>;

/** The moment from which on what is heard of a number tells how it forwards to a line. */
export function codesChangedAt(codes: CodesInPlace, { lineId, scope = 'missed' }: Forwarding) {
  const { line, changedAt, otherCarrier, otherScopeSince = 0 } = codes;
  if (line && line.id !== lineId) return line.since;
  const scopeSince = codes.scope && codes.scope !== scope ? otherScopeSince : 0;
  return Math.max(changedAt, otherCarrier?.since ?? 0, scopeSince);
}

export const callsSentTo = ({ line, everyCall }: CodesInPlace) => everyCall ?? line;

/** Whether a line would hear calls that still come: none of them may have gone to another. */
export const heardOn = ({ line, everyCall }: CodesInPlace, lineId: string | undefined) =>
  line !== undefined &&
  line.id === lineId &&
  everyCall !== undefined &&
  (everyCall ?? line).id === lineId;

/** Whether its calls go to another line by now. A call that arrives after all tells otherwise. */
export const sentElsewhere = ({ line, everyCall }: CodesInPlace, source: RedirectedNumber) =>
  line !== undefined &&
  line.id !== source.lineId &&
  everyCall?.id !== source.lineId &&
  !source.test &&
  redirectedNumberStatus(source).at === undefined;

/** Other calls take other codes. `current` are the calls that the line forwards so far. */
export function scopeChosen(
  codes: CodesInPlace,
  choice: { current: ForwardingScope; picked: ForwardingScope; at: number },
): CodesInPlace {
  // Another device may have chosen since.
  const scope = (codes.otherScopeSince && codes.scope) || choice.current;
  return choice.picked === scope
    ? { ...codes, scope }
    : { ...codes, scope, otherScopeSince: choice.at };
}

/** So do other carriers. A lookup that names another one doesn't make it so: its owner does. */
export function carrierSeen(codes: CodesInPlace, view: NumberCarrierView): CodesInPlace {
  const { effectiveCarrierId: id, selectedCarrierId, selectedAt } = view;
  const { otherCarrier, ...known } = codes;
  if (id === codes.carrier) return otherCarrier ? known : codes;
  if (carrierUnsettled(view) || id === otherCarrier?.id) return codes;
  if (codes.carrier === undefined) return { ...codes, carrier: id };
  if (!selectedCarrierId) return codes;
  return { ...codes, otherCarrier: { id, since: selectedAt ?? view.checkedAt } };
}

export const mayBeEveryCall = ({ scope, forwardTypes }: RedirectedNumber) =>
  scope === 'every' || forwardTypes.includes('unconditional');

/** With what the service has heard of codes that this phone didn't dial, or no longer knows of. */
export function withCodesHeard(
  codes: CodesInPlace,
  number: string,
  lines: readonly WorkspaceLine[],
): CodesInPlace {
  const { lineId, forwarding } = cellSetupProgress({ number, verifiedAt: 0 }, lines);
  const line = lines.find(({ id }) => id === lineId);
  const source = forwardedNumber(line, number);
  const known = codes.everyCall !== undefined && callsSentTo(codes)?.id === lineId;
  if (!line || !source || known) return codes;
  const since = lastSuccessAt(source);
  const heard = codes.line
    ? since > codes.line.since
    : forwarding === 'works' || forwarding === 'off';
  if (!heard) return codes;
  const sentTo = { id: line.id, number: line.number, off: forwarding === 'off' };
  // The service only keeps the choice that was saved last.
  const every = mayBeEveryCall(source) || (!codes.line && codes.scope === 'every');
  return { ...codes, line: { ...sentTo, since }, everyCall: every ? sentTo : null };
}

type Dialed = {
  code: string;
  number: string;
  turns: 'on' | 'off';
  line: WorkspaceLine | undefined;
  /** All that the number may have forwarded to. */
  lines: readonly WorkspaceLine[];
  carrier: string;
  scope: ForwardingScope;
  at: number;
};

/** With the first code that is dialed for it, what was chosen takes the place of all else. */
export function codeDialed(codes: CodesInPlace, dialed: Dialed): CodesInPlace {
  const { code, number, turns, line, lines, carrier, scope, at } = dialed;
  const before = withCodesHeard(codes, number, lines);
  const everyCallEnds = everyCallOffCodes(carrier).includes(code);
  if (turns === 'off' || !line) {
    // Where the calls went must stay known: only there can be heard whether they still come.
    const { line: sentTo, everyCall } = before;
    return {
      changedAt: at,
      carrier,
      scope,
      ...(sentTo && { line: { ...sentTo, since: at, off: true } }),
      everyCall: everyCall && { ...everyCall, off: everyCall.off || everyCallEnds },
    };
  }
  const known = cellSetupProgress({ number, verifiedAt: 0 }, lines);
  const sentHere = (codes.line?.id ?? known.lineId) === line.id;
  const ended = codes.line?.off || known.forwarding === 'off';
  const again = sentHere && !ended && !everyCallEnds;
  const changedAt = again ? codesChangedAt(codes, { lineId: line.id, scope }) : at;
  const since = again && codes.line ? codes.line.since : at;
  const sentTo = { id: line.id, number: line.number };
  const everyCall: CodesInPlace['everyCall'] = scope === 'every' ? sentTo : before.everyCall;
  return {
    changedAt,
    carrier,
    scope,
    line: { ...sentTo, since },
    everyCall: everyCallEnds || everyCall?.off ? null : everyCall,
  };
}

const Marks = z.object({
  superseded: z.array(z.string()).default([]),
  carrier: z.string().optional(),
});

/** Until then each line's setup listed what no longer counted: conditions, test ids and times. */
export function codesFromMarks(setups: readonly (string | null)[]): CodesInPlace {
  const marks = setups.flatMap((text) => Marks.safeParse(parsedJson(text ?? '')).data ?? []);
  const times = marks.flatMap(({ superseded }) => superseded.map(Number).filter(Number.isFinite));
  const carrier = marks.find((mark) => mark.carrier)?.carrier;
  if (times.length === 0 && !carrier) return noCodes;
  return { changedAt: Math.max(-1, ...times) + 1, ...(carrier && { carrier }) };
}
