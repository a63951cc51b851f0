import type { DraftStorage, StoredSentText } from '@/data';
import { failedMessageStatuses, type MessageRecord } from '@/domain';
import { createStore } from '@/state';
import { newId } from '../session/newId';
import type { ConversationDrafts } from './conversationDrafts';

/** A text from the press on "Send" until the service's own record of it is shown. */
export type SentText = Omit<StoredSentText, 'returned'> & {
  /**
   * "checking": the answer was lost, and a read is to tell whether the text came. "interrupted": the
   * app was closed before that. "returned": it didn't come, and its words are back in their draft.
   */
  state: 'sending' | 'checking' | 'interrupted' | 'sent' | 'returned';
};

/** "unsent": the service has had nothing of it, so the same words may go out under the same id. */
export type SendOutcome = 'sent' | 'refused' | 'unsent';

/** No request is on its way for longer, and no two clocks are further apart. */
const DAY_MS = 24 * 3_600_000;

/** Words that weren't sent go before what has been written since. */
export const beforeTyped = (words: string, typed: string): string =>
  typed.trim() ? `${words}\n${typed}` : words;

/**
 * What was written behind words that have been sent, with the stop that ended them gone as well.
 * Nothing is when the words have become part of others: "10" of "10:30".
 */
function behind(words: string, text: string): string | undefined {
  const sent = words.trimEnd();
  if (!text.startsWith(sent)) return undefined;
  const rest = text.slice(sent.replace(/[.!?…]+$/, '').length);
  const ending = /^(?:[.!?…]+(?:\s+|$)|\s*(?:\n\s*|$))/.exec(rest);
  return ending ? rest.slice(ending[0].length) : undefined;
}

/** Its outcome is still to come. */
export const isUnderWay = ({ state }: SentText) => state !== 'sent' && state !== 'returned';

/** The texts on their way in every conversation of an account. */
export function createSentTexts(
  drafts: ConversationDrafts,
  storage: Pick<DraftStorage, 'readSent'>,
) {
  const store = createStore<readonly SentText[]>([]);
  /** All that were ever here: a late read of what is stored brings none of them back. */
  const known = new Set<string>();

  const inConversation = (key: string) =>
    store.get().filter(({ conversationKey }) => conversationKey === key);

  /** It won't come any more. */
  const isPast = ({ state, sentAt }: SentText) =>
    state === 'returned' && sentAt < Date.now() - DAY_MS;

  /** With a draft when that changes too. */
  function keep(namespace: string, key: string, texts: readonly SentText[], draft?: string) {
    const others = store.get().filter(({ conversationKey }) => conversationKey !== key);
    store.set([...others, ...texts]);
    const open = texts
      .filter(({ state }) => state !== 'sent')
      .map(({ state, ...text }) => ({ ...text, returned: state === 'returned' }));
    if (draft === undefined) drafts.storeSent(namespace, key, open);
    else drafts.set(namespace, key, draft, open);
  }

  function begin(key: string, text: string, id = newId()): SentText {
    known.add(id);
    return { id, conversationKey: key, text, sentAt: Date.now(), state: 'sending' };
  }

  function change(namespace: string, id: string, state: SentText['state'] | undefined) {
    const text = store.get().find((one) => one.id === id);
    if (!text || text.state === state) return;
    const texts = inConversation(text.conversationKey).flatMap((one) => {
      if (one !== text) return one;
      return state ? { ...one, state } : [];
    });
    keep(namespace, text.conversationKey, texts);
  }

  return {
    store,

    /** Takes a draft out to be sent. Nothing until it is known what became of the text before it. */
    send(namespace: string, key: string): SentText | undefined {
      const draft = drafts.textOf(key);
      const texts = inConversation(key);
      if (!draft.trim() || texts.some(isUnderWay)) return undefined;
      const returned = texts.filter(({ state }) => state === 'returned');
      const same = returned.find((one) => one.text.trim() === draft.trim());
      const text = begin(key, draft, same?.id ?? drafts.textIdOf(key));
      keep(namespace, key, [...texts.filter((one) => !returned.includes(one)), text], '');
      return text;
    },
    /** Words that were written elsewhere than in the conversation's own draft. */
    sendNew(namespace: string, key: string, words: string): SentText {
      const text = begin(key, words);
      keep(namespace, key, [...inConversation(key), text]);
      return text;
    },

    /** One that a view has ended upon is followed again. */
    resume: (namespace: string, id: string) => change(namespace, id, 'sending'),
    check: (namespace: string, id: string) => change(namespace, id, 'checking'),
    /** Words that weren't sent are kept elsewhere. */
    drop: (namespace: string, id: string) => change(namespace, id, undefined),

    /** Words that weren't sent go back into their draft. */
    finish(namespace: string, id: string, outcome: SendOutcome) {
      if (outcome === 'sent') return change(namespace, id, 'sent');
      const text = store.get().find((one) => one.id === id);
      if (!text) return;
      const key = text.conversationKey;
      const texts = inConversation(key).filter((one) => one !== text && one.state !== 'returned');
      // Refused, the same words are another text when they go out again.
      const nextId = outcome === 'refused' ? begin(key, text.text).id : id;
      const returned = { ...text, id: nextId, state: 'returned', failed: true } as const;
      keep(namespace, key, [...texts, returned], beforeTyped(text.text, drafts.textOf(key)));
    },

    /** The owner has erased the words that couldn't be sent, so there is nothing to tell any more. */
    forgetFailure(namespace: string, key: string) {
      const texts = inConversation(key);
      if (!texts.some(({ failed }) => failed)) return;
      keep(
        namespace,
        key,
        texts.map(({ failed: _, ...text }) => text),
      );
    },

    /**
     * Lets go of the texts that the service shows as its own. One can have come although its words are
     * back in their draft, which then keeps only what was written behind them. `upToDate` tells that
     * the records are all that the service has.
     */
    follow(namespace: string, records: readonly MessageRecord[], upToDate: boolean): void {
      // What Home tells of as not sent stays, and nothing is looked up for it any more.
      const texts = store.get().filter((text) => !(isPast(text) && text.failed));
      if (texts.length === 0) return;
      const since = Math.min(...texts.map(({ sentAt }) => sentAt)) - DAY_MS;
      const recent = records.slice(records.findLastIndex(({ createdAt }) => createdAt < since) + 1);
      for (const text of texts) {
        const { id, conversationKey: key, state } = text;
        const record = recent.findLast((one) => one.id.startsWith(id));
        if (state === 'sending' || !(record || (upToDate && isPast(text)))) continue;
        const hasFailed = record && failedMessageStatuses.includes(record.status);
        // Whoever sent it is about to hear so, and puts its words back.
        if (state === 'checking' && hasFailed) continue;
        const draft = drafts.textOf(key);
        const came = record && !hasFailed && state === 'returned';
        const left = came ? behind(text.text, draft) : undefined;
        const others = inConversation(key).filter((one) => one !== text);
        keep(namespace, key, others, left);
      }
    },

    /** Reads what was on its way when the app was closed. */
    async restore(namespace: string): Promise<void> {
      const stored = (await storage.readSent(namespace)).filter(({ id }) => !known.has(id));
      const texts = stored.map(({ returned, ...text }): SentText => {
        known.add(text.id);
        return { ...text, state: returned ? 'returned' : 'interrupted' };
      });
      if (texts.length > 0) store.set([...texts, ...store.get()]);
    },
  };
}
