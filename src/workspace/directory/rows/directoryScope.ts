/** Names whose contacts a directory holds. Empty while none can be shown. */
export function contactDirectoryScope(
  accountId: string,
  contextKey: string,
  workspaceIdentity: string,
): string {
  return workspaceIdentity && JSON.stringify([accountId, contextKey, workspaceIdentity]);
}

/** A selection counts only in the directory in which it was made. */
export function currentDirectoryContact<Contact extends { id: string }>(
  scope: string,
  selection: { scope: string; id: string },
  contacts: readonly Contact[],
): Contact | undefined {
  if (!scope || selection.scope !== scope || !selection.id) return undefined;
  return contacts.find(({ id }) => id === selection.id);
}
