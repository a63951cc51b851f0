/**
 * The form in which conversations hold the other side's number: "+" and digits only, however the
 * number was written. A sender may also have a name, like "BANK", which stays as it is.
 */
export function normalizeConversationNumber(peer: string): string {
  const text = peer.trim();
  const isName = /\p{L}/u.test(text) && !text.startsWith('+');
  return isName ? text : text.replace(/[^+\d]/g, '');
}

/** Names the exchange of texts and calls between one line and one other side. */
export function conversationKey(lineId: string, peer: string): string {
  return JSON.stringify([lineId, normalizeConversationNumber(peer)]);
}
