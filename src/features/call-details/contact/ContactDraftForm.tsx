/*
 * Lets the owner correct a drafted contact, shows at once what would be saved or why it can't be,
 * and saves it on a press. Typing goes to the session, which passes the draft back through
 * `review`, so no copy of the text is held here. The preview and the save apply the same
 * validation, and a number that a known contact already has needs a separate confirmation.
 * Changing the number takes that confirmation back, as it was given for the earlier number.
 */
import { useMemo } from 'react';
import { View } from 'react-native';
import { callerContactMatches, formatVizezNumber, type OwnerContactReplica } from '@/domain';
import { joinPresent } from '@/presentation';
import { Button } from '@/ui';
import {
  useErrorReport,
  type CallerContactReview,
  type CallerContactReviewSession,
} from '@/workspace';
import { ReviewActions } from '../kit/sheetActions';
import { SheetField } from '../kit/SheetField';
import { BodyText, Note } from '../kit/sheetTexts';
import {
  isLocked,
  saveDraft,
  validateDraft,
  type KnownContacts,
  type SaveContact,
} from './contactReview';

type ContactDraftFormProps = KnownContacts & {
  session: CallerContactReviewSession;
  review: CallerContactReview;
  draft: NonNullable<CallerContactReview['draft']>;
  connected: boolean;
  onSave: SaveContact;
};

/**
 * Shared by the suggestion, the matching records and the preview, so that a number looks the same
 * in all three.
 */
export const nameAndNumber = (name: string, number: string) =>
  joinPresent([name, formatVizezNumber(number)]);

/** The caller's name and number, to be corrected and saved. */
export function ContactDraftForm(props: ContactDraftFormProps) {
  const { session, review, draft, contacts, lineCountries, connected, onSave } = props;
  const { acceptNumberMatch, busy } = review;
  const locked = isLocked(review);
  // Typing in the name field leaves these inputs alone, so the contacts aren't searched again for
  // it.
  const matches = useMemo(
    () => callerContactMatches(draft.number, contacts, lineCountries),
    [draft.number, contacts, lineCountries],
  );
  // Of all contacts only these can refuse it, and they are not looked for again at each letter.
  const known = { contacts: matches, lineCountries };
  // Asks what a press on the save button would do, hence `confirmed: true`: that press is the
  // confirmation. The button stays disabled while this gives no contact.
  const { contact, problem } = validateDraft({
    ...known,
    draft,
    acceptNumberMatch,
    confirmed: true,
  });

  // The session shows it here, and outlives this page unseen.
  const reportElsewhere = useErrorReport();
  async function save() {
    // Passes all the contacts, not `matches`: `saveDraft` takes the draft from the session, and
    // its number may be newer than the one rendered here.
    await saveDraft(session, { contacts, lineCountries }, onSave);
    // Read from the session after the wait, because `review` still holds what was rendered before
    // the save began.
    const { saved, message } = session.getSnapshot();
    if (!saved) reportElsewhere(message, "The contact couldn't be saved.");
  }

  function cancel() {
    // A save may have started since the last render. Clearing the draft then would drop the text
    // that a refused save has to give back.
    if (isLocked(session.getSnapshot())) return;
    session.update({ draft: undefined, acceptNumberMatch: false, message: '' });
  }

  return (
    <>
      <SheetField
        label="Name"
        aria-label="Suggested contact name"
        editable={!locked}
        value={draft.name}
        onChangeText={(name) => session.editDraft({ name })}
      />
      <SheetField
        label="Vuvov number"
        aria-label="Suggested contact phone number"
        keyboardType="phone-pad"
        editable={!locked}
        value={draft.number}
        onChangeText={(number) => session.editDraft({ number }, { acceptNumberMatch: false })}
      />
      <Note>
        Include the + country code. Saving creates a Zandle contact; it does not verify who called.
      </Note>
      {matches.length > 0 && (
        <>
          <Note>
            This number matches these source records. A match does not establish who called.
            Existing contacts will not be changed.
          </Note>
          {matches.map((match) => (
            <NumberMatch key={match.id} match={match} />
          ))}
          <Button
            secondary
            label={acceptNumberMatch ? 'Separate contact confirmed' : 'Save as a separate contact'}
            disabled={locked}
            onPress={() => session.update({ acceptNumberMatch: !acceptNumberMatch })}
          />
        </>
      )}
      <Note>
        {contact ? `Will save as ${nameAndNumber(contact.name, contact.number)}` : problem}
      </Note>
      <ReviewActions
        actions={[
          {
            key: 'save',
            label: busy ? 'Saving…' : 'Confirm and save in Zandle',
            disabled: !connected || locked || !contact,
            onPress: save,
          },
          {
            key: 'cancel',
            label: 'Cancel contact review',
            secondary: true,
            disabled: locked,
            onPress: cancel,
          },
        ]}
      />
    </>
  );
}

function NumberMatch({ match }: { match: OwnerContactReplica & { matchedNumber: string } }) {
  // An empty or absent list falls back to the single number: with `vizezNumbers: []` the note
  // shows `vizezNumber`.
  const numbers = match.vizezNumbers?.length ? match.vizezNumbers : [match.vizezNumber];
  return (
    <View>
      <BodyText>{nameAndNumber(match.name, match.matchedNumber)}</BodyText>
      <Note>Source: {match.source}</Note>
      <Note>Original numbers: {joinPresent(numbers, ', ')}</Note>
    </View>
  );
}
