import { numberText } from '../base/numberText';
import { isWithheldNumber } from '../contacts/identity/conversationPersonName';

// Named once: the phone's engine builds a pattern anew each time it meets one inside a function.
const plainNumber = /^\+?\d+$/;
const letter = /\p{L}/u;
const separators = /[^+\d]/g;
const withheld = 'anonymous';

/**
 * The form in which conversations hold the other side's number: "+" and digits only, however the
 * number was written. A sender may also have a name, like "BANK", which stays as it is. Whoever
 * withholds the number shares one conversation, and that needs a text to be found by.
 */
export function normalizeConversationNumber(peer: string): string {
  if (plainNumber.test(peer)) return peer;
  const text = peer.trim();
  if (isWithheldNumber(text)) return withheld;
  const isName = letter.test(text) && !text.startsWith('+');
  return isName ? text : numberText(text).replace(separators, '') || withheld;
}

/** Names the exchange of texts and calls between one line and one other side. */
export function conversationKey(lineId: string, peer: string): string {
  return JSON.stringify([lineId, normalizeConversationNumber(peer)]);
}

export function readConversationKey(key: string): { lineId: string; number: string } {
  const [lineId, number]: [string, string] = JSON.parse(key);
  return { lineId, number };
}
