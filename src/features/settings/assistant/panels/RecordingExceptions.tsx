// No screen places this panel: a phone has the pages of the same settings.

import { useState } from 'react';
import type { CallRecordingSettings } from '@/domain';
import type { SettingSaveOptions } from '@/features/settings-kit';
import { editRecordingList, exceptionListTitle } from '@/presentation';
import { useLatest } from '@/state';
import { Button, Footnote, GroupedRow, OutlinedTextField } from '@/ui';
import type { SettingChange } from '@/workspace';
import { type ListedPerson, useListedPeople, useListMatches } from '../recording/useListedPeople';
import { addFailure } from '../recording/useRecordingSettings';
import { PanelFrame, RemovableLine } from './panelPieces';

/**
 * The update function adds the saving, so this file only describes changes. The options carry the
 * failure text and the callbacks used when adding.
 */
type ListProps = {
  settings: CallRecordingSettings;
  disabled: boolean;
  update: (change: SettingChange<'callRecording'>, options?: SettingSaveOptions) => unknown;
};

/**
 * Upper limit handed to the contact search.
 */
const MOST_MATCHES = 25;

/**
 * The meaning of the list turns with the mode: under 'all' it holds people whose calls are not
 * kept, under 'none' those whose calls are.
 */
const emptyList = {
  all: 'Every call keeps audio. Add people whose calls should not.',
  none: 'No calls keep audio. Add people whose calls should.',
};

/**
 * Shows the list that belongs to the current mode. Removing a person takes off all of the numbers
 * listed for them in one change, and the mode tells editRecordingList which list to edit.
 */
export function RecordingExceptions(list: ListProps) {
  const { settings, disabled, update } = list;
  const people = useListedPeople(settings);
  const title = exceptionListTitle(settings.mode);
  return (
    <PanelFrame title={title}>
      {people.length === 0 && <Footnote>{emptyList[settings.mode]}</Footnote>}
      {people.map(({ key, name, detail, numbers }) => (
        <RemovableLine
          key={key}
          title={name}
          detail={detail}
          removeLabel={`Remove ${name} from ${title}`}
          disabled={disabled}
          onRemove={() => update(editRecordingList(settings.mode, numbers, false))}
        />
      ))}
      <AddContactToList {...list} />
    </PanelFrame>
  );
}

/**
 * Starts as a button and opens into a search. Cancel only closes it, so the typed text is still
 * there on reopening; a finished save also clears the text.
 */
export function AddContactToList({ settings, disabled, update }: ListProps) {
  const [open, setOpen] = useState(false);
  const [text, setText] = useState('');
  // Undefined means closed, which sets it apart from an open search with nothing typed yet.
  const query = open ? text : undefined;
  const latestQuery = useLatest(query);
  const matches = useListMatches(settings, query, MOST_MATCHES);
  // Adds all of the person's numbers in one change, with a failure text that names them.
  const add = ({ name, numbers }: ListedPerson) =>
    update(editRecordingList(settings.mode, numbers, true), {
      failure: addFailure(name),
      // Compares the search at the moment of the press with the one on screen now. If the user
      // pressed a match for 'To' and has since typed 'Tom', or cancelled, the save no longer
      // belongs to what they are looking at.
      isCurrent: () => latestQuery.current === query,
      onSaved() {
        setOpen(false);
        setText('');
      },
    });

  // The hooks above have to run in both states, so this return cannot move higher.
  if (!open) {
    return <Button quiet label="Add a contact" disabled={disabled} onPress={() => setOpen(true)} />;
  }
  return (
    <>
      <OutlinedTextField
        aria-label="Search contacts to add"
        placeholder="Search contacts"
        value={text}
        editable={!disabled}
        onChangeText={setText}
      />
      {matches.map((match) => (
        <GroupedRow
          key={match.key}
          title={match.name}
          detail={match.detail}
          label={`Add ${match.name}`}
          disabled={disabled}
          onPress={() => add(match)}
        />
      ))}
      {matches.length === 0 && <Footnote>No matching contacts to add.</Footnote>}
      <Button
        quiet
        label="Cancel"
        accessibilityLabel="Cancel adding a contact"
        onPress={() => setOpen(false)}
      />
    </>
  );
}
