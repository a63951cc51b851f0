import type { PropsWithChildren } from 'react';
import { useVizez } from './phone/useVizez';
import { VizezStateProvider } from './phone/VizezStateProvider';
import { ViewModelProvider } from './viewModel/ViewModelProvider';
import type { WorkspaceNavigationBridge } from './viewModel/viewState';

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
