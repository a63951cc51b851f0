// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';
import { sendOnce, type SentStepsStore, wasSent } from '../sentSteps';
import type { PortStatus } from './portOrder';

/** What the provider must hold before a number that has moved can text: "cnam" is its caller name. */
export type PortAttachment = 'profile' | 'campaign' | 'cnam';
const attachments: readonly PortAttachment[] = ['profile', 'campaign', 'cnam'];

export type PortAttachmentState = {
  readonly sent: readonly PortAttachment[];
  /** What the last pass found in place. */
  readonly verified: readonly PortAttachment[];
  readonly checkedAt?: number;
  readonly nextAttemptAt?: number;
};

export type PortAttachmentStore = SentStepsStore<PortAttachment, PortAttachmentState> & {
  readonly inspect: (step: PortAttachment) => Promise<boolean>;
  /** False while the step can't be attached yet. */
  readonly prepare: (step: PortAttachment) => Promise<boolean>;
  /** Any failure but `PortAttachmentNotDispatched` leaves open whether the step left. */
  readonly dispatch: (step: PortAttachment) => Promise<void>;
};

export class PortAttachmentNotDispatched extends taggedError(
  'PortAttachmentNotDispatched',
)<object> {}

export class PortAttachmentUnconfirmed extends taggedError('PortAttachmentUnconfirmed')<{
  step: PortAttachment;
}> {}

const nextPassMs = 5 * 60_000;

/**
 * Looks for each attachment and sends what is missing, never one twice. A step that fails is just
 * not verified; throws `PortAttachmentUnconfirmed` when the findings can't be kept.
 */
export async function reconcilePortAttachments(
  store: PortAttachmentStore,
  now: number,
): Promise<void> {
  // First of all, so that a pass that breaks off is followed by another.
  store.save({ ...store.load(), nextAttemptAt: now + nextPassMs });
  for (const step of attachments) {
    const attached = await isAttached(store, step).catch(() => false);
    const state = store.load();
    const others = state.verified.filter((verified) => verified !== step);
    store.save({ ...state, verified: attached ? [...others, step] : others, checkedAt: now });
  }
  try {
    await store.commit();
  } catch {
    throw new PortAttachmentUnconfirmed({ step: 'profile' });
  }
}

async function isAttached(store: PortAttachmentStore, step: PortAttachment): Promise<boolean> {
  if (await store.inspect(step)) return true;
  if (wasSent(store, step) || !(await store.prepare(step))) return false;
  await sendOnce(
    store,
    step,
    () => store.dispatch(step),
    (failure) => failure instanceof PortAttachmentNotDispatched,
  );
  return store.inspect(step);
}

/** Whether a number that has moved can text. */
export function portSmsReady(state: PortAttachmentState | undefined, status: PortStatus): boolean {
  const verified = state?.verified ?? [];
  return status === 'ported' && verified.includes('profile') && verified.includes('campaign');
}
