/*
 * Wraps a card's blocking and recording in optimistic settings whose set first withdraws the last
 * snackbar. After a save, an offer to undo appears for recording either way, but for blocking only
 * when it was turned on.
 */
import { useRef } from 'react';
import { useOptimisticSetting } from '@/features/settings-kit';
import { offerUntilChosenAnew, withdrawRetry } from '@/ui';
import type { ContactCard } from '../card/useContactCard';

export type CardSwitches = ReturnType<typeof useCardSwitches>;

/** The choices of the page's menu, which show at once and are saved behind. */
export function useCardSwitches(card: ContactCard) {
  return { blocked: useBlocking(card), recording: useRecording(card) };
}

function useRecording({ contact, recording, actions }: ContactCard) {
  // The key holds the kind of choice and the contact, so withdrawing one offer leaves the others.
  const offer = `card-recording:${contact.id}`;
  // The callback uses choice before its declaration ends, which works because it runs only after a
  // later set. Its written return type keeps TypeScript from inferring choice from itself.
  const choice = useOptimisticSetting(
    recording.listed,
    actions.setRecording,
    (on): void =>
      offerUntilChosenAnew(offer, {
        message: recording.noteFor(on),
        action: { label: 'Undo', onPress: () => choice.set(!on) },
      }),
    "Couldn't save call recording for this contact.",
  );
  return {
    ...choice,
    set(on: boolean) {
      withdrawRetry(offer);
      choice.set(on);
    },
  };
}

function useBlocking({ contact, callsBlocked, notBlocked, actions }: ContactCard) {
  const offer = `card-blocking:${contact.id}`;
  /** What the last choice changes. "Undo" leaves a number blocked that was so before. */
  const numbers = useRef<readonly string[]>(undefined);
  const choice = useOptimisticSetting(
    callsBlocked,
    (on) => actions.setCallsBlocked(on, numbers.current),
    (on): void =>
      offerUntilChosenAnew(offer, {
        message: on ? 'Added to blocked callers.' : 'Removed from blocked callers.',
        action: on ? { label: 'Undo', onPress: () => choice.set(false) } : undefined,
      }),
    "Couldn't save call and text blocking for this contact.",
  );
  return {
    ...choice,
    set(on: boolean) {
      withdrawRetry(offer);
      // Must come before choice.set, since the save reads this ref. If only A of A and B is in
      // notBlocked, blocking covers A. Undo calls choice.set directly and so keeps that list,
      // unblocking A alone.
      numbers.current = on ? notBlocked : undefined;
      choice.set(on);
    },
  };
}
