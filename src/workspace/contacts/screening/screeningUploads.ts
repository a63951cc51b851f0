import { getDeviceId } from '@/api';
import {
  failureMessage,
  planScreeningImport,
  selectScreeningNumbers,
  SettingReviewRequired,
  type OwnerContactReplica,
} from '@/domain';
import { newId } from '../../session/newId';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import { intentCurrent, skippedScreening, type ScreeningContext } from './screeningContext';
import { uploadKey, type ScreeningIntent } from './screeningSession';
import { sendScreeningList, type ScreeningList } from './sendScreeningList';

export const SCREENING_UPDATE_FAILED = 'Could not update caller screening.';

export type ScreeningAttempt = Readonly<{
  id: string;
  sourceId: string;
  intentId: string | null;
  accountId: string;
  deviceId: string;
  enabled: boolean;
  numbers: readonly string[];
}>;

export type ScreeningResult =
  | typeof skippedScreening
  | { _tag: 'Acknowledged'; attempt: ScreeningAttempt; receipt: unknown };

type SyncOptions = {
  /** Without one, the upload goes on under whatever was last asked for. */
  intent?: ScreeningIntent;
  /** Contacts that were just read, in place of those that the workspace holds of the device. */
  imported?: readonly OwnerContactReplica[];
  /** Nobody asked for it: it only renews a list that is shared, and only when that has changed. */
  automatic?: boolean;
};

/** Replaces this device's list by its contacts' numbers, or by none. */
export async function syncScreeningNumbers(
  context: ScreeningContext,
  enabled: boolean,
  options: SyncOptions = {},
): Promise<ScreeningResult> {
  const { committed: phase, screening } = context;
  const intent = options.intent ?? screening.session.intent;
  if (!phase || !intentCurrent(context, phase, intent)) return skippedScreening;

  return screening.session.enqueue(async () => {
    try {
      return await replaceList(context, { phase, intent, enabled }, options);
    } catch (failure) {
      const syncError = failureMessage(failure, SCREENING_UPDATE_FAILED);
      if (intentCurrent(context, phase, intent)) {
        screening.show({ syncError, failedDirection: enabled });
      }
      throw failure;
    }
  });
}

type Replacement = { phase: SourcePhase; intent: ScreeningIntent | null; enabled: boolean };

async function replaceList(
  context: ScreeningContext,
  { phase, intent, enabled }: Replacement,
  { imported, automatic }: SyncOptions,
): Promise<ScreeningResult> {
  const { accountId } = context;
  const { session } = context.screening;
  const deviceId = await getDeviceId();
  if (!intentCurrent(context, phase, intent)) return skippedScreening;
  if (enabled && session.desired === false) return skippedScreening;

  const { data, deviceContacts, requireConnection } = context.workspace();
  if (automatic && !data.screeningDevices?.includes(deviceId)) return skippedScreening;
  requireConnection();
  const contacts = [...data.contacts, ...(imported ?? deviceContacts)];
  const numbers = enabled ? sharedNumbers(contacts, context.countries()) : [];
  // Each upload is followed by a read, which would otherwise start the next upload.
  if (automatic && session.uploaded(uploadKey(accountId, deviceId, numbers))) {
    return skippedScreening;
  }

  const sent = await sendScreeningList(context, { phase, intent, deviceId, numbers });
  if (sent._tag === 'Skipped') return sent;
  const ids = { id: newId(), sourceId: phase.id, intentId: intent?.id ?? null };
  return { ...sent, attempt: { ...ids, accountId, deviceId, enabled, numbers } };
}

function sharedNumbers(contacts: readonly OwnerContactReplica[], countries: readonly string[]) {
  const { numbers } = selectScreeningNumbers(contacts, countries);
  if (numbers.length > 0) return numbers;
  throw new SettingReviewRequired(
    'No contact phone numbers could be shared. Add numbers with a country code, then try again. Calling and assistant screening still work without sharing contacts.',
  );
}

/** Tells whether the list was sent. The import reports a failure itself. */
export async function uploadImportedList(
  context: ScreeningContext,
  list: ScreeningList,
): Promise<boolean> {
  const sent = await context.screening.session.enqueue(() => sendScreeningList(context, list));
  return sent._tag === 'Acknowledged';
}

/** Brings the list up to date after an import, if this device shares one. An import never begins to. */
export async function resyncScreeningAfterImport(
  screeningDevices: readonly string[],
  deviceId: string,
  contacts: readonly OwnerContactReplica[],
  countries: readonly string[],
  upload: (numbers: string[]) => Promise<boolean>,
): Promise<boolean> {
  const numbers = planScreeningImport(screeningDevices, deviceId, contacts, countries);
  return numbers ? upload(numbers) : false;
}
