import { createContext, useContext, useState, type PropsWithChildren } from 'react';
import { shallowEqual, useStore, type Equality, type ReadableStore } from '@/state';
import { SettingSaveScopeProvider } from '../settings/settingSaveScope';
import { createForwarders, type ActionsOf } from './forwarders';
import { usePublished } from './usePublished';
import type { PersonalVizez, VizezModel } from './vizezModel';

export type VizezActions = ActionsOf<VizezModel>;

type PublishedVizez = {
  store: ReadableStore<VizezModel>;
  shown: VizezActions;
  personal: ActionsOf<PersonalVizez>;
};

const VizezContext = createContext<PublishedVizez | null>(null);

const noSuchAction = (name: string) => `Vuvov has no action ${name}.`;

export function VizezStateProvider({ vizez, children }: PropsWithChildren<{ vizez: VizezModel }>) {
  const store = usePublished(vizez);
  const [published] = useState(() => ({
    store,
    shown: createForwarders(store.get, noSuchAction),
    personal: createForwarders(() => personalOf(store.get()), noSuchAction),
  }));
  return (
    <VizezContext value={published}>
      <SettingSaveScopeProvider
        accountId={vizez.account.id}
        workspaceIdentity={vizez.workspaceIdentity}
      >
        {children}
      </SettingSaveScopeProvider>
    </VizezContext>
  );
}

/** The personal phone, whichever account is shown. */
export const personalOf = (vizez: VizezModel): PersonalVizez => vizez.personal ?? vizez;

/** Whether the owner's own assistant takes the calls that the owner misses. */
export const selectAssistantAnswers = (vizez: VizezModel): boolean =>
  personalOf(vizez).routingSettings.assistantEnabled;

function usePublishedVizez(): PublishedVizez {
  const published = useContext(VizezContext);
  if (!published) throw new Error('VizezStateProvider is required');
  return published;
}

/** For reading the phone at the moment of a press, without being drawn for its changes. */
export function useVizezStore(): ReadableStore<VizezModel> {
  return usePublishedVizez().store;
}

/** A slice of the shown phone. Without a selector the view is drawn for every change of it. */
export function useVizezState<Slice = VizezModel>(
  selector?: (vizez: VizezModel) => Slice,
  equal?: Equality<Slice>,
): Slice {
  return useStore(useVizezStore(), selector, equal);
}

/** Several fields at once: the selector may build a new record each time. */
export function useVizezShallow<Slice>(selector: (vizez: VizezModel) => Slice): Slice {
  return useVizezState(selector, shallowEqual);
}

export function useVizezActions(scope?: 'shown'): VizezActions;
export function useVizezActions(scope: 'shown' | 'personal'): ActionsOf<PersonalVizez>;
export function useVizezActions(scope: 'shown' | 'personal' = 'shown') {
  return usePublishedVizez()[scope];
}
