/*
 * Builds the workspace view model from the phone and the navigation bridge, publishes it as a
 * store, and hands the directory, the contacts input, the drafts and the inbox down through
 * contexts of their own. `SentOutcomes` sits beside the children inside all of them, so its hooks
 * can use any of these contexts.
 */
import type { PropsWithChildren } from 'react';
import { useSentCallOutcomes } from '../calls/useSentCallOutcomes';
import { ComposeDraftsProvider } from '../compose/ComposeDraftsProvider';
import { ContactsInputContext, WorkspacePresentationProvider } from '../directory';
import { InboxStateProvider } from '../inbox/InboxStateProvider';
import { useSentTextOutcomes } from '../inbox/useSentTextOutcomes';
import type { VizezModel } from '../phone/vizezModel';
import { useWorkspaceViewModel } from './useWorkspaceViewModel';
import type { WorkspaceNavigationBridge } from './viewState';
import { usePublishedWorkspace, WorkspaceStoreContext } from './workspaceStore';

type Props = PropsWithChildren<{ vizez: VizezModel; bridge: WorkspaceNavigationBridge }>;

/** A component of its own, so that a sheet or a new path doesn't build the phone again. */
export function ViewModelProvider({ vizez, bridge, children }: Props) {
  // When this hook redraws the provider by itself, `children` is still the same element, so React
  // redraws below only what reads a context whose value has changed.
  const workspace = useWorkspaceViewModel(vizez, bridge);
  const { directoryStore, directoryActivation, contactsInput } = workspace;
  return (
    <WorkspaceStoreContext value={usePublishedWorkspace(workspace)}>
      <WorkspacePresentationProvider store={directoryStore} activation={directoryActivation}>
        <ContactsInputContext value={contactsInput}>
          <ComposeDraftsProvider drafts={workspace.drafts}>
            <InboxStateProvider namespace={workspace.reviewWorkspaceIdentity}>
              <SentOutcomes />
              {children}
            </InboxStateProvider>
          </ComposeDraftsProvider>
        </ContactsInputContext>
      </WorkspacePresentationProvider>
    </WorkspaceStoreContext>
  );
}

/** Draws nothing, so that a text on its way draws nothing else anew. */
function SentOutcomes() {
  useSentTextOutcomes();
  useSentCallOutcomes();
  return null;
}
