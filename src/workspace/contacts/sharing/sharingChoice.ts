import { contactsAccessRefused, readContactsPermission } from '../contactsAccess';
import { beginIntent, intentCurrent, skippedScreening } from '../screening/screeningContext';
import { syncScreeningNumbers, type ScreeningResult } from '../screening/screeningUploads';
import { accountUnchanged, type SharingContext } from './sharingContext';

/** Asks for access, reads the address book and shares its numbers. */
export async function shareContactNumbers(context: SharingContext): Promise<ScreeningResult> {
  const { committed, contacts } = context;
  const intent = beginIntent(context, committed, true);
  if (!intent) return skippedScreening;
  const current = () => intentCurrent(context, committed, intent);

  const read = await contacts.readDeviceContacts(current);
  if (!read || !current()) return skippedScreening;
  const result = await syncScreeningNumbers(context, true, { intent, imported: read.contacts });
  if (current() && result._tag === 'Acknowledged') contacts.sharingAnswer.answer();
  return result;
}

/** From this moment on no number leaves the device, also none that is already waiting to. */
export async function stopSharing(context: SharingContext): Promise<ScreeningResult> {
  const intent = beginIntent(context, context.committed, false);
  if (!intent) return skippedScreening;
  context.contacts.sharingAnswer.answer();
  return syncScreeningNumbers(context, false, { intent });
}

/** Takes the shared list back when the owner has taken access away, and tells whether that is so. */
export async function withdrawWithoutAccess(context: SharingContext): Promise<boolean> {
  const permission = await readContactsPermission();
  if (!accountUnchanged(context) || !contactsAccessRefused(permission)) return false;
  const { session } = context.screening;
  if (session.withdrawal && session.withdrawal === session.intent) return true;
  if (!context.isCurrent(context.committed)) return true;

  const stopping = stopSharing(context);
  const intent = (session.withdrawal = session.intent);
  try {
    await stopping;
  } catch (failure) {
    if (session.withdrawal === intent) session.withdrawal = null;
    throw failure;
  }
  return true;
}
