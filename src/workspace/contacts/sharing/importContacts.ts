/*
 * Imports the device's contacts and then, if the device already shares a list, uploads the new
 * one. The two halves fail apart: a failed read becomes an import error, while a failed upload
 * leaves the import standing and is reported as a screening problem. Account and intent are
 * checked again after waits, so a result that belongs to an earlier account or choice isn't shown.
 */
import { getDeviceId } from '@/api';
import { failureMessage } from '@/domain';
import { beginOperation } from '@/telemetry';
import type { DeviceContactsRead } from '../device/addressBookReads';
import { intentCurrent } from '../screening/screeningContext';
import {
  resyncScreeningAfterImport,
  SCREENING_UPDATE_FAILED,
  uploadImportedList,
} from '../screening/screeningUploads';
import { noUploadFailure } from '../screening/useScreeningState';
import { accountUnchanged, type SharingContext } from './sharingContext';

/** Never fails: what went wrong becomes the phone's error. The prompt may take long, hence `latest`. */
export async function importContacts(latest: () => SharingContext): Promise<void> {
  const context = latest();
  const { session, contacts } = context;
  const finish = beginOperation('import_contacts');
  session.setError(null);
  try {
    const read = await contacts.readDeviceContacts(() => accountUnchanged(context));
    // The context is fetched again because the phase or the workspace may have been replaced while
    // the prompt was open.
    if (read) await updateScreening(latest(), read);
    // Without a read, telemetry records an abort and the owner sees no error.
    finish(read ? undefined : Object.assign(new Error('Account changed'), { name: 'AbortError' }));
  } catch (failure) {
    finish(failure);
    if (accountUnchanged(context)) {
      session.setError(failureMessage(failure, 'Contact import failed.'));
    }
  }
}

async function updateScreening(context: SharingContext, read: DeviceContactsRead): Promise<void> {
  const { committed: phase, screening } = context;
  // Taken before the first wait, so a choice made during the upload makes `current` false and
  // silences its outcome.
  const { intent } = screening.session;
  const current = () => accountUnchanged(context) && intentCurrent(context, phase, intent);
  const tell = (text: string) => context.contacts.setContactsStatus(`${read.status} ${text}`);

  try {
    const deviceId = await getDeviceId();
    if (!phase || !current()) return;
    const { screeningDevices = [], contacts } = context.workspace().data;
    const uploaded = await resyncScreeningAfterImport(
      screeningDevices,
      deviceId,
      [...contacts, ...read.contacts],
      context.countries(),
      (numbers) => uploadImportedList(context, { phase, intent, deviceId, numbers }),
    );
    if (!current()) return;
    // A device that shares no list has nothing to bring up to date, so an older upload error is
    // cleared.
    if (!screeningDevices.includes(deviceId)) screening.show(noUploadFailure);
    tell(uploaded ? 'Caller screening updated.' : 'Caller screening unchanged.');
  } catch (failure) {
    if (!current()) return;
    // With sharing turned off, this must not appear as a failed turn-on, which is what
    // `failedDirection: true` below would say.
    if (screening.session.desired === false) {
      tell('Caller screening removal still needs a retry.');
      return;
    }
    const syncError = failureMessage(failure, SCREENING_UPDATE_FAILED);
    screening.show({ syncError, failedDirection: true });
    context.session.setError(
      `Contacts imported, but caller screening needs an update: ${syncError}`,
    );
    tell('Caller screening needs an update.');
  }
}
