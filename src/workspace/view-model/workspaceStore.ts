/*
 * Shares one workspace view model through a context that carries a store and actions, not the
 * model itself. One hook makes that pair, and the reading hooks take it from the context and
 * select from its store.
 */
import { createContext, useContext, useState } from 'react';
import { shallowEqual, useStore, type Equality, type ReadableStore } from '@/state';
import { createForwarders, type ActionsOf } from '../phone/forwarders';
import { usePublished } from '../phone/usePublished';
import type { WorkspaceViewModel } from './useWorkspaceViewModel';

export type WorkspaceActions = ActionsOf<WorkspaceViewModel>;

type PublishedWorkspace = { store: ReadableStore<WorkspaceViewModel>; actions: WorkspaceActions };

export const WorkspaceStoreContext = createContext<PublishedWorkspace | null>(null);

export function usePublishedWorkspace(workspace: WorkspaceViewModel): PublishedWorkspace {
  const store = usePublished(workspace);
  // The initializer runs on the first render only, so the pair keeps its identity and a changed
  // workspace gives context readers no new value.
  const [published] = useState(() => ({
    store,
    actions: createForwarders(store.get, (name) => `The workspace has no ${name}.`),
  }));
  return published;
}

export function useWorkspaceStore(): PublishedWorkspace {
  const published = useContext(WorkspaceStoreContext);
  // Null is the context's default, so a hook used outside a provider stops here.
  if (!published) throw new Error('WorkspaceProvider is required');
  return published;
}

export function useWorkspaceSelector<Slice>(
  selector: (workspace: WorkspaceViewModel) => Slice,
  equal?: Equality<Slice>,
): Slice {
  return useStore(useWorkspaceStore().store, selector, equal);
}

/** Several fields at once: the selector may build a new record each time. */
export function useWorkspaceShallow<Slice>(selector: (workspace: WorkspaceViewModel) => Slice) {
  return useWorkspaceSelector(selector, shallowEqual);
}

/**
 * Reads the context without `useStore`, so a component that only acts does not subscribe to
 * workspace changes.
 */
export function useWorkspaceActions(): WorkspaceActions {
  return useWorkspaceStore().actions;
}

/** All of it. The view is then drawn for every change, down to each word of a live call. */
export function useWorkspace(): WorkspaceViewModel {
  return useStore(useWorkspaceStore().store);
}
