import type { NumberDiscoveryDraft, NumberDiscoveryResult } from '@/domain';
import type { Store } from '@/state';
import type { NumberDraftPersistence } from '../draft/numberDraftPersistence';
import type { DataProvenance } from '../../sync/workspaceState';
import type { NumberActivation } from '../useNumberActivation';
import type { NumberDiscovery } from '../useNumberDiscovery';
import type { NumberSearch } from './numberSearchRules';

/** What the search screens show. */
export type DiscoveryState = {
  /** Of the next search. */
  country: string;
  numberDraft: NumberDiscoveryDraft;
  numberResults: readonly NumberDiscoveryResult[];
  searchingNumbers: boolean;
  numberSearchFailed: boolean;
  /** The search whose results are shown. */
  completedNumberSearch: NumberSearch | null;
};

/** What searching needs of the shown phone, personal or shared. */
export type DiscoveryPhone = Pick<
  NumberDiscovery,
  'numberDiscoveryDraft' | 'saveNumberDiscoveryDraft' | 'searchNumbers'
> & { dataProvenance: DataProvenance; numberDraftPersistence?: NumberDraftPersistence };

/** Everything here belongs to one activation and ends with it, so no account sees another's search. */
export type DiscoveryScope = {
  activation: NumberActivation;
  state: Store<DiscoveryState>;
  /** As last drawn. */
  phone(): DiscoveryPhone;
  setFormError(text: string | null): void;
};
