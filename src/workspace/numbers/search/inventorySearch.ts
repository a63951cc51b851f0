/*
 * Runs a search for numbers and writes its progress, results or failure into the store that the
 * screens read. A counter ties each request to its search: a new search or a cancel raises it, and
 * an answer that returns under an older count goes to telemetry but not to the screen. Starting,
 * cancelling and showing also stop once the activation has ended.
 */
import { failureMessage } from '@/domain';
import { patchStore } from '@/state';
import { track } from '@/telemetry';
import { NUMBER_DISCOVERY_UNSUPPORTED } from '../commands/numberActions';
import { noteQuotesArrived } from '../purchase/quoteDeadline';
import { emptyList } from '../../sync/workspaceState';
import type { DiscoveryScope } from './discoveryScope';
import { numberSearchReady, type NumberSearch } from './numberSearchRules';

export const noSearch = {
  numberResults: emptyList,
  searchingNumbers: false,
  numberSearchFailed: false,
  completedNumberSearch: null,
};

/** Looks for numbers on offer. Only the latest search shows its outcome. */
export function createInventorySearch({ activation, state, phone, setFormError }: DiscoveryScope) {
  let generation = 0;

  function cancelNumberSearch(): void {
    if (!activation.isCurrent()) return;
    generation += 1;
    patchStore(state, noSearch);
  }

  async function searchInventory(search: NumberSearch): Promise<void> {
    if (!activation.isCurrent()) return;
    // Raises the counter before `started` is taken, and clears the old results even if the new
    // search turns out not to be ready.
    cancelNumberSearch();
    setFormError(null);
    if (!numberSearchReady(search)) return;

    const started = generation;
    const isLatest = () => activation.isCurrent() && generation === started;
    const report = timeSearch(search);
    patchStore(state, { searchingNumbers: true });
    try {
      // Browsing sends an empty query, so blanks left in the field don't reach the service.
      const query = search.mode === 'browse' ? '' : search.query;
      const { numbers } = await phone().searchNumbers({ ...search, query });
      // Comes before the check for the latest search, so that overtaken searches are measured too.
      report({ outcome: 'success', result_count: numbers.length });
      if (!isLatest()) return;
      // The device's count of a quote's life starts here, on arrival. Otherwise it would start
      // only when somebody first asks for the deadline.
      noteQuotesArrived(numbers);
      patchStore(state, { ...noSearch, numberResults: numbers, completedNumberSearch: search });
    } catch (failure) {
      report({ outcome: 'failure' });
      if (!isLatest()) return;
      patchStore(state, { ...noSearch, numberSearchFailed: true });
      setFormError(searchFailureText(failure, search));
    }
  }

  return { searchInventory, cancelNumberSearch };
}

function timeSearch({ mode }: NumberSearch) {
  const startedAt = Date.now();
  return (result: { outcome: 'success' | 'failure'; result_count?: number }) =>
    track('vizez_onboarding_step', {
      step: 'number_search_completed',
      search_mode: mode,
      duration_ms: Date.now() - startedAt,
      ...result,
    });
}

function searchFailureText(failure: unknown, { country }: NumberSearch): string {
  const { code, status }: { code?: unknown; status?: unknown } = Object(failure);
  const general = `Couldn't load ${country} numbers. Your search and shortlist are saved; try again.`;
  // These two failures are told in their own words; the rest, such as a 503, get the general text.
  const explainsItself = code === NUMBER_DISCOVERY_UNSUPPORTED || status === 400;
  return explainsItself ? failureMessage(failure, general) : general;
}
