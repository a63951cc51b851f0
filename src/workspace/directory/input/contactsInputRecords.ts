import { isDirectoryFilterId } from '../rows/directoryFilters';

export type ContactsInputState = {
  /** A native search field is attached and owns the search. */
  managed: boolean;
  query: string;
  favoritesOnly: boolean;
  filter: string;
  editing: boolean;
  /** Of the last event that was accepted. */
  eventSequence: number;
};

export const emptyContactsInputState: ContactsInputState = {
  managed: false,
  query: '',
  favoritesOnly: false,
  filter: 'all',
  editing: false,
  eventSequence: 0,
};

/** What the native views stamp their events with. */
export type ContactsInputNativeBinding = {
  scope: string;
  inputTicket: string;
  inputGeneration: number;
  rendererTicket: string;
  nativeTag: number;
};

export type ContactsInputEvent = ContactsInputNativeBinding &
  Omit<ContactsInputState, 'managed' | 'filter'> & { filter?: string };

/** One mounted native search field, with the ticket that was drawn for this mounting. */
export type ContactsInputRenderer = { view: { nativeTag?: unknown }; ticket: string };

export function supportsDirectoryInputProtocol(version: unknown): boolean {
  return version === 2 || version === 3;
}

/** The state that an event reports; nothing when one of its fields is not what it should be. */
export function reportedInputState(
  event: Readonly<Record<string, unknown>>,
): ContactsInputState | undefined {
  const { query, favoritesOnly, editing, eventSequence } = event;
  const { filter = favoritesOnly ? 'favorites' : 'all' } = event;
  const isValid =
    typeof query === 'string' &&
    typeof favoritesOnly === 'boolean' &&
    typeof editing === 'boolean' &&
    isPositiveInteger(eventSequence) &&
    isDirectoryFilterId(filter);
  if (!isValid) return undefined;
  return { managed: true, query, favoritesOnly, filter, editing, eventSequence };
}

export function isPositiveInteger(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) > 0;
}
