import type { PropsWithChildren } from 'react';
import { useVizez } from './phone/useVizez';
import { VizezStateProvider } from './phone/VizezStateProvider';
import { ViewModelProvider } from './view-model/ViewModelProvider';
import type { WorkspaceNavigationBridge } from './view-model/viewState';

/** Holds the phone and what spans the screens. Each signed-in account gets one of its own. */
export function WorkspaceProvider({
  bridge,
  children,
}: PropsWithChildren<{ bridge: WorkspaceNavigationBridge }>) {
  const vizez = useVizez();
  return (
    <VizezStateProvider vizez={vizez}>
      <ViewModelProvider vizez={vizez} bridge={bridge}>
        {children}
      </ViewModelProvider>
    </VizezStateProvider>
  );
}
