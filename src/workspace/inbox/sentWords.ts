import type { ConversationDraft } from '@/data';

/** Words that have been taken out of their draft to be sent. */
export type SentWords = {
  /** Begins the id of each text that they are sent as. */
  id: string;
  text: string;
  writtenAt: number;
  sentAt: number;
  /** Of the text that they are being sent as. */
  requestId?: string;
  /** "returned" are back at the head of their draft, and may have been sent all the same. */
  state: 'sending' | 'sent' | 'returned';
};

type Draft = Pick<SentWords, 'id' | 'text' | 'writtenAt'>;

/** Words that weren't sent go before what has been written since. */
export const beforeTyped = (words: string, typed: string): string =>
  typed.trim() ? `${words}\n${typed}` : words;

export const isAtHead = (words: string, text: string) => text.startsWith(`${words}\n`);
const afterHead = (words: string, text: string) => text.slice(words.length + 1);

export const returnedWords = (words: SentWords | undefined) =>
  words?.state === 'returned' ? words : undefined;

/**
 * Takes a draft out to be sent, or first the reply at its head that came back: under its own id it
 * can't go out twice. Nothing while the conversation has words on their way.
 */
export function takeWords(draft: Draft, before: SentWords | undefined) {
  if (before?.state === 'sending' || !draft.text.trim()) return undefined;
  const head = returnedWords(before);
  const { id, text, writtenAt } = head ?? draft;
  const words: SentWords = { id, text, writtenAt, sentAt: Date.now(), state: 'sending' };
  return { words, left: head ? afterHead(text, draft.text) : '' };
}

/** What is left of a draft without what has been sent after all, if any of it has. */
export function leftUnsent(
  { id, text }: Pick<Draft, 'id' | 'text'>,
  words: SentWords | undefined,
  isSent: (id: string) => boolean,
): string | undefined {
  if (words?.state === 'sending') return undefined;
  const head = returnedWords(words);
  if (head && isSent(head.id)) return afterHead(head.text, text);
  return isSent(id) ? '' : undefined;
}

/**
 * How a draft is stored until it is known what became of the words taken out of it: as if they were
 * still unsent. With others behind them they are its `head`, stored by itself as well.
 */
export function asUnsent(typed: string, typedAt: number | undefined, words: SentWords | undefined) {
  const open = words?.state === 'sent' ? undefined : words;
  const text = open?.state === 'sending' ? beforeTyped(open.text, typed) : typed;
  return text === open?.text
    ? { text, writtenAt: open.writtenAt, head: undefined }
    : { text, writtenAt: typedAt, head: open };
}

const HEAD = 'sent:';

/** Where the head of a draft is stored. */
export const headKey = (key: string) => `${HEAD}${key}`;
export const isHeadKey = (key: string) => key.startsWith(HEAD);

/** The words at the head of a stored draft, which may have been sent before the app was closed. */
export function storedWords(
  draft: ConversationDraft,
  head: ConversationDraft | undefined,
  idAt: (writtenAt: number) => string,
): SentWords | undefined {
  if (!head || !isAtHead(head.text, draft.text)) return undefined;
  const { text, updatedAt: at } = head;
  return { id: idAt(at), text, writtenAt: at, sentAt: at, state: 'returned' };
}
