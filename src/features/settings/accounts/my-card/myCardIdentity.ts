import { formatVizezNumber, plainError, supportAddress } from '@/domain';
import { callNotificationsOff } from '@/voice';
import { personalOf, type VizezModel } from '@/workspace';

/** The person's own names, also while a shared account with a name for callers of its own is shown. */
export function selectMyCard(vizez: VizezModel) {
  const { account, ownerAvailability } = personalOf(vizez);
  return {
    name: account.name,
    vizezNumber: account.vizezNumber,
    callerName: ownerAvailability.nameForCallers,
    calling: callingStatus(vizez),
    onCall: Boolean(vizez.activeCall),
  };
}

type Readiness = Pick<VizezModel, 'callNotificationsReady' | 'connected' | 'nativeStatus'>;

export const callingNotReady = "Calling isn't ready";

/** What keeps calls from ringing on this device, for its owner to mend. */
export function callingStatus(phone: Readiness): string | undefined {
  if (phone.callNotificationsReady === false) return callNotificationsOff;
  if (phone.nativeStatus === '') return undefined;
  return phone.connected
    ? 'Reopen Zandle, or check its microphone and notification permissions.'
    : 'This device is offline. Calls can ring once it has a connection.';
}

type Named = { name?: string | null; callerName?: string; vizezNumber?: string | null };

export function myCardIdentity({ name, callerName = '', vizezNumber }: Named) {
  const number = vizezNumber ? formatVizezNumber(vizezNumber) : undefined;
  const personName = (name || callerName).trim();
  return { personName, number, name: personName || number || 'My Card' };
}

export const endCallToSignOut = 'End your current call before signing out.';
export const addSignInNote =
  'Add another way to sign in to this account while you are signed in here.';
export const othersSignedOut = 'Other signed-in devices have been signed out.';

const signOutFailure = "Couldn't sign out. Try again in a moment.";

/** A reason alone wouldn't tell whether one is signed out. */
export function signOutError(error: unknown): string {
  const reason = plainError(error, signOutFailure);
  return reason === signOutFailure ? reason : `You're still signed in. ${reason}`;
}

export const deletionNote = `Delete your personal account in Zandle. For specific data or a copy of your data, contact ${supportAddress}.`;
