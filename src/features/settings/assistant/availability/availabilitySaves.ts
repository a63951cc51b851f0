import { SettingWriteFailure } from '@/data';
import type { SaveText, SettingSaveOptions } from '@/features/settings-kit';
import { showSnackbar } from '@/ui';
import {
  addBriefItem,
  type AvailabilityChange,
  setNameForCallers,
  setPublicLine,
} from './availabilityChanges';

/** Queues a change of the availability. True once it is saved. */
export type SaveAvailability = (
  change: AvailabilityChange,
  options?: SettingSaveOptions,
) => Promise<boolean>;

export type BriefItemOptions = Pick<
  SettingSaveOptions,
  'failure' | 'submission' | 'isCurrent' | 'onSaved'
>;

export function textSaves(save: SaveAvailability): Record<'savePublicLine' | 'saveName', SaveText> {
  return {
    savePublicLine: (value, shown, options) =>
      save(setPublicLine(value, shown), {
        ...options,
        failure: "Couldn't save what callers hear.",
      }),
    saveName: (value, shown, options) =>
      save(setNameForCallers(value, shown), {
        ...options,
        failure: "Couldn't save the name your assistant may give.",
      }),
  };
}

// A submission that is saved again runs the change of its first try, so the two share what it found.
const findings = new WeakMap<object, { duplicate: boolean }>();

export function saveBriefItem(
  save: SaveAvailability,
  label: string,
  text: string,
  { submission = {}, onSaved, ...options }: BriefItemOptions = {},
): Promise<boolean> {
  const found = findings.get(submission) ?? { duplicate: false };
  findings.set(submission, found);
  const change: AvailabilityChange = (stored) => {
    const next = addBriefItem(label, text)(stored);
    found.duplicate = next === stored;
    return next;
  };
  return save(change, {
    failure: "Couldn't save the brief item.",
    ...options,
    submission,
    onSaved: () =>
      found.duplicate ? showSnackbar({ message: 'Already in your brief' }) : onSaved?.(),
  });
}

/** Two saves as one: taking up the first after a failure goes on to the second. */
export async function saveBoth(
  first: () => Promise<void>,
  second: () => Promise<void>,
): Promise<void> {
  try {
    await first();
  } catch (failure) {
    if (!(failure instanceof SettingWriteFailure)) throw failure;
    throw new SettingWriteFailure(failure, () => saveBoth(failure.retry, second));
  }
  await second();
}
