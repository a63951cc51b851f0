/**
 * Holds the texts of a contact directory and whether device import is offered, chosen by whether
 * the account is shared.
 */
export type DirectoryPresentation = {
  importAvailable: boolean;
  emptyMessage: string;
  consentText: string;
};

/** What differs between the directory of Personal and that of a shared account. */
export function contactDirectoryPresentation(
  shared: boolean,
  accountName?: string,
): DirectoryPresentation {
  if (!shared) {
    return {
      importAvailable: true,
      emptyMessage: 'Add a contact or import from this device.',
      consentText:
        'Device imports stay on this device. Contacts you add here are saved to your phone service.',
    };
  }
  // `||` also catches the empty string that trimming leaves: a name of two spaces gives "Add a
  // contact to this account."
  const name = accountName?.trim() || 'this account';
  return {
    importAvailable: false,
    emptyMessage: `Add a contact to ${name}.`,
    consentText: `Contacts added here are shared with ${name}. Device imports stay in Personal.`,
  };
}
