/*
 * Checks a drafted contact, saves it, and offers the saved one to the device's editor. `saveDraft`
 * has to succeed before `openDeviceEditor` does anything, because the latter works from the
 * session's `saved` contact. Both do their work inside `session.run`, handing it the changes for
 * success and a recovery for failure. How a failed save is classed decides whether it may be sent
 * again.
 */
import { failureStatus } from '@/api';
import {
  CallerContactSaveFailed,
  callerContactSaveRecovery,
  confirmCallerContact,
  failureMessage,
  type CallerContactReview as ReviewInput,
  type CallerContactSaveRecovery,
  type ConfirmedCallerContact,
  type OwnerContactReplica,
} from '@/domain';
import type { CallerContactReview, CallerContactReviewSession } from '@/workspace';
import {
  contactEditorMessage,
  openReviewedContactEditor,
  type OpenContactEditor,
} from './contactEditor';

/** What a draft's number is compared with. */
export type KnownContacts = {
  contacts: readonly OwnerContactReplica[];
  lineCountries: readonly string[];
};

export type SaveContact = (name: string, number: string, note: string) => Promise<unknown>;

/** Answers by which the service says that it saved nothing. */
const refusals: readonly unknown[] = [400, 401, 403, 404, 422];

/** What would be saved, or why nothing would. */
export function validateDraft(input: ReviewInput): {
  contact?: ConfirmedCallerContact;
  problem?: string;
} {
  // `confirmCallerContact` throws when it refuses a draft; the reason is caught here so that the
  // form can show it while rendering.
  try {
    return { contact: confirmCallerContact(input) };
  } catch (error) {
    return { problem: failureMessage(error, '') };
  }
}

export async function saveCallerContactReview(input: ReviewInput, onSave: SaveContact) {
  // Confirming comes first, so a refused draft throws before anything is sent. The confirmed
  // contact, not the raw input, is sent and returned.
  const contact = confirmCallerContact(input);
  await onSave(contact.name, contact.number, contact.note);
  return contact;
}

/** A save that may have gone through locks the review. */
export function callerContactSaveFailure(error: unknown): CallerContactSaveRecovery {
  if (error instanceof CallerContactSaveFailed) return callerContactSaveRecovery(error);
  // A 403 is a refusal and may be tried again. A 409, a 500 or an error without a status leaves
  // the outcome unknown, and a second send could then create a duplicate.
  const outcome = refusals.includes(failureStatus(error)) ? 'rejected' : 'unknown';
  return callerContactSaveRecovery(
    new CallerContactSaveFailed({ outcome, message: failureMessage(error, '') }),
  );
}

export const isLocked = ({ busy, uncertain }: CallerContactReview) => busy || uncertain;

export async function saveDraft(
  session: CallerContactReviewSession,
  known: KnownContacts,
  onSave: SaveContact,
): Promise<void> {
  const { draft, acceptNumberMatch, uncertain } = session.getSnapshot();
  // An uncertain save is not repeated. A press while another save is running gets past this line
  // and is left to `session.run` to drop.
  if (!draft || uncertain) return;
  const input = { ...known, draft, acceptNumberMatch, confirmed: true };
  // Leaves the session as it is, since the form already shows the problem.
  if (!validateDraft(input).contact) return;
  await session.run(
    async () => ({
      saved: await saveCallerContactReview(input, onSave),
      draft: undefined,
      message: 'Saved in Zandle. Device Contacts has not been changed.',
    }),
    callerContactSaveFailure,
  );
}

export async function openDeviceEditor(
  session: CallerContactReviewSession,
  openEditor: OpenContactEditor,
): Promise<void> {
  const { saved, deviceSaved } = session.getSnapshot();
  // A cancelled or closed editor leaves `deviceSaved` false, so it can be opened again; once saved
  // there, it can't.
  if (!saved || deviceSaved) return;
  await session.run(
    async () => {
      // A number that can't be resolved throws inside the run, and so ends in the same message as
      // an editor that fails to open.
      const result = await openReviewedContactEditor(saved, openEditor);
      return {
        deviceSaved: result.status === 'saved',
        message: contactEditorMessage(result) ?? '',
      };
    },
    {
      message: 'The device contact editor could not be opened. Your Zandle contact is still saved.',
    },
  );
}
