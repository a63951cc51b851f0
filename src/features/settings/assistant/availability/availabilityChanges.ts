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
  return restoreBriefItem({ key: uniqueShortKey(label, []), label, text });
}

export function removeBriefItem(key: string): AvailabilityChange {
  return (stored) => ({
    ...stored,
    briefItems: stored.briefItems.filter((item) => item.key !== key),
  });
}

/**
 * Groups hear an item by its key. When another item has that by now, this one gets a new key, which
 * `noteKey` is told.
 */
export function restoreBriefItem(
  item: BriefItem,
  noteKey?: (key: string) => void,
): AvailabilityChange {
  return (stored) => {
    const items = stored.briefItems;
    const same = items.find(({ label, text }) => label === item.label && text === item.text);
    const taken = items.map(({ key }) => key);
    const key =
      same?.key ?? (taken.includes(item.key) ? uniqueShortKey(item.label, taken) : item.key);
    noteKey?.(key);
    return same ? stored : { ...stored, briefItems: [...items, { ...item, key }] };
  };
}
