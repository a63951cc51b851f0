/** Numbers: looking for one, buying it, bringing one along, and the lines they become. */
export { lineActions, releaseCommand } from './commands/lineActions';
export type { RedirectOptions, RedirectTestOptions } from './commands/lineActions';
export { readNumberSearch } from './commands/numberActions';
export type { PortDetails, PortDocument } from './commands/portActions';
export type { LocalNumberDiscovery } from './draft/localNumberDiscovery';
export type { NumberDraftPersistence } from './draft/numberDraftPersistence';
export { anyOrderInDoubt, createNumberPurchaseChecks } from './purchase/numberPurchaseChecks';
export type {
  NumberPurchaseCheck,
  NumberPurchaseChecks,
  OrderReader,
} from './purchase/numberPurchaseChecks';
export { NumberPurchaseNotSubmitted, outcomeUnknown } from './purchase/purchaseFailures';
export { purchaseNumber } from './purchase/purchaseNumber';
export type { PurchaseRoad } from './purchase/purchaseNumber';
export { quoteRunningOut, quoteSpoken, quoteText } from './purchase/quoteCountdown';
export { quoteDeadline, quoteLifetimeMs } from './purchase/quoteDeadline';
export { useNumberConfirmationBusy } from './purchase/useNumberConfirmationBusy';
export type { NumberConfirmationClaim } from './purchase/useNumberConfirmationBusy';
export { orderInDoubtNotice, useOrderInDoubtNotice } from './purchase/useOrderInDoubtNotice';
export { knownNumbers, useOrdersInDoubt } from './purchase/useOrdersInDoubt';
export { useNumberPurchaseStatusAction } from './purchase/useNumberPurchaseStatusAction';
export { withOrder } from './purchase/withOrder';
export {
  availableNumberCountries,
  countryToForwardTo,
  preferredNumberCountry,
} from './search/numberCountries';
export { numberSearchReady, sameNumberSearch, type NumberSearch } from './search/numberSearchRules';
export { useNumberDiscoveryController } from './search/useNumberDiscoveryController';
export type { NumberDiscoveryController } from './search/useNumberDiscoveryController';
export { useNumberActivation, type NumberActivation } from './useNumberActivation';
export { useNumberDiscovery, type NumberDiscovery } from './useNumberDiscovery';
export { useNumberState, type NumberState } from './useNumberState';
