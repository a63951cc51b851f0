import { Redirect } from 'expo-router';
import { type ReactElement, useState } from 'react';
import { AccountGone } from '../../accountGone';

/** What a shared account's page shows in its own place while Personal is selected, if anything. */
export function useAccountGone(personal: boolean): ReactElement | undefined {
  const [wasShown, setWasShown] = useState(false);
  if (!personal && !wasShown) setWasShown(true);
  if (!personal) return undefined;
  return wasShown ? <AccountGone /> : <Redirect href="/settings" />;
}
