import { haptics } from '@/platform/haptics';
import {
  showOwnedSnackbar,
  showSnackbar,
  type SnackbarAction,
  type SnackbarRequest,
} from './snackbarQueue';

const offers = new Map<string, () => void>();

/**
 * How an action says that it failed, where its control may be gone by then. What saves a choice
 * names it, so that the offer ends when the owner chooses anew.
 */
export function offerRetry(
  message: string,
  retry: () => void,
  choice?: string,
  reach?: Pick<SnackbarAction, 'anyAccount' | 'account'>,
): void {
  haptics.reject();
  const request = { message, action: { label: 'Try again', onPress: retry, ...reach } };
  if (choice === undefined) showSnackbar(request);
  else offerUntilChosenAnew(choice, request);
}

/** For a notice whose action, such as "Undo", is wrong once the owner has chosen anew. */
export function offerUntilChosenAnew(choice: string, request: SnackbarRequest): void {
  const withdraw = showOwnedSnackbar(request);
  withdrawRetry(choice);
  offers.set(choice, withdraw);
}

/** For each change of a choice, saved or not: trying again would bring the older one back. */
export function withdrawRetry(choice: string): void {
  offers.get(choice)?.();
  offers.delete(choice);
}
