/**
 * The text by which e-mail addresses are compared, or none for a text that is no address. Only the
 * domain is folded to lower case: before the at sign capitals may tell two mailboxes apart.
 */
export function contactEmailKey(email: string): string | undefined {
  const address = email.trim();
  const at = address.lastIndexOf('@');
  if (at <= 0 || at === address.length - 1 || /\s/.test(address)) return undefined;
  const domain = address.slice(at + 1);
  const folded = domain.toLowerCase();
  // A text as it came is quicker to compare than one put together, and books hold thousands.
  return folded === domain ? address : address.slice(0, at + 1) + folded;
}
