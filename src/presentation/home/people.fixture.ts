import type { MessageRecord, OwnerContactReplica } from '@/domain';
import type { PresentedCall } from '../calls/presentedCall';
import { accountNames } from '../contacts/savedNames';
import { conversationNames } from '../conversations/conversationNames';
import { projectConversations } from '../conversations/projectConversations';
import { projectPeople } from '../conversations/projectPeople';
import { london, noon, work } from '../records.fixture';
import { unreadMessages } from './attention';
import type { HomeRowContext } from './homeEntries';

export const lines = [
  { ...work, voice: true },
  { ...london, voice: false },
];

export function peopleOf(
  history: MessageRecord[],
  calls: PresentedCall[] = [],
  contacts: OwnerContactReplica[] = [],
) {
  const names = accountNames({ contacts, lines });
  const contactNames = conversationNames(names, lines);
  const conversations = projectConversations({ history, calls, contactNames });
  return projectPeople(conversations, names, lines, () => false);
}

/** Nothing has been read, and nothing is to be followed up. */
export const everyone: HomeRowContext = {
  query: '',
  filter: 'All',
  lines,
  historicalLines: [],
  unreadCount: (conversation) => unreadMessages(conversation),
  followUpFor: () => undefined,
  now: noon,
};
