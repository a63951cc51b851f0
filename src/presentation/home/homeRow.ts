import { conversationKey, isReachableNumber } from '@/domain';
import type { ProjectedConversation } from '../conversations/conversation';
import type { PersonThread } from '../conversations/projectPeople';
import { compactLineIdentity, lineIdentity } from '../lines/lineLabels';
import { type LineMark, lineMark } from '../lines/lineMark';
import { linesById } from '../lines/linesById';
import { type ConversationRow, conversationRow } from '../previews/conversationRow';
import { perObject } from '../reuse/perObject';
import { joinPresent } from '../words/phrases';
import { rowDisplayName } from './formattedNumbers';
import { createRowReuse, type HomeEntry, type HomeRowContext } from './homeEntries';
import type { RowAttribution } from './ownership';

/** One row for all of a person's conversations. Its `key` is the person's. */
export type HomeRow = ConversationRow & {
  conversationKey: string;
  contactId?: string;
  /** Tells this from the other rows of that name. */
  numberLabel?: string;
  unreadCount: number;
  attribution?: RowAttribution;
  /** Every line that the person has been in touch with. */
  lines: readonly LineMark[];
};

/** Words an entry, once. Call it for the rows that are drawn. */
export const homeRow: (entry: HomeEntry) => HomeRow = perObject((entry: HomeEntry) => {
  const { key, person, shown, name, contactId, unreadCount, attribution, liveLine } = entry;
  const known = linesById([...entry.lines, ...entry.historicalLines]);
  const line = known.get(shown.lineId);
  const current = entry.lines.find(({ id }) => id === shown.lineId);
  const lineText = (identity: typeof lineIdentity) =>
    `${directionWord(shown)} ${!line && shown.line ? shown.line : identity(line)}`;
  const lineIds = new Set(person.conversations.map(({ lineId }) => lineId));
  return {
    ...conversationRow(shown, {
      query: entry.query,
      line: lineText(compactLineIdentity),
      lineFull: lineText(lineIdentity),
      active: current !== undefined,
      voiceAvailable:
        current?.voice === true && entry.directCalling !== false && isReachableNumber(shown.number),
      unread: unreadCount > 0,
      followUp: entry.followUp,
      now: entry.now,
    }),
    ...(liveLine && { previewLine: liveLine, preview: liveLine.text, missed: false }),
    key,
    conversationKey: shown.key,
    contactId,
    name,
    numberLabel: person.numberLabel,
    unreadCount,
    attribution,
    lines: [...lineIds].flatMap((id) => lineMark(known.get(id)) ?? []),
  };
});

function directionWord({ messages }: ProjectedConversation): 'To' | 'From' {
  const latest = messages.at(-1);
  const incoming = latest?.call ? latest.call.incoming : latest?.outgoing === false;
  return incoming ? 'To' : 'From';
}

/** Words every row at once, newest first. A long list keeps entries instead: see `createRowReuse`. */
export function personRows(people: readonly PersonThread[], context: HomeRowContext): HomeRow[] {
  return createRowReuse()(people, context).map(homeRow);
}

type Titled = Pick<HomeRow, 'name' | 'numberLabel' | 'unreadCount'>;

/** `rest` is what must not be cut off with a long name. */
export function homeRowTitleParts({ name, numberLabel, unreadCount }: Titled) {
  const parts = [numberLabel && `· ${numberLabel}`, unreadCount > 1 && `(${unreadCount})`];
  return { name: rowDisplayName(name), rest: joinPresent(parts, ' ') };
}

export function spokenRowName({ name, numberLabel }: Omit<Titled, 'unreadCount'>): string {
  return joinPresent([rowDisplayName(name), numberLabel], ', ');
}

export function homeRowTitle(row: Titled): string {
  const { name, rest } = homeRowTitleParts(row);
  return joinPresent([name, rest], ' ');
}

export function showsUnreadMessage(row: Pick<HomeRow, 'unread' | 'activity'>): boolean {
  return row.unread && row.activity.kind === 'message';
}

/** What a press on a row opens: a reply that was left half written comes before what the row shows. */
export function resumedConversation(
  row: { key: string; conversationKey?: string },
  people: readonly PersonThread[],
  drafts: Readonly<Record<string, string>>,
  lines: readonly { id: string }[],
): Pick<ProjectedConversation, 'number' | 'lineId'> | undefined {
  const person = people.find(({ key }) => key === row.key);
  if (!person) return undefined;
  const { conversations, numbers } = person;
  // A reply may have been moved to a line on which nothing has been exchanged with them.
  const anywhere = numbers.flatMap((number) =>
    lines.map(({ id: lineId }) => ({ key: conversationKey(lineId, number), number, lineId })),
  );
  return (
    [...conversations, ...anywhere].find(({ key }) => drafts[key]?.trim()) ??
    conversations.find(({ key }) => key === (row.conversationKey ?? key))
  );
}
