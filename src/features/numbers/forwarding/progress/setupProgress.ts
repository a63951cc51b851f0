import { z } from 'zod';
import {
  ForwardingScope,
  parsedJson,
  RedirectTestCondition,
  type RedirectTestView,
} from '@/domain';

export const forwardStages = ['what', 'before', 'codes', 'test'] as const;
export type ForwardStage = (typeof forwardStages)[number];

/** The stage that a route's parameter names, if it names one. */
export const forwardStage = (text: unknown) => forwardStages.find((stage) => stage === text);

/** How far the owner has come in forwarding one cell number to one line. */
export type ForwardSetupProgress = {
  readonly stage: ForwardStage;
  readonly scope: ForwardingScope;
  /** Ids of code cards. */
  readonly dialed: readonly string[];
  /** Ids of the rows ticked before starting. */
  readonly checked: readonly string[];
  /** The card that was handed to the dialer, until the owner is back. */
  readonly pending?: string;
  /** By card, the code that was handed to the dialer last. */
  readonly codes?: Readonly<Record<string, string>>;
  /** When a test last passed, by condition: the service keeps only the last test. */
  readonly passed?: Readonly<Partial<Record<RedirectTestCondition, number>>>;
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
  dialed: Ids,
  checked: Ids,
  pending: z.string().optional().catch(undefined),
  codes: z.record(z.string(), z.string()).optional().catch(undefined),
  passed: z.partialRecord(RedirectTestCondition, z.number()).optional().catch(undefined),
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
export function isDialed({ dialed, codes }: ForwardSetupProgress, card: { id: string }): boolean {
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

export function notePassed(
  progress: ForwardSetupProgress,
  { condition = 'no-answer', finishedAt = 0 }: RedirectTestView,
): ForwardSetupProgress {
  const { passed = {} } = progress;
  return (passed[condition] ?? 0) >= finishedAt
    ? progress
    : { ...progress, passed: { ...passed, [condition]: finishedAt } };
}

export function finishedSetup(progress: ForwardSetupProgress): ForwardSetupProgress {
  return { ...undialed(progress), stage: 'what' };
}

function undialed({ pending: _pending, ...progress }: ForwardSetupProgress): ForwardSetupProgress {
  return { ...progress, dialed: [] };
}
