/*
 * Holds the state and actions of the recording page: the stored settings, the list of exceptions,
 * the search and the saves. Typing sets the query, whose deferred copy drives the matches. Adding
 * and removing both go through `listEdit`, which edits the list that belongs to the current mode.
 * The query lives twice, as state for the field and as a ref for what was last typed, and the two
 * differ on purpose after an add.
 */
import { useDeferredValue, useRef, useState } from 'react';
import type { AudioRetention, CallRecordingSettings } from '@/domain';
import { useSettingSaveFeedback } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { editRecordingList, exceptionListTitle, joinPresent, recordingScope } from '@/presentation';
import { showSnackbar } from '@/ui';
import { useVizezActions, useVizezState } from '@/workspace';
import { useSettingsAccess } from '../saves/useSettingsSave';
import { type ListedPerson, useListedPeople, useListMatches } from './useListedPeople';

export type RecordingView = ReturnType<typeof useRecordingSettings>;

const MOST_MATCHES = 6;

/**
 * The list means the opposite in each mode: with "all" it names people whose audio isn't kept,
 * with "none" those whose audio is.
 */
const listTexts = {
  all: {
    listFooter: 'Calls with these people are transcribed without keeping audio.',
    emptyList: "Every call keeps audio. Search for someone whose calls shouldn't.",
  },
  none: {
    listFooter: 'Only calls with these people keep audio.',
    emptyList: 'No call keeps audio. Search for someone whose calls should.',
  },
};

export const addFailure = (name: string) => `Couldn't add ${name} to the recording list.`;

export function useRecordingSettings() {
  const { scope, connected, editable } = useSettingsAccess();
  const settings = useVizezState((vizez) => vizez.callRecording);
  const { updateCallRecording } = useVizezActions();
  const { save } = useSettingSaveFeedback("Couldn't save the recording list.");
  const [query, showQuery] = useState('');
  // What the owner typed last. The clearing after one add must not call off another that waits.
  const typed = useRef('');
  // Deferring keeps typing responsive while matches are worked out. A query of spaces trims to
  // nothing and is passed on as undefined, so it finds nobody and doesn't count as a failed
  // search.
  const searched = useDeferredValue(query).trim();
  const matches = useListMatches(settings, searched || undefined, MOST_MATCHES);

  const { mode } = settings;
  const listTitle = exceptionListTitle(mode);
  // Returns a function rather than starting the update, so `save` decides when it runs. The mode
  // is the one from the render in which the person was pressed.
  const listEdit = (person: ListedPerson, add: boolean) => () =>
    updateCallRecording(editRecordingList(mode, person.numbers, add));
  const offline = !connected && 'Offline · Reconnect to change recording.';

  return {
    settings,
    people: useListedPeople(settings),
    matches,
    nothingMatches: searched !== '' && matches.length === 0,
    query,
    setQuery(text: string) {
      typed.current = text;
      showQuery(text);
    },
    listTitle,
    ...listTexts[mode],
    footer: joinPresent([recordingScope, offline], '\n\n'),
    readOnlyNote: scope.readOnlyNote,
    editable,

    // The updater spreads the stored settings, so a new mode leaves the retention and the other
    // fields as they were.
    chooseMode: (chosen: CallRecordingSettings['mode']) =>
      updateCallRecording((stored) => ({ ...stored, mode: chosen })),
    chooseRetention: (audioRetention: AudioRetention) =>
      updateCallRecording((stored) => ({ ...stored, audioRetention })),
    add(match: ListedPerson) {
      const askedWith = typed.current;
      haptics.select();
      return save(listEdit(match, true), {
        failure: addFailure(match.name),
        retry: 'idempotent',
        // True until the owner types something else. Say "an" was typed and Ana and Andy were both
        // pressed: Ana's save empties the field, but `typed` stays "an", so Andy's add is still
        // current.
        isCurrent: () => typed.current === askedWith,
        onSaved() {
          // Uses `showQuery`, not `setQuery`, which would overwrite `typed` as well.
          showQuery('');
          haptics.confirm();
        },
      });
    },
    remove(person: ListedPerson) {
      const { name } = person;
      // Puts back all the numbers of the person as they were shown when removed, under the mode of
      // that moment.
      const undo = () =>
        void save(listEdit(person, true), { failure: `Couldn't put back ${name}.` });
      haptics.select();
      return save(listEdit(person, false), {
        failure: `Couldn't remove ${name}.`,
        // The undo is offered only after the removal has been saved.
        onSaved: () =>
          showSnackbar({
            message: `${name} removed from ${listTitle}.`,
            action: { label: 'Undo', onPress: undo },
          }),
      });
    },
  };
}
