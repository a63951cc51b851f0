/** The name for the person of a conversation: the contact's, else one that a call brought, else the number. */
export function conversationPersonName({
  contactName,
  callNames = [],
  number,
}: {
  contactName?: string;
  callNames?: readonly (string | undefined)[];
  number: string;
}): string {
  const names = callNames.map((name) => name?.trim()).filter((name) => name && !isNumberName(name));
  return contactName?.trim() || names[0] || number;
}

/** Whether a name is only a number, as calls bring it for callers without one. */
export function isNumberName(name: string): boolean {
  return /^[+\d][\d\s().-]*$/.test(name.trim());
}
