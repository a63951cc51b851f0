/*
 * Renders a view inside the safe-area and theme providers, over a directory store that starts from
 * a test publication. The stage's one piece of live state is `importing`: setting it draws the
 * stage again and passes the publication to the store once more. The returned `offer` goes
 * straight to the store, past that state.
 */
import { render } from '@testing-library/react-native';
import { useLayoutEffect, useState, type ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ThemeProvider } from '@/ui';
import {
  usePublishedWorkspace,
  WorkspacePresentationProvider,
  WorkspaceStoreContext,
  type WorkspaceViewModel,
} from '@/workspace';
import { publication } from '@/workspace/directory/directory.fixture';
import { createWorkspacePresentation } from '@/workspace/directory/store/workspacePresentation';

type Publication = ReturnType<typeof publication>;

const screen = {
  frame: { x: 0, y: 0, width: 412, height: 915 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

/** Draws a view over the real directory store, with no more of the workspace than its `importing`. */
export function renderOverDirectory(view: ReactNode, fields: Partial<Publication> = {}) {
  const store = createWorkspacePresentation();
  const offered = publication(fields);
  function Stage() {
    const [importing, setImporting] = useState(false);
    // Layout effects run within the commit, so the store has its publication before `render` hands
    // control back to the test.
    useLayoutEffect(() => store.accept({ ...offered, importing }), [importing]);
    const workspace: Partial<WorkspaceViewModel> = { importing, setImporting, query: '' };
    return (
      <WorkspaceStoreContext value={usePublishedWorkspace(workspace as WorkspaceViewModel)}>
        <WorkspacePresentationProvider store={store}>{view}</WorkspacePresentationProvider>
      </WorkspaceStoreContext>
    );
  }
  render(
    <SafeAreaProvider initialMetrics={screen}>
      <ThemeProvider>
        <Stage />
      </ThemeProvider>
    </SafeAreaProvider>,
  );
  // Starts from `offered` each time, not from the offer before, so a field changed once goes back
  // unless it is passed again.
  return { offer: (changed: Partial<Publication>) => store.accept({ ...offered, ...changed }) };
}
