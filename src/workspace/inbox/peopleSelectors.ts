/*
 * Turns the phone's lines, messages, calls, names and read markers into conversations, and those
 * into people. Each step sits in a memo cell of one shared set, so selectors that ask for the same
 * thing reuse its result while the inputs stay the same. Calls take two paths: a stable version
 * goes into the people, and what is newer is laid over them just for the search and for a single
 * person's thread. Words added to a live call therefore don't rebuild the list.
 */
import { isConversationUnread, type CallFollowUp, type ConversationRead } from '@/domain';
import {
  createConversationProjector,
  createPeopleCalls,
  createPeopleProjector,
  conversationNames,
  personWith,
  type ContactNames,
  type PersonThread,
  type ProjectedConversation,
} from '@/presentation';
import { memoCell, shareStructure } from '@/state';
import { workspaceSyncStatus } from '../phone/phoneSelectors';
import type { PersonalVizez } from '../phone/vizezModel';
import { readsByKey } from '../settings/restoredReads';
import { mapKeepingList, newerCalls, withCurrentCalls, type NewerCalls } from './currentCalls';
import { visibleMessages } from './visibleMessages';

/** What of the phone the people are made of. */
export type PeopleSources = Pick<
  PersonalVizez,
  | 'lines'
  | 'historicalLines'
  | 'messages'
  | 'calls'
  | 'names'
  | 'callerBlockList'
  | 'conversationReads'
  | 'callSurfaceScope'
>;

type Lines = Pick<PeopleSources, 'lines' | 'historicalLines'>;

/** Every selector runs at every change of the phone. They share these, so that work is done once. */
function createCells() {
  // Made outside the cell, so that one projector serves all its runs and lasts as long as this set
  // of cells.
  const projectConversations = createConversationProjector();
  return {
    allLines: memoCell((lines: Lines['lines'], gone: Lines['historicalLines']) => [
      ...lines,
      ...gone,
    ]),
    stableCalls: createPeopleCalls(),
    newerCalls: memoCell(newerCalls),
    contactNames: memoCell(conversationNames),
    conversations: memoCell(
      (
        history: PeopleSources['messages'],
        calls: PeopleSources['calls'],
        contactNames: ContactNames,
      ) => projectConversations({ history, calls, contactNames }),
    ),
    reads: memoCell(readsByKey),
    unreadTest: memoCell(createUnreadTest),
    people: memoCell(createPeopleProjector()),
    searchablePeople: memoCell((people: readonly PersonThread[], newer: NewerCalls) =>
      mapKeepingList(people, (person) => withCurrentCalls(person, newer)),
    ),
    followUps: memoCell(
      (followUps: readonly CallFollowUp[]): ReadonlyMap<string, CallFollowUp> =>
        new Map(followUps.map((followUp) => [followUp.callId, followUp])),
    ),
  };
}

let cells = createCells();

/**
 * Selectors look up `cells` when they run, so the next run already works with the empty set. Cells
 * that a screen's own selector has made for its key aren't part of the set and stay as they are.
 */
export function forgetInboxProjections(): void {
  cells = createCells();
}

/**
 * Keyed by the conversation object: one that is projected anew is judged anew, and an entry can be
 * collected once nothing else holds its conversation.
 */
const verdicts = new WeakMap<
  ProjectedConversation,
  { marker?: ConversationRead; unread: boolean }
>();

/** Reading one conversation brings new markers; the others' texts are not gone through again. */
function createUnreadTest(reads: ReadonlyMap<string, ConversationRead>) {
  return (conversation: ProjectedConversation) => {
    const marker = reads.get(conversation.key);
    const known = verdicts.get(conversation);
    // Markers are compared by identity. A conversation without one has a verdict with an undefined
    // marker, so `known` has to be checked first to tell that from having no verdict yet.
    if (known && known.marker === marker) return known.unread;
    const unread = isConversationUnread(conversation.incoming, marker);
    verdicts.set(conversation, { marker, unread });
    return unread;
  };
}

/** The active lines, and then those that are gone. */
export const selectAllLines = (vizez: Lines) => cells.allLines(vizez.lines, vizez.historicalLines);

const stableCallsOf = (vizez: PeopleSources) =>
  cells.stableCalls(vizez.calls, vizez.callSurfaceScope);
/**
 * Compares with the same stable list that the people are made from. With another list, words could
 * be missing from both or be laid over the wrong state.
 */
const newerCallsOf = (vizez: PeopleSources) => cells.newerCalls(vizez.calls, stableCallsOf(vizez));

/**
 * `visibleMessages` is called outside the cells, so the conversations are reused only while it
 * returns the same list for the same messages and block list.
 */
function conversationsOf(vizez: PeopleSources) {
  return cells.conversations(
    visibleMessages(vizez.messages, vizez.callerBlockList),
    stableCallsOf(vizez),
    cells.contactNames(vizez.names, selectAllLines(vizez)),
  );
}

/** Newest first. The same list for as long as only a live call's words change. */
export function selectPeople(vizez: PeopleSources): readonly PersonThread[] {
  // New markers give a new test function, and it is this changed argument that has the people
  // projected again. The verdicts keep that cheap for conversations whose marker is the same.
  const isUnread = cells.unreadTest(cells.reads(vizez.conversationReads));
  return cells.people(conversationsOf(vizez), vizez.names, selectAllLines(vizez), isUnread);
}

export function selectSearchablePeople(vizez: PeopleSources): readonly PersonThread[] {
  // When no call is newer than its stable version, this is the very list that `selectPeople`
  // returns.
  return cells.searchablePeople(selectPeople(vizez), newerCallsOf(vizez));
}

/** By call id. */
export const selectFollowUps = (vizez: PersonalVizez) => cells.followUps(vizez.callFollowUps);

/** Read it with `useVizezShallow`. */
export function selectHomeContext(vizez: PersonalVizez) {
  // The object is new at each call, even if all its fields are the same. Compared by reference it
  // would look changed every time, hence the shallow comparison.
  return {
    lines: vizez.lines,
    historicalLines: vizez.historicalLines,
    followUps: selectFollowUps(vizez),
    reads: cells.reads(vizez.conversationReads),
    connected: vizez.connected,
    hasLines: vizez.lines.length > 0,
    firstNumberReady: vizez.hydrationState === 'fresh',
    historyUnavailable: vizez.historyUnavailable,
    syncStatus: workspaceSyncStatus(vizez),
  };
}

// A screen makes each of the following once for its key, and keeps it.

export function selectConversationName(key: string) {
  // The cell lives in this closure, so a selector made anew for each render would start empty and
  // search the conversations again each time.
  const nameIn = memoCell(
    (conversations: readonly ProjectedConversation[]) =>
      conversations.find((conversation) => conversation.key === key)?.name,
  );
  return (vizez: PeopleSources) => nameIn(conversationsOf(vizez));
}

export function selectPersonKeyFor(number: string, lineId: string) {
  // Lines that are gone are searched as well, so an old conversation still finds its line. For an
  // id that is in neither list, `personWith` gets undefined as the line.
  const keyOf = memoCell(
    (names: PeopleSources['names'], lines: ReturnType<typeof selectAllLines>) =>
      personWith(
        names,
        number,
        lines.find((line) => line.id === lineId),
      ).key,
  );
  return (vizez: PeopleSources) => keyOf(vizez.names, selectAllLines(vizez));
}

export function selectPersonThread(key: string) {
  // The thread that was handed out last, from which the next one takes over what hasn't changed.
  let previous: PersonThread | undefined;
  // The search by key is a step of its own: it runs when the list of people changes, and not for
  // each new word of a live call.
  const personIn = memoCell((people: readonly PersonThread[]) =>
    people.find((person) => person.key === key),
  );
  // Newer words of any call run this again, even for a person who has no part in it. Parts that
  // come out equal stay the same objects, so a view of them sees no change.
  const threadOf = memoCell((person: PersonThread | undefined, newer: NewerCalls) => {
    previous = shareStructure(previous, person && withCurrentCalls(person, newer));
    return previous;
  });
  return (vizez: PeopleSources) => threadOf(personIn(selectPeople(vizez)), newerCallsOf(vizez));
}
