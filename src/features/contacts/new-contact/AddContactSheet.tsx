/*
 * Joins the contact form to the workspace's compose draft and to the save hook. Name edits go
 * straight into the draft, number edits through typedNumber first, and the draft's number,
 * resolved for the country, decides together with the name whether saving is possible. An invalid
 * number is pointed out once the field is left or submitted, and typing in it takes the message
 * away again.
 */
import { useEffect, useState } from 'react';
import { callingCodeFor, resolveContactNumber } from '@/domain';
import { contactFormCountry, typedNumber } from '@/presentation';
import {
  contactCommand,
  useCommandState,
  useComposeDraft,
  usePreservedForm,
  useVizezState,
  useWorkspaceActions,
  useWorkspaceShallow,
} from '@/workspace';
import { ContactCreateForm } from './ContactCreateForm';
import { useContactSave } from './useContactSave';

export function AddContactSheet() {
  const { name, number } = useComposeDraft((draft) => ({
    name: draft.contactName,
    number: draft.contactNumber,
  }));
  // A number that the form was opened with is no writing.
  const [given] = useState(number);
  usePreservedForm(name !== '' || number !== given);
  const workspace = useWorkspaceShallow(({ busy, formError }) => ({ busy, formError }));
  const { setContactName, setContactNumber, setFormError } = useWorkspaceActions();
  // Why a contact was refused says nothing of another one.
  useEffect(() => setFormError(null), [name, number, setFormError]);
  const country = useVizezState(contactFormCountry);
  const [validating, setValidating] = useState(false);
  const { save, pending } = useContactSave(country);

  const saved = resolveContactNumber(number, country);
  const canSave = name.trim() !== '' && saved !== undefined;
  const busy = workspace.busy || pending;
  // Found by the same trimmed name and resolved number that save is given below, so the status
  // belongs to exactly this contact.
  const underWay = useCommandState(contactCommand(name.trim(), saved ?? ''));
  const showsInvalid = validating && number.trim() !== '' && !saved;

  return (
    <ContactCreateForm
      name={name}
      number={number}
      busy={busy}
      canSave={canSave}
      numberError={showsInvalid ? "This isn't a valid phone number." : undefined}
      callingCode={callingCodeFor(country)}
      error={workspace.formError}
      status={
        underWay === 'checking'
          ? 'The connection broke. Checking whether this contact was saved.'
          : undefined
      }
      onNameChange={setContactName}
      onNumberChange={(change) => {
        const typed = typedNumber(change, country);
        setValidating(false);
        setContactNumber(typed.text);
        // The field holds its own text, so the formatted one has to go back to it as well as into
        // the draft.
        return typed;
      }}
      onNumberDone={() => setValidating(true)}
      onSave={() => {
        if (!canSave) setValidating(true);
        else if (!busy) void save(name.trim(), saved);
      }}
    />
  );
}
