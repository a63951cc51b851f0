import { ContactIdentityFailure } from '@/domain';
import { showSnackbar } from '@/ui';

/** Contacts that have changed meanwhile have to be looked at again: no retry is offered for them. */
export function showContactChangeFailure(error: unknown, retry?: () => void): void {
  if (error instanceof ContactIdentityFailure) {
    const message = 'These contacts changed. Open them again to review the latest details.';
    return showSnackbar({ message });
  }
  showSnackbar({
    message: 'Contact change could not be saved. Try again.',
    action: retry && { label: 'Try again', onPress: retry },
  });
}

type Undo = () => Promise<void>;

/** Runs a separation and offers to take it back. `onMarked` hears of each that has succeeded. */
export async function markAsDifferentPeople(
  separate: () => Promise<Undo>,
  onMarked?: (different: boolean) => void,
): Promise<void> {
  try {
    const undo = await separate();
    const takeBack = (): void =>
      void undo().then(
        () => onMarked?.(false),
        (error) => showContactChangeFailure(error, takeBack),
      );
    onMarked?.(true);
    const action = { label: 'Undo', onPress: takeBack };
    showSnackbar({ message: 'Marked as different people.', action });
  } catch (error) {
    showContactChangeFailure(error);
  }
}
