import { randomUUID } from 'expo-crypto';
import { useLayoutEffect, useMemo, useState, useSyncExternalStore, type ReactNode } from 'react';
import { useFontScale } from '@/ui';
import {
  useContactsInputOwner,
  useContactsInputState,
  useDirectoryControls,
  type ContactsInputOwner,
  type ContactsInputRenderer,
} from '@/workspace';
import { useDirectoryAppearance } from '../nativeColors';
import { contactsInputHeight, resolveInput, type ContactsInputBinding } from './inputViews';

const views = resolveInput();

/** The owner of the native search field, while there is such a field and it may be used. */
function useCurrentOwner(): ContactsInputOwner | undefined {
  const owner = useContactsInputOwner();
  return views && owner?.isCurrent() ? owner : undefined;
}

export const usePersistentContactsInputVisible = (): boolean => useCurrentOwner() !== undefined;

export function useNativeContactsDirectoryInput(): ContactsInputBinding | undefined {
  const owner = useCurrentOwner();
  const state = useContactsInputState();
  // The owner publishes a new state whenever its binding changes.
  return useMemo(() => {
    const binding = owner?.getNativeBinding();
    const { eventSequence, query, favoritesOnly, filter } = state;
    return binding && { ...binding, eventSequence, query, favoritesOnly, filter };
  }, [owner, state]);
}

/** The native search field. It stays while the list beneath it changes between native and the app's. */
export function PersistentContactsInput() {
  const owner = useCurrentOwner();
  return views && owner ? <OwnedInput Input={views.Input} owner={owner} /> : null;
}

type OwnedInputProps = { Input: NonNullable<typeof views>['Input']; owner: ContactsInputOwner };

function OwnedInput({ Input, owner }: OwnedInputProps) {
  const { filters, contactCount } = useDirectoryControls();
  const [ticket] = useState(() => randomUUID());
  const [view, setView] = useState<ContactsInputRenderer['view'] | null>(null);
  useLayoutEffect(() => {
    if (!view) return undefined;
    owner.attach({ view, ticket });
    return () => owner.detach({ view, ticket });
  }, [owner, ticket, view]);

  const { inputTicket, scope } = owner;
  const inputGeneration = useSyncExternalStore(owner.subscribe, () => owner.inputGeneration);
  return (
    <Input
      {...useDirectoryAppearance()}
      ref={setView}
      owner={{ inputTicket, inputGeneration, rendererTicket: ticket, scope }}
      enabled
      filters={filters}
      contactCount={contactCount}
      onInput={({ nativeEvent }) => view && owner.accept({ view, ticket }, nativeEvent)}
      style={{ width: '100%', height: contactsInputHeight(useFontScale()) }}
    />
  );
}

/** Holds the app's own list, and passes on what happens in it to the native search field's owner. */
export function ContactsInputFallback({ children }: { children: ReactNode }) {
  const owner = useCurrentOwner();
  const input = useNativeContactsDirectoryInput();
  if (!views || !owner) return children;
  return (
    <views.Fallback
      input={input ?? null}
      onInput={({ nativeEvent }) => owner.reconcile(nativeEvent)}
      style={{ flex: 1 }}
    >
      {children}
    </views.Fallback>
  );
}
