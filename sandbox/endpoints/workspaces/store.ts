/*
 * Implements the directory's store on top of the sandbox's accounts: a shared workspace is an
 * account that has a document, and both go by the same id. `save` and `create` check and write
 * without awaiting anything in between, so two changes at once can't slip between each other's
 * steps.
 */
import type { WorkspaceDirectoryStore } from '@/domain/accounts/workspaces/directoryStore';
import {
  defaultSharedCallRoutingSettings,
  defaultWorkspaceAvailability,
} from '@/domain/accounts/workspaces/sharedWorkspaceDefaults';
import { resolveContactNumber } from '@/domain/contacts/numberResolution';
import type { Account } from '../../account';
import type { Service } from '../../endpoint';
import { numbersOf } from '../numbers/workspaceNumbers';
import { settingsOf } from '../settings';
import { documentOf } from './document';

/** Keeps the shared workspaces of a sandbox, each with the account whose phone it is. */
export function workspaceStore({ accounts }: Service): WorkspaceDirectoryStore {
  const documentWith = (id: string) => {
    const account = accounts.get(id);
    return account && documentOf(account).current;
  };
  return {
    list: async () =>
      [...accounts.values()].flatMap((account) => documentOf(account).current ?? []),
    load: async (id) => documentWith(id),
    // Ids without an account or a name are left out of the map.
    people: async (ids) =>
      new Map(
        ids.flatMap((id) => {
          const name = accounts.get(id)?.name;
          return name ? [[id, name]] : [];
        }),
      ),
    inventory: async (id) => {
      const account = accounts.get(id);
      return account ? numbersOf(account).lines : [];
    },
    recipient: async (contact) => {
      const number = resolveContactNumber(contact, 'US');
      const email = contact.toLowerCase();
      // An account may have no number, and a contact such as an email may yield none. Without the
      // check for undefined, those two would count as a match.
      const isMeant = (account: Account) =>
        account.email === email || (number !== undefined && account.vizezNumber === number);
      return [...accounts.values()].find(isMeant)?.id;
    },
    save: async (document, expectedRevision) => {
      const account = accounts.get(document.state.id);
      // If two saves both expect revision 4 and the first stores 5, the second finds 5 and gets
      // false, with nothing written.
      if (!account || documentOf(account).current?.state.revision !== expectedRevision)
        return false;
      documentOf(account).current = document;
      // The account carries the name as well, so it has to follow the document.
      account.name = document.state.name;
      return true;
    },
    create: async (document) => {
      const { id, name } = document.state;
      // An id already taken is reported and its account left untouched.
      if (accounts.has(id)) return false;
      const account: Account = { id, name };
      accounts.set(id, account);
      documentOf(account).current = document;
      const settings = settingsOf(account);
      settings.routingSettings = defaultSharedCallRoutingSettings;
      settings.ownerAvailability = defaultWorkspaceAvailability(document.state);
      return true;
    },
  };
}
