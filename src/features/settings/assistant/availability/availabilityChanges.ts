import {
  acceptCallerNameChoice,
  type BriefItem,
  type OwnerAvailability,
  uniqueShortKey,
} from '@/domain';
import { requireSeen } from '../saves/reviewedText';
import type { Status } from '../summaries/settingSummaries';

// A change runs again on a newer document after a conflict, so it reads nothing but its argument.

export type AvailabilityChange = (stored: OwnerAvailability) => OwnerAvailability;

/** The stored end never outlasts a choice: it is replaced, or dropped. */
export function setStatus({ state, until }: Partial<Status>): AvailabilityChange {
  return ({ until: _replaced, ...stored }) => ({
    ...stored,
    state: state ?? stored.state,
    ...(until !== undefined && { until }),
  });
}

/** `shown` is the line that the owner saw when they began to type. */
export function setPublicLine(value: string, shown: string): AvailabilityChange {
  return (stored) => {
    if (stored.publicLine === value) return stored;
    requireSeen(stored.publicLine, shown);
    return { ...stored, publicLine: value };
  };
}

/** An empty name is a choice too: to keep it private. */
export function setNameForCallers(name: string, shown: string): AvailabilityChange {
  return (stored) => {
    if (stored.nameForCallers === name.trim() && stored.nameForCallersReviewed === true) {
      return stored;
    }
    const { nameForCallers } = acceptCallerNameChoice(stored, { name, shown });
    // What was accepted has lost whatever a newer app has stored beside the fields known here.
    return { ...stored, nameForCallers, nameForCallersReviewed: true };
  };
}

/** Changes nothing when the brief has that item already. */
export function addBriefItem(typedLabel: string, typedText: string): AvailabilityChange {
  const label = typedLabel.trim();
  const text = typedText.trim();
  return (stored) => {
    const items = stored.briefItems;
    if (items.some((item) => item.label === label && item.text === text)) return stored;
    const taken = items.map((item) => item.key);
    return restoreBriefItem({ key: uniqueShortKey(label, taken), label, text })(stored);
  };
}

export function removeBriefItem(key: string): AvailabilityChange {
  return (stored) => ({
    ...stored,
    briefItems: stored.briefItems.filter((item) => item.key !== key),
  });
}

export function restoreBriefItem(item: BriefItem): AvailabilityChange {
  return (stored) =>
    stored.briefItems.some(({ key }) => key === item.key)
      ? stored
      : { ...stored, briefItems: [...stored.briefItems, item] };
}
