/*
 * Offers the e-mail sign-in in a menu, apart from the main ways. `shown` reaches the menu only
 * through the title, which is undefined while closed.
 */
import { ActionMenu } from '@/ui';

export type OtherWaysSheetProps = { shown: boolean; onClose: () => void; onEmail: () => void };

export function OtherWaysSheet({ shown, onClose, onEmail }: OtherWaysSheetProps) {
  return (
    <ActionMenu
      title={shown ? 'Other ways to sign in' : undefined}
      actions={[
        {
          label: 'Sign in with email',
          detail: 'For accounts set up for app review or testing.',
          onPress: onEmail,
        },
      ]}
      onClose={onClose}
    />
  );
}
