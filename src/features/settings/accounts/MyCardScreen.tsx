import { plainError, useAuthenticatedAccount } from '@/api';
import { ScreenPlaceholder } from '@/ui';
import { Button, showSnackbar, T } from '@/ui';

export function MyCardScreen() {
  const { account, signOut } = useAuthenticatedAccount();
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
