import { startActivityAsync } from 'expo-intent-launcher';

/**
 * Hands a number to the system's dialer, which places emergency calls. By the DIAL action: the app
 * itself answers tel: links that are viewed, and such a call would come back here and vanish.
 */
export async function openSystemDialer(number: string): Promise<void> {
  await startActivityAsync('android.intent.action.DIAL', {
    data: `tel:${encodeURIComponent(number)}`,
  });
}
