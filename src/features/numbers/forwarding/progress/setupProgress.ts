import { z } from 'zod';
import {
  type ForwardingCodeCard,
  ForwardingScope,
  parsedJson,
  type RedirectedNumber,
} from '@/domain';

export const forwardStages = ['what', 'before', 'codes', 'test'] as const;
export type ForwardStage = (typeof forwardStages)[number];

/** The stage that a route's parameter names, if it names one. */
export const forwardStage = (text: unknown) => forwardStages.find((stage) => stage === text);

/** How far the owner has come in forwarding one cell number to one line. */
export type ForwardSetupProgress = {
  readonly stage: ForwardStage;
  readonly scope: ForwardingScope;
  /** What the line had before another one was chosen, until that is saved. */
  readonly savedScope?: ForwardingScope;
  /** Ids of code cards. */
  readonly dialed: readonly string[];
  /** Ids of the rows ticked before starting. */
  readonly checked: readonly string[];
  /** The card that was handed to the dialer, until the owner is back. */
  readonly pending?: string;
  /** By card, the code that was handed to the dialer last. */
  readonly codes?: Readonly<Record<string, string>>;
  /** What was known when the owner last went on with other codes, by `evidenceOf`. */
  readonly superseded?: readonly string[];
  /** The carrier was given a code since that sends the calls elsewhere. */
  readonly replaced?: boolean;
  /** Whose codes were chosen last. */
  readonly carrier?: string;
  readonly simLine?: 'primary' | 'secondary';
};

export type ProgressChange = (progress: ForwardSetupProgress) => ForwardSetupProgress;

export const initialProgress: ForwardSetupProgress = {
  stage: 'what',
  scope: 'missed',
  dialed: [],
  checked: [],
};

const keyPrefix = 'vizez-forward-setup-v1:';

export const progressKey = (lineId: string, number: string) => `${keyPrefix}${lineId}:${number}`;
export const isForwardProgressKey = (key: string) => key.startsWith(keyPrefix);

const Ids = z
  .array(z.unknown())
  .transform((items) => items.filter((item) => typeof item === 'string'))
  .catch([]);

/** A field that can't be read doesn't take the others with it. */
const StoredProgress = z.object({
  stage: z.enum(forwardStages).catch('what'),
  scope: ForwardingScope.catch('missed'),
  savedScope: ForwardingScope.optional().catch(undefined),
  dialed: Ids,
  checked: Ids,
  pending: z.string().optional().catch(undefined),
  codes: z.record(z.string(), z.string()).optional().catch(undefined),
  superseded: z.array(z.string()).optional().catch(undefined),
  replaced: z.boolean().optional().catch(undefined),
  carrier: z.string().optional().catch(undefined),
  simLine: z.enum(['primary', 'secondary']).optional().catch(undefined),
});

export function parseProgress(text: string | null | undefined): ForwardSetupProgress {
  return StoredProgress.safeParse(parsedJson(text ?? '')).data ?? initialProgress;
}

const withId = (ids: readonly string[], id: string) => (ids.includes(id) ? ids : [...ids, id]);

/** Back from the dialer: the code that was handed to it counts as dialed. */
export function returnedFromVizez(progress: ForwardSetupProgress): ForwardSetupProgress {
  const { pending, ...rest } = progress;
  return pending === undefined ? progress : { ...rest, dialed: withId(rest.dialed, pending) };
}

/** With another ring time or carrier the same card has another code, which nobody has dialed yet. */
export function isDialed(
  { dialed, codes }: ForwardSetupProgress,
  card: ForwardingCodeCard,
): boolean {
  const code = 'code' in card ? card.code : undefined;
  return dialed.includes(card.id) && (codes?.[card.id] ?? code) === code;
}

export function markChecked(progress: ForwardSetupProgress, id: string): ForwardSetupProgress {
  const checked = withId(progress.checked, id);
  return checked === progress.checked ? progress : { ...progress, checked };
}

export function toggleChecked(progress: ForwardSetupProgress, id: string): ForwardSetupProgress {
  return progress.checked.includes(id)
    ? { ...progress, checked: progress.checked.filter((other) => other !== id) }
    : markChecked(progress, id);
}

export function chooseSim(progress: ForwardSetupProgress, line: string): ForwardSetupProgress {
  return { ...markChecked(progress, 'sim'), simLine: line === 'secondary' ? line : 'primary' };
}

/** The codes differ by scope, so the dialing starts over. */
export function chooseScope(
  progress: ForwardSetupProgress,
  scope: ForwardingScope,
): ForwardSetupProgress {
  return scope === progress.scope ? progress : { ...undialed(progress), scope };
}

/** They differ by carrier as well, and those of the one before have ended with it. */
export function chooseCarrier(
  progress: ForwardSetupProgress,
  carrier: string,
  known = progress.superseded,
): ForwardSetupProgress {
  if (carrier === progress.carrier) return progress;
  if (!progress.carrier) return { ...progress, carrier };
  return { ...undialed(progress), superseded: known, carrier };
}

const eventTimes = ['lastReceivedAt', 'lastVerifiedAt', 'lastFailedAt', 'turnedOffAt'] as const;

/** Marks of all that is known of a number's forwarding. */
export function evidenceOf(source: RedirectedNumber): string[] {
  const times = eventTimes.flatMap((field) => source[field] ?? []);
  return [...source.forwardTypes, ...times.map(String), ...(source.test ? [source.test.id] : [])];
}

/** Whether its calls go to another line by now. A call that arrives after all tells otherwise. */
export const isReplaced = (source: RedirectedNumber, progress: ForwardSetupProgress) =>
  progress.replaced === true && evidenceOf(withoutSuperseded(source, progress)).length === 0;

/** The number with only what speaks for the codes that the owner went on with last. */
export function withoutSuperseded(
  source: RedirectedNumber,
  { superseded = [] }: ForwardSetupProgress,
): RedirectedNumber {
  if (superseded.length === 0) return source;
  const { test, forwardTypes } = source;
  const current = {
    ...source,
    test: test && !superseded.includes(test.id) ? test : undefined,
    forwardTypes: forwardTypes.filter((type) => !superseded.includes(type)),
  };
  for (const field of eventTimes) {
    if (superseded.includes(String(current[field]))) delete current[field];
  }
  return current;
}

export function finishedSetup(progress: ForwardSetupProgress): ForwardSetupProgress {
  return { ...undialed(progress), stage: 'what' };
}

function undialed({ pending: _pending, ...progress }: ForwardSetupProgress): ForwardSetupProgress {
  return { ...progress, dialed: [] };
}
