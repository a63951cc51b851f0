/*
 * Passes a reviewed contact to a device editor and words what came of it. The number is resolved
 * first, and the editor's status is then looked up in a table of messages.
 */
import { resolveContactNumber } from '@/domain';
import type { ContactEditorOutcome } from '@/native';

type NewContact = { name: string; number: string };

export type OpenContactEditor = (contact: NewContact) => Promise<ContactEditorOutcome>;

/** Hands a contact to the device's own editor, which must be given a number that it can't misread. */
export async function openReviewedContactEditor(
  contact: NewContact,
  openEditor: OpenContactEditor,
): Promise<ContactEditorOutcome> {
  const number = resolveContactNumber(contact.number);
  // A number such as '202 555 0159', which lacks its country, throws here before the editor is
  // called.
  if (!number) {
    throw new Error('Review a complete international phone number before opening Contacts.');
  }
  return openEditor({ name: contact.name, number });
}

/**
 * `satisfies` makes the compiler demand a message for each known status, while the wider declared
 * type admits a status that isn't listed.
 */
const editorMessages: Partial<Record<string, string>> = {
  saved: 'Saved in device Contacts. Changes made there do not update your Zandle contact.',
  cancelled: 'Device contact creation cancelled. Your Zandle contact is still saved.',
  closed: 'Contacts editor closed. Check device Contacts to confirm whether you saved it.',
  denied:
    'Contacts access is unavailable. Your Zandle contact is still saved; you can change access in Settings.',
  unavailable:
    'The system contact editor is unavailable in this build. Your Zandle contact is still saved.',
} satisfies Record<ContactEditorOutcome['status'], string>;

/**
 * Gives undefined for an unknown status; `openDeviceEditor` turns that into an empty message.
 */
export function contactEditorMessage({ status }: { status: string }): string | undefined {
  return editorMessages[status];
}
