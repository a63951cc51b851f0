import { useMemo } from 'react';
import {
  conversationPersonName,
  formatVizezNumber,
  isNumberName,
  isReachableNumber,
  isWithheldNumber,
} from '@/domain';
import {
  conversationKey,
  indexContactNames,
  isSharedContactNumber,
  matchingContactsForLine,
} from '@/presentation';
import { selectConversationName, useVizezShallow, useVizezState } from '@/workspace';
import { useKnownLine } from './useLineMark';

export type ConversationDetails = ReturnType<typeof useConversationDetails>;

/** Who a conversation is with, and what its line allows. */
export function useConversationDetails(number: string, lineId: string) {
  const key = conversationKey(lineId, number);
  const storedName = useVizezState(useMemo(() => selectConversationName(key), [key]));
  const historyLine = useKnownLine(lineId);
  const { contacts, lines, connected, loading, groups } = useVizezShallow((vizez) => ({
    contacts: vizez.contacts,
    lines: vizez.lines,
    connected: vizez.connected,
    loading: vizez.loading,
    groups: vizez.contactGroups.groups,
  }));

  return useMemo(() => {
    const activeLine = lines.find(({ id }) => id === lineId);
    const ownLines = historyLine ? [historyLine] : [];
    const contactMatches = matchingContactsForLine(contacts, number, historyLine);
    const contact = contactMatches.length === 1 ? contactMatches[0] : undefined;
    const contactName = indexContactNames(contactMatches, ownLines).get(key);
    const name = storedName ?? conversationPersonName({ contactName, number });
    const unnamed = isNumberName(name);
    const reachable = isReachableNumber(number);
    return {
      name: unnamed ? formatVizezNumber(name) : name,
      /** Shown beside a name that is not the address book's. */
      separateNumber:
        unnamed || contactName || name === number || isWithheldNumber(number)
          ? undefined
          : formatVizezNumber(number),
      loading,
      lines,
      activeLine,
      historyLine,
      contactMatches,
      contact,
      sharedNumber: isSharedContactNumber(contacts, number, ownLines),
      detail:
        contact?.organization?.trim() ||
        groups.find(({ numbers }) => numbers.includes(number))?.name,
      reachable,
      canCallFromLine: connected && Boolean(activeLine?.voice) && reachable,
    };
  }, [connected, contacts, groups, historyLine, key, lineId, lines, loading, number, storedName]);
}
