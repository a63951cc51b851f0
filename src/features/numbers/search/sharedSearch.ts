import type { NumberDiscoveryResult } from '@/domain';
import {
  useWorkspaceActions,
  useWorkspaceSelector,
  useWorkspaceShallow,
  type WorkspaceViewModel,
} from '@/workspace';

const searchCountry = ({ numberDraft, country }: WorkspaceViewModel) =>
  numberDraft.country || country || 'US';

export type SharedSearch = ReturnType<typeof useSharedSearch>;

/** The workspace's one search for numbers, which every picker shows as it was left. */
export function useSharedSearch() {
  return useWorkspaceShallow((workspace) => ({
    country: searchCountry(workspace),
    draft: workspace.numberDraft,
    results: workspace.numberResults,
    searching: workspace.searchingNumbers,
    failed: workspace.numberSearchFailed,
    completed: workspace.completedNumberSearch,
    error: workspace.formError,
    acquisitions: workspace.vizez.numberAcquisitions,
    checks: workspace.vizez.numberPurchaseChecks,
    lines: workspace.vizez.lines,
    connected: workspace.vizez.connected,
    activation: workspace.vizez.workspaceActivation,
  }));
}

export function foundNothing({ completed, searching, failed, results }: SharedSearch): boolean {
  return completed !== null && !searching && !failed && results.length === 0;
}

/** Runs the last search again, for fresh quotes. */
export function useRepeatSearch(): () => void {
  const country = useWorkspaceSelector(searchCountry);
  const { searchNumberCountry } = useWorkspaceActions();
  return () => void searchNumberCountry(country);
}

/** The freshest quote of a number, while the results hold one. */
export function useLiveResult(number: string | undefined): NumberDiscoveryResult | undefined {
  return useWorkspaceSelector(({ numberResults }) =>
    numberResults.find((result) => result.number === number),
  );
}
