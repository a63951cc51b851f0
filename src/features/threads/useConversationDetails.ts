/*
 * Joins names, lines and contact groups into one record about a conversation, from which
 * useConversationActions decides what to offer. The line is looked up twice: among the current
 * lines for what can be done now, and through useKnownLine, which finds former lines too, for the
 * saved name.
 */
import { useMemo } from 'react';
import {
  conversationPersonName,
  formatVizezNumber,
  isNumberName,
  isReachableNumber,
  isWithheldNumber,
} from '@/domain';
import { conversationKey } from '@/presentation';
import { selectConversationName, useVizezShallow, useVizezState } from '@/workspace';
import { useKnownLine } from './useLineMark';

export type ConversationDetails = ReturnType<typeof useConversationDetails>;

/** Who a conversation is with, and what its line allows. */
export function useConversationDetails(number: string, lineId: string) {
  const key = conversationKey(lineId, number);
  // The selector is kept for as long as the key stays the same, instead of being built anew at
  // each render.
  const storedName = useVizezState(useMemo(() => selectConversationName(key), [key]));
  const historyLine = useKnownLine(lineId);
  const { names, lines, connected, loading, groups } = useVizezShallow((vizez) => ({
    names: vizez.names,
    lines: vizez.lines,
    connected: vizez.connected,
    loading: vizez.loading,
    groups: vizez.contactGroups.groups,
  }));

  return useMemo(() => {
    const activeLine = lines.find(({ id }) => id === lineId);
    // Undefined for a number that isn't saved. A saved entry without a contact makes sharedNumber
    // true.
    const saved = names.of(number, historyLine);
    const name = storedName ?? conversationPersonName({ contactName: saved?.name, number });
    // The name may turn out to be a bare number. It is then formatted, and separateNumber stays
    // out, as it would say the same twice.
    const unnamed = isNumberName(name);
    const reachable = isReachableNumber(number);
    return {
      name: unnamed ? formatVizezNumber(name) : name,
      /** Shown beside a name that is not the address book's. */
      separateNumber:
        unnamed || saved?.name || name === number || isWithheldNumber(number)
          ? undefined
          : formatVizezNumber(number),
      loading,
      lines,
      activeLine,
      historyLine,
      isSaved: saved !== undefined,
      contact: saved?.contact,
      sharedNumber: saved !== undefined && !saved.contact,
      detail:
        (saved?.isFurther && saved.numberLabel) ||
        saved?.contact?.organization?.trim() ||
        groups.find(({ numbers }) => numbers.includes(number))?.name ||
        saved?.numberLabel,
      reachable,
      canCallFromLine: connected && Boolean(activeLine?.voice) && reachable,
    };
  }, [connected, groups, historyLine, lineId, lines, loading, names, number, storedName]);
}
