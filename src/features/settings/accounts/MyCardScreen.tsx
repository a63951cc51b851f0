/*
 * Shows the name of the current account above a button that signs out.
 */
import { plainError } from '@/api';
import { Button, ScreenPlaceholder, showSnackbar, T } from '@/ui';
import { useVizezActions, useVizezState } from '@/workspace';

export function MyCardScreen() {
  const account = useVizezState((vizez) => vizez.account);
  const { signOut } = useVizezActions();
  // A failed sign-out ends here in a snackbar, so the button can drop the promise without an
  // unhandled rejection.
  const leave = () =>
    signOut().catch((error) => {
      const message = plainError(error, "Couldn't sign out. Try again in a moment.");
      showSnackbar({ message });
    });
  return (
    <ScreenPlaceholder name="My Card">
      <T>{account.name}</T>
      <Button label="Sign out" onPress={() => void leave()} />
    </ScreenPlaceholder>
  );
}
