/*
 * Gives React components the owner of the contacts search input and its current state.
 * `useSelectedInputOwner` makes an owner for a permit, account, scope and key, and selects it in
 * the same render. An owner handed down through the context is what `useContactsInputState`
 * subscribes to. Each owner can ask back whether it is still the selected one, so a replaced owner
 * gets false.
 */
import { randomUUID } from 'expo-crypto';
import { createContext, useContext, useMemo, useState, useSyncExternalStore } from 'react';
import type { PersonalDisplayPermit } from '@/api';
import { createContactsInputOwner, type ContactsInputOwner } from './contactsInputOwner';
import { emptyContactsInputState, type ContactsInputState } from './contactsInputRecords';

export const ContactsInputContext = createContext<ContactsInputOwner | null>(null);

export function useContactsInputOwner(): ContactsInputOwner | null {
  return useContext(ContactsInputContext);
}

export function useContactsInputState(): ContactsInputState {
  return useOwnerState(useContactsInputOwner());
}

/**
 * `getSnapshot` has to return the same object every time: `useSyncExternalStore` compares
 * snapshots by identity, and a fresh object would make it render again without end.
 */
const noOwner = { subscribe: () => () => {}, getSnapshot: () => emptyContactsInputState };

export function useOwnerState(owner: ContactsInputOwner | null): ContactsInputState {
  const { subscribe, getSnapshot } = owner ?? noOwner;
  return useSyncExternalStore(subscribe, getSnapshot);
}

export type ContactsInputSelection = ReturnType<typeof createContactsInputSelection>;

/** Names the one owner that may answer. */
export function createContactsInputSelection() {
  let selected: { key: string; owner: ContactsInputOwner | null } = { key: '', owner: null };
  return {
    select(key: string, owner: ContactsInputOwner | null): void {
      selected = { key, owner };
    },
    isSelected: (key: string, owner: ContactsInputOwner | null) =>
      selected.key === key && selected.owner === owner,
  };
}

/** The owner for what `key` names; none without a permit. */
export function useSelectedInputOwner(
  permit: PersonalDisplayPermit | null,
  accountId: string,
  scope: string,
  key: string,
): ContactsInputOwner | null {
  const [selection] = useState(createContactsInputSelection);
  const owner = useMemo(() => {
    if (!permit) return null;
    const made: ContactsInputOwner = createContactsInputOwner({
      permit,
      accountId,
      scope,
      // `made` is read only when this is called. A call while `createContactsInputOwner` is still
      // running would throw, because the constant has no value yet.
      isSelected: (): boolean => selection.isSelected(key, made),
      createTicket: randomUUID,
    });
    return made;
  }, [accountId, key, permit, scope, selection]);
  // While drawing: an owner that is asked before it is selected dies at once.
  selection.select(key, owner);
  return owner;
}
