/*
 * Assembles the personal account's number actions into one object. Line commands and searches go
 * through the local `send`, which requires a connection before each request; the other actions are
 * handed the context, or a reader or road made from it.
 */
import { request } from '@/api';
import {
  decode,
  NumberDiscoverySearchResponse,
  type NumberDiscoveryDraft,
  type NumberDiscoveryResult,
  type NumberSearchRequest,
} from '@/domain';
import { saveNumberDiscoveryDraft } from '../draft/saveNumberDiscoveryDraft';
import type { NumberContext, StillCurrent } from '../numberContext';
import { personalPurchases, personalReader } from '../purchase/personalPurchases';
import { purchaseNumber } from '../purchase/purchaseNumber';
import { lineActions } from './lineActions';
import { portActions } from './portActions';

/**
 * Set as the `code` of the error from `readNumberSearch`, so that a caller can recognise it
 * without comparing its text.
 */
export const NUMBER_DISCOVERY_UNSUPPORTED = 'NUMBER_DISCOVERY_UNSUPPORTED';

/** Everything the personal account can ask of the service about numbers. */
export function numberActions(context: NumberContext, requestDraftSync: () => void) {
  const { feed } = context.source;

  // `Object(refusal)` gives back an error as it is and wraps a thrown primitive, so `unsent` can
  // be set on either.
  async function send(path: string, body: object): Promise<unknown> {
    try {
      context.workspace.requireConnection();
    } catch (refusal) {
      // Without a status, the refusal would look like an answer that was lost.
      throw Object.assign(Object(refusal), { unsent: true });
    }
    // Outside the `try`, so a failure of the request itself isn't marked as unsent.
    return request(path, body);
  }

  return {
    ...lineActions({
      send,
      refresh: feed.readAfterCommand,
      carryOut: context.carryOut,
    }),
    ...portActions(context),
    searchNumbers: async (search: NumberSearchRequest) =>
      readNumberSearch(await send('/v1/numbers/search', search)),
    // Resolves with the draft it was given once that is saved on the device, without waiting for
    // the service.
    async saveNumberDiscoveryDraft(draft: NumberDiscoveryDraft) {
      await saveNumberDiscoveryDraft(context, draft, requestDraftSync);
      return draft;
    },
    purchaseNumber: (quote: NumberDiscoveryResult, label = '', stillCurrent?: StillCurrent) =>
      purchaseNumber(personalPurchases(context), quote, label, stillCurrent),
    checkNumberPurchaseStatus: (number: string) =>
      context.numbers.purchases.check(personalReader(context), number),
  };
}

/** The numbers on offer in the answer to a search. */
export function readNumberSearch(answer: unknown): NumberDiscoverySearchResponse {
  const found = decode(NumberDiscoverySearchResponse, answer);
  if (found) return found;
  throw Object.assign(
    new Error('Live number discovery is updating. Try again after the phone service is ready.'),
    { code: NUMBER_DISCOVERY_UNSUPPORTED },
  );
}
