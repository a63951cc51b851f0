import { z } from 'zod';
import {
  ForwardingScope,
  cellSetupProgress,
  parsedJson,
  redirectedNumberStatus,
  type NumberCarrierView,
  type RedirectedNumber,
  type WorkspaceLine,
} from '@/domain';
import { carrierUnsettled } from '../setup/setupChoices';

/**
 * What this phone knows of the codes by which a number's carrier forwards its calls. Its times are
 * the service's, so that they can be held against what the service has heard of the number.
 */
const CodesInPlace = z.object({
  /** Only what was heard since tells of them. */
  changedAt: z.number(),
  /** Where they send the calls, and since when: one line at a time, whoever's it is. */
  line: z
    .object({
      id: z.string(),
      number: z.string(),
      since: z.number(),
      /** The last code was to end that. */
      off: z.boolean().optional(),
    })
    .optional(),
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

/** Whether its calls go to another line by now. A call that arrives after all tells otherwise. */
export const sentElsewhere = ({ line }: CodesInPlace, source: RedirectedNumber) =>
  line !== undefined &&
  line.id !== source.lineId &&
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

type Dialed = {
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
  const { number, turns, line, lines, carrier, scope, at } = dialed;
  if (!line) return { changedAt: at, carrier, scope };
  const known = cellSetupProgress({ number, verifiedAt: 0 }, lines);
  const sentHere = (codes.line?.id ?? known.lineId) === line.id;
  const ended = codes.line?.off || known.forwarding === 'off';
  const again = turns === 'on' && sentHere && !ended;
  const changedAt = again ? codesChangedAt(codes, { lineId: line.id, scope }) : at;
  const since = again && codes.line ? codes.line.since : at;
  const sentTo = { id: line.id, number: line.number, since, off: turns === 'off' };
  return { changedAt, carrier, scope, line: sentTo };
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
