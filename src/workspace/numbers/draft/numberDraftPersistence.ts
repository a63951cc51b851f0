import type { NumberDiscoveryDraft } from '@/domain';

/** How a manager of a shared account keeps number choices. */
export type NumberDraftPersistence = {
  /** Compared by identity: one object for as long as the right to save lasts. */
  scope: { isCurrent(): boolean };
  /** Takes a draft in, and gives the step that saves it. */
  admit(draft: NumberDiscoveryDraft): () => Promise<NumberDiscoveryDraft>;
};
