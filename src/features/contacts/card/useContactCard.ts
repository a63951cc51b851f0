/*
 * Turns one selection of the store into everything a contact's page shows and does. The contact is
 * found and its numbers resolved, the card's model is built from that, and the model's numbers are
 * put in order of directness. The first of them steers the choice of line; the first that can be
 * used decides what calling, texting and asking are offered. Settings go through `ownPhone`, which
 * reads the store again when a save takes place.
 */
import { useEffect, useMemo, useState } from 'react';
import {
  activeRecordingExceptions,
  everyContactNumber,
  hasExtension,
  isEmergencyNumber,
  isReachableNumber,
  isSystemDialerNumber,
  type OwnerContactReplica,
  resolveContactNumbers,
} from '@/domain';
import { haptics } from '@/platform/haptics';
import {
  bindForegroundClock,
  contactDisplayName,
  contactRecordingNote,
  countriesOf,
  createDeadlineClock,
  exceptionListTitle,
  lineMark,
  numberListState,
  type SavedNames,
  useLocalDayClock,
  withoutOffices,
} from '@/presentation';
import {
  personalOf,
  useVizezActions,
  useVizezShallow,
  useVizezStore,
  useWorkspaceActions,
  useWorkspaceShallow,
  type PersonalVizez,
  type VizezModel,
} from '@/workspace';
import { reachActions, saveToDevice, settingActions } from './cardActions';
import { contactHasDeviceSource, contactSubtitle, lineNote } from './cardWording';
import { contactCard } from './contactCard';
import { useContactLineChoice } from './useContactLineChoice';
import { useContactLinks } from './useContactLinks';
import { useFollowUpChecks } from './useFollowUpChecks';

export type ContactCard = NonNullable<ReturnType<typeof useContactCard>>;

/**
 * The result is compared shallowly, so an array or object built here would count as changed every
 * time. What is derived, such as `isShared`, is therefore a plain boolean.
 */
const selectPhone = (vizez: VizezModel) => ({
  account: vizez.account,
  names: vizez.names,
  workspaceIdentity: vizez.workspaceIdentity,
  contacts: vizez.contacts,
  calls: vizez.calls,
  messages: vizez.messages,
  followUps: vizez.callFollowUps,
  groups: vizez.contactGroups.groups,
  callerBlockList: vizez.callerBlockList,
  lines: vizez.lines,
  historicalLines: vizez.historicalLines,
  selectedLineId: vizez.selectedLineId,
  callRecording: vizez.callRecording,
  connected: vizez.connected,
  isShared: vizez.personal !== undefined,
});

/** All that a contact's page shows and does; nothing while there is no such contact. */
export function useContactCard(contactId: string, originatingLineId?: string) {
  const phone = useVizezShallow(selectPhone);
  const store = useVizezStore();
  const workspace = useWorkspaceActions();
  const shown = useCardModel(phone, contactId);
  // Their own number is better than that of their office, which has to put the call through.
  const byDirectness = (shown?.model.numbers ?? []).toSorted(
    (one, other) => Number(hasExtension(one.key)) - Number(hasExtension(other.key)),
  );
  // The sort is stable and works on a copy: an office with an extension, mobile A and mobile B
  // become mobile A, mobile B and the office, while the model keeps its own order for display.
  const numbers = byDirectness.map(({ number }) => number);
  // A card is one person's, by whichever id they go meanwhile.
  const [openedId] = useState(contactId);
  // A line choice counts only for the contact id it was made with. Passing the id from the first
  // render keeps the choice when `contactId` changes while the card stays mounted.
  const lineChoice = useContactLineChoice(openedId, numbers[0] ?? '', phone, originatingLineId);
  const followUpChecks = useFollowUpChecks(phone, useVizezActions().saveCallFollowUp);
  const favourite = useFavourite(shown?.contact, phone.names);
  const links = useContactLinks(contactId);
  // This return has to stay below the hooks, which must run in the same order whether or not the
  // contact exists.
  if (!shown) return undefined;

  // Settings are switched on for `resolvedNumbers` and judged by them, but switched off for
  // `everyNumber`. With a mobile and an office extension, on lists the mobile and off removes
  // both, so an office listed earlier doesn't stay behind.
  const { contact, model, resolvedNumbers, everyNumber } = shown;
  const { lines, connected, callRecording } = phone;
  const { mode } = callRecording;
  const name = contactDisplayName(contact);
  const selectedLine = lines.find(({ id }) => id === lineChoice.selectedLineId);
  const reaches = (number: string) => isReachableNumber(number, selectedLine?.country);
  // A reachable number needs a selected line with voice. One that isn't reachable can still be
  // called if the system's dialer takes it, and then no line is asked for.
  const calls = (number: string) =>
    reaches(number) ? Boolean(selectedLine?.voice) : isSystemDialerNumber(number);
  // Before a mobile may stand an extension, which works only in the office.
  const firstNumber =
    numbers.find((number) => reaches(number) || isEmergencyNumber(number)) ??
    numbers.find(isSystemDialerNumber);
  // The first usable number may be one for emergencies or the system dialer. If it isn't
  // reachable, the page may offer a call but neither a text nor a question.
  const answers = firstNumber !== undefined && reaches(firstNumber);
  // This is the most direct number whether or not it can be reached, so it may differ from
  // `firstNumber`.
  const [savedNumber] = numbers;
  // Any state other than 'all' shows the switch as off. For the block list, `notBlocked` names the
  // numbers that are still missing.
  const isListed = (list: readonly string[]) => numberListState(list, resolvedNumbers) === 'all';

  /** A save that waited its turn is still for this account: Personal's phone runs on, a shared one's doesn't. */
  function ownPhone(): PersonalVizez {
    // `phone` dates from a render and may be older than the save, so the store is asked now. In a
    // shared account the identity has to be the one the card was drawn with; otherwise this throws
    // before anything is written to the account that has taken its place.
    const now = store.get();
    if (!phone.isShared) return personalOf(now);
    if (now.workspaceIdentity === phone.workspaceIdentity) return now;
    throw new Error('This account changed. Open the contact again.');
  }

  return {
    contact,
    name,
    model,
    lines,
    connected,
    lineChoice,
    selectedLine,
    lineNote: lineNote(selectedLine),
    callFrom: selectedLine ? `Call from ${lineMark(selectedLine).label}` : 'Call',
    /** Whether one of their numbers can be called. */
    calls,
    /** Whether one can be texted at all, on whichever line. */
    reaches,
    canCall: firstNumber !== undefined && calls(firstNumber),
    canMessage: Boolean(answers && selectedLine?.sms),
    canAsk: Boolean(answers && selectedLine?.voice),
    hasNumbers: resolvedNumbers.length > 0,
    favourite,
    followUpChecks,
    recording: {
      label: `${exceptionListTitle(mode)} calls`,
      listed: isListed(activeRecordingExceptions(callRecording)),
      // The position comes as an argument and not from `listed`, so the note can be worded for a
      // choice before it is saved.
      noteFor: (on: boolean) => contactRecordingNote(name, mode, on ? 'all' : 'none'),
    },
    callsBlocked: isListed(phone.callerBlockList.numbers),
    notBlocked: resolvedNumbers.filter((one) => !phone.callerBlockList.numbers.includes(one)),
    language: contact.assistantLanguage ?? 'default',
    /** A language is kept with Personal's contacts alone. */
    hasLanguage: !phone.isShared,
    subtitle: (separator: string) => contactSubtitle(contact, separator),
    actions: {
      ...reachActions(workspace, firstNumber, lineChoice.selectedLineId),
      ...settingActions(ownPhone, contact, (on) => (on ? resolvedNumbers : everyNumber), mode),
    },
    saveToVizez:
      savedNumber && !contactHasDeviceSource(contact)
        ? () => void saveToDevice(contact.name, savedNumber)
        : undefined,
    ...links,
  };
}

function useCardModel(phone: ReturnType<typeof selectPhone>, contactId: string) {
  const { account, isShared, contacts, names, calls, followUps, groups, lines } = phone;
  const { historicalLines } = phone;
  const [expiredAt, setExpiredAt] = useState(0);
  // `expiredAt` starts at 0, so the day clock counts at first. Once a deadline has reported a
  // later time, that one wins until the day clock overtakes it: with 1000 and 1500, `now` is 1500.
  const now = Math.max(useLocalDayClock(), expiredAt);
  // Kept apart from the model so that a new call or a tick of the clock doesn't resolve the
  // numbers again.
  const person = useMemo(() => {
    const contact = contacts.find(({ id }) => id === contactId);
    if (!contact) return undefined;
    const countries = countriesOf({ account: isShared ? undefined : account, lines });
    const saved = withoutOffices(contact, names);
    const resolvedNumbers = resolveContactNumbers(saved, countries);
    return {
      contact,
      countries,
      resolvedNumbers,
      everyNumber: everyContactNumber(saved, countries),
    };
  }, [account, contactId, contacts, isShared, lines, names]);
  const model = useMemo(
    () =>
      person &&
      contactCard({ ...person, names, calls, followUps, groups, lines, historicalLines, now }),
    [calls, followUps, groups, historicalLines, lines, names, now, person],
  );
  const deadline = model?.doneExpiresAt;
  // The model names the deadline, the clock reports its passing to `expiredAt`, and that moves
  // `now` and builds the model anew. If the new model has another deadline, the effect binds a new
  // clock after cleaning up the old one.
  useEffect(() => bindForegroundClock(createDeadlineClock(deadline, setExpiredAt)), [deadline]);
  return person && model && { ...person, model };
}

/** Somebody from several address books may have been starred in any of them. */
function useFavourite(contact: OwnerContactReplica | undefined, names: SavedNames) {
  const { toggleFavorite } = useWorkspaceActions();
  // People are compared by their entry in `names`, since copies from different address books have
  // different ids. The ids returned are the starred copies' own, which `toggle` needs to remove
  // each star.
  const starred = useWorkspaceShallow(({ favoriteContacts }) => {
    const person = contact && names.entryOf(contact).id;
    return favoriteContacts.filter((one) => names.entryOf(one).id === person).map(({ id }) => id);
  });
  const state = useWorkspaceShallow(({ favoritesState: { ready, error, retry } }) => ({
    ready,
    error,
    retry,
  }));
  return {
    ...state,
    favourite: starred.length > 0,
    toggle() {
      // Until the favourites are ready, an empty `starred` doesn't prove that there is no star,
      // and a tap could add one where it should remove it.
      if (!state.ready || !contact) return;
      // With stars on two copies both are toggled, since one left over would keep the page
      // starred. With none, only the contact shown gets a star.
      for (const id of starred.length > 0 ? starred : [contact.id]) {
        toggleFavorite(id, (saved) => (saved ? haptics.confirm() : haptics.reject()));
      }
    },
  };
}
