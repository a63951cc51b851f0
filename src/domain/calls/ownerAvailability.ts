import { z } from 'zod';
import { textLimit } from '../base/textLimit';

import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import { ShortKey } from '../contacts/contactGroups';

export const OwnerAvailabilityState = z.enum(['available', 'busy', 'away']);
export type OwnerAvailabilityState = z.infer<typeof OwnerAvailabilityState>;

/** Something the assistant may tell particular callers while the owner is busy or away. */
export const BriefItem = z.object({
  /** Contact group rules name the item by this key. */
  key: ShortKey,
  label: z.string().min(1).check(textLimit(60)),
  text: z.string().min(1).check(textLimit(500)),
});
export type BriefItem = z.infer<typeof BriefItem>;

export const OwnerAvailability = z.object({
  state: OwnerAvailabilityState,
  /** When a busy or away state ends; without it the state lasts until changed. */
  until: z.int().min(0).optional(),
  /** What any caller hears while the owner is busy or away; empty for `defaultPublicLine`. */
  publicLine: z.string().check(textLimit(200)),
  /** The name that the assistant may give for the owner; empty for none. */
  nameForCallers: z.string().check(textLimit(60)),
  /** The owner has confirmed the name, also the choice to give none. */
  nameForCallersReviewed: z.boolean().optional(),
  briefItems: z.array(BriefItem).max(20),
});
export type OwnerAvailability = z.infer<typeof OwnerAvailability>;

export const defaultOwnerAvailability: OwnerAvailability = {
  state: 'available',
  publicLine: '',
  nameForCallers: '',
  briefItems: [],
};

export const defaultPublicLine = "They can't take your call right now.";

export class OwnerAvailabilityRejected extends taggedError('OwnerAvailabilityRejected')<{
  message: string;
}> {}

export function normalizeOwnerAvailability(availability: OwnerAvailability): OwnerAvailability {
  const { state, until, nameForCallersReviewed } = availability;
  return {
    state,
    ...(until !== undefined && state !== 'available' && { until }),
    publicLine: availability.publicLine.trim(),
    nameForCallers: availability.nameForCallers.trim(),
    ...(nameForCallersReviewed !== undefined && { nameForCallersReviewed }),
    briefItems: availability.briefItems.map(({ key, label, text }) => ({
      key,
      label: label.trim(),
      text: text.trim(),
    })),
  };
}

export function storedOwnerAvailability(value: unknown): OwnerAvailability {
  const availability = decode(OwnerAvailability, value);
  return availability ? normalizeOwnerAvailability(availability) : defaultOwnerAvailability;
}

export function acceptOwnerAvailability(value: unknown): OwnerAvailability {
  const decoded = decode(OwnerAvailability, value);
  if (!decoded) {
    throw new OwnerAvailabilityRejected({
      message: 'Check your status, the line callers hear and each brief item.',
    });
  }
  const availability = normalizeOwnerAvailability(decoded);
  const { briefItems } = availability;
  if (briefItems.some(({ label, text }) => !label || !text)) {
    throw new OwnerAvailabilityRejected({ message: 'Give every brief item a label and text.' });
  }
  if (new Set(briefItems.map(({ key }) => key)).size < briefItems.length) {
    throw new OwnerAvailabilityRejected({ message: 'Each brief item needs its own key.' });
  }
  return availability;
}

/**
 * Takes the owner's choice of the name for callers. `shown` is the name the owner saw when choosing:
 * a name set on another device meanwhile is not replaced unseen.
 */
export function acceptCallerNameChoice(
  current: OwnerAvailability,
  choice: { name: string; shown: string },
): OwnerAvailability {
  if (current.nameForCallers !== choice.shown) {
    throw new OwnerAvailabilityRejected({
      message: 'This setting changed on another device. Check the new value and try again.',
    });
  }
  return acceptOwnerAvailability({
    ...current,
    nameForCallers: choice.name,
    nameForCallersReviewed: true,
  });
}

export function callerNameReviewed(
  availability: Pick<OwnerAvailability, 'nameForCallers' | 'nameForCallersReviewed'>,
): boolean {
  return availability.nameForCallers.trim() !== '' || availability.nameForCallersReviewed === true;
}

/** The state in force: a busy or away state that has run out reads "available". */
export function effectiveAvailabilityState(
  { state, until }: Pick<OwnerAvailability, 'state' | 'until'>,
  now: number,
): OwnerAvailabilityState {
  return until !== undefined && until <= now ? 'available' : state;
}
