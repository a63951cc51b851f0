import { haptics } from '@/platform/haptics';
import { showSnackbar } from './snackbarQueue';

/** How an action says that it failed, where its control may be gone by then. */
export function offerRetry(message: string, retry: () => void): void {
  haptics.reject();
  showSnackbar({ message, action: { label: 'Try again', onPress: retry } });
}
