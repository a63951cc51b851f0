import { useOptimisticSetting } from '@/features/settings-kit';
import { showSnackbar } from '@/ui';
import type { ContactCard } from '../card/useContactCard';

export type CardSwitches = ReturnType<typeof useCardSwitches>;

/** The choices of the page's menu, which show at once and are saved behind. */
export function useCardSwitches(card: ContactCard) {
  const { actions } = card;
  const blocked = useOptimisticSetting(
    card.callsBlocked,
    actions.setCallsBlocked,
    (on) =>
      showSnackbar({ message: on ? 'Added to blocked callers.' : 'Removed from blocked callers.' }),
    "Couldn't save call and text blocking for this contact.",
  );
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
