/*
 * Gathers people, filters, attention and the clock, derives the rows from them and hands these to
 * ConversationList with two press handlers. Replies under way are merged into the settled people
 * first, so the rows, the unassigned count and the conversation that a press opens all rest on the
 * same list.
 */
import { memo, useMemo, useState } from 'react';
import {
  createRowReuse,
  homeOwnershipCounts,
  resumedConversation,
  useRowClock,
  type HomeRow,
} from '@/presentation';
import { useLatestHandler } from '@/state';
import {
  selectPeople,
  useInboxActions,
  useInboxFilter,
  useUnsentReplies,
  useVizezShallow,
  useVizezState,
  useWorkspaceActions,
  withRepliesUnderWay,
} from '@/workspace';
import { ConversationList } from './ConversationList';
import { useHomeAttention } from './useHomeAttention';
import { useHomeOwnership } from './useHomeOwnership';

/** Decides who is on Home and what a press on their row does. */
export const NativeHome = memo(function NativeHome() {
  const settled = useVizezState(selectPeople);
  const unsent = useUnsentReplies();
  const people = useMemo(() => withRepliesUnderWay(settled, unsent), [settled, unsent]);
  const known = useVizezShallow(({ lines, historicalLines }) => ({ lines, historicalLines }));
  const now = useRowClock(people);
  const filter = useInboxFilter();
  const attention = useHomeAttention();
  const { control, ownership } = useHomeOwnership();

  // The factory runs once, on the first render. The function it makes then serves this list for as
  // long as it is mounted, so what it keeps between calls isn't lost.
  const [reuse] = useState(createRowReuse);
  // A new context builds the rows again, and a new value of now is enough for that. The parts are
  // memoised so that other renders leave it alone.
  const context = useMemo(
    () => ({ query: '', filter, ...known, ...attention, ownership, now }),
    [attention, filter, known, now, ownership],
  );
  const rows = useMemo(() => reuse(people, context), [context, people, reuse]);
  const unassigned = useMemo(
    () => (ownership ? homeOwnershipCounts(people, ownership, attention).unassigned : 0),
    [attention, ownership, people],
  );

  const { callContact, openConversation } = useWorkspaceActions();
  const { unsentTexts } = useInboxActions();
  const open = useLatestHandler((row: HomeRow) => {
    // Unsent texts are read at the press and not while rendering, so a draft typed since then
    // counts. Without a conversation, or without a line for it, the press does nothing.
    const conversation = resumedConversation(row, people, unsentTexts(), known.lines);
    if (conversation?.lineId) openConversation(conversation.number, conversation.lineId);
  });
  const call = useLatestHandler((number: string, lineId: string) => {
    // A call needs a current line with voice. One that is known only from historicalLines, or that
    // has no voice, makes the press do nothing.
    if (known.lines.some(({ id, voice }) => id === lineId && voice)) callContact(number, lineId);
  });

  return (
    <ConversationList
      rows={rows}
      filter={filter}
      ownership={control}
      unassigned={unassigned}
      onOpen={open}
      onCall={call}
    />
  );
});
