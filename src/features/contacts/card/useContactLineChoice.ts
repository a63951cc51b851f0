import { useMemo, useState } from 'react';
import { recentConversationLine } from '@/presentation';
import { visibleMessages, type VizezModel } from '@/workspace';

type Choice = { contactId: string; lineId: string };
type Phone = Pick<
  VizezModel,
  'lines' | 'selectedLineId' | 'messages' | 'callerBlockList' | 'calls'
>;

/** What was chosen on the card, else the line the owner came from, else the usual one. */
export function selectedContactLineId(
  choice: Choice | undefined,
  contactId: string,
  lineIds: ReadonlySet<string>,
  fallbackLineId: string | undefined,
  originatingLineId?: string,
): string {
  const own = choice?.contactId === contactId ? choice.lineId : undefined;
  return [own, originatingLineId].find((id) => id && lineIds.has(id)) ?? fallbackLineId ?? '';
}

/** The line that a card calls and texts from. The phone's selected line stays as it is. */
export function useContactLineChoice(
  contactId: string,
  number: string,
  { lines, selectedLineId, messages, callerBlockList, calls }: Phone,
  originatingLineId?: string,
) {
  const [choice, setChoice] = useState<Choice>();
  const recentLineId = useMemo(() => {
    const usual = lines.find(({ id }) => id === selectedLineId) ?? lines[0];
    const texts = visibleMessages(messages, callerBlockList);
    return recentConversationLine(number, lines, texts, calls, usual?.id);
  }, [callerBlockList, calls, lines, messages, number, selectedLineId]);
  const ids = new Set(lines.map(({ id }) => id));
  return {
    selectedLineId: selectedContactLineId(choice, contactId, ids, recentLineId, originatingLineId),
    selectLineId: (lineId: string) => setChoice({ contactId, lineId }),
  };
}
