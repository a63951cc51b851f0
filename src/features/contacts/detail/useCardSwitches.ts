import { useRef } from 'react';
import { useOptimisticSetting } from '@/features/settings-kit';
import { showSnackbar } from '@/ui';
import type { ContactCard } from '../card/useContactCard';

export type CardSwitches = ReturnType<typeof useCardSwitches>;

/** The choices of the page's menu, which show at once and are saved behind. */
export function useCardSwitches(card: ContactCard) {
  const { actions } = card;
  const blocked = useBlocking(card);
  const recording = useOptimisticSetting(
    card.recording.listed,
    actions.setRecording,
    (on): void =>
      showSnackbar({
        message: card.recording.noteFor(on),
        action: { label: 'Undo', onPress: () => recording.set(!on) },
      }),
    "Couldn't save call recording for this contact.",
  );
  return { blocked, recording };
}

function useBlocking({ callsBlocked, notBlocked, actions }: ContactCard) {
  /** What the last choice changes. "Undo" leaves a number blocked that was so before. */
  const numbers = useRef<readonly string[]>(undefined);
  const choice = useOptimisticSetting(
    callsBlocked,
    (on) => actions.setCallsBlocked(on, numbers.current),
    (on): void =>
      showSnackbar({
        message: on ? 'Added to blocked callers.' : 'Removed from blocked callers.',
        action: on ? { label: 'Undo', onPress: () => choice.set(false) } : undefined,
      }),
    "Couldn't save call and text blocking for this contact.",
  );
  return {
    ...choice,
    set(on: boolean) {
      numbers.current = on ? notBlocked : undefined;
      choice.set(on);
    },
  };
}
