/*
 * Gives a shared account's phone its number search, saved choices, line actions and purchases.
 * Commands take the account's road, while a purchase or a check builds what it needs from the
 * context at the time of the call.
 */
import { emptyNumberDiscoveryDraft } from '@/domain';
import { lineActions, purchaseNumber, readNumberSearch, type NumberDiscovery } from '../../numbers';
import { emptyList } from '../../sync/workspaceState';
import { postSharedDraft } from '../number-draft/postSharedDraft';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import { commandRoad } from './commandRoad';
import { sharedPurchases, sharedReader } from './sharedPurchases';

/**
 * Made once, so an account without choices shows the same object each time the phone is built.
 */
const noChoices = emptyNumberDiscoveryDraft();

export function sharedNumbers(context: SharedPhoneContext): Partial<NumberDiscovery> {
  const { source, data, groups, groupId, carryOut } = context;
  const road = commandRoad(context);
  return {
    ...lineActions({ ...road, carryOut }),
    numberAcquisitions: data.numberAcquisitions ?? emptyList,
    numberDiscoveryDraft: data.numberDiscoveryDraft ?? noChoices,
    numberDraftPendingSync: false,
    searchNumbers: async (search) =>
      readNumberSearch(await road.send('/v1/numbers/search', search)),

    async saveNumberDiscoveryDraft(draft) {
      if (!groupId || !groups.membershipId)
        throw new Error('Choose an available account before saving number choices.');
      road.assertRead();
      const saved = await postSharedDraft(groupId, draft, source.assertSelected);
      // Not awaited: the kept choices go back at once and the account is read behind them.
      void source.loadAfterCommand();
      return saved;
    },

    // stillCurrent stays undefined when the caller leaves it out, whereas a missing label becomes
    // an empty one.
    purchaseNumber: (quote, label = '', stillCurrent?) =>
      purchaseNumber(sharedPurchases(context), quote, label, stillCurrent),
    checkNumberPurchaseStatus: (number) => context.purchases.check(sharedReader(context), number),
  };
}
