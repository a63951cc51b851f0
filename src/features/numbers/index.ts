/** Getting a line and looking after it: a number that is bought, brought along or forwarded. */
export type { OnboardingAction } from './scaffold/OnboardingActions';
export { OnboardingScaffold, type OnboardingScaffoldProps } from './scaffold/OnboardingScaffold';

export { claimAction, type ClaimExits } from './claim/claimAction';
export { NumberClaimContent } from './claim/NumberClaimContent';
export { canOrderNumberQuote } from './claim/orderObstacles';
export { useNumberClaim, type NumberClaim } from './claim/useNumberClaim';
export { NumberPicker } from './search/NumberPicker';
export { useLiveResult, useRepeatSearch } from './search/sharedSearch';
export { useNumberPicker } from './search/useNumberPicker';
export { CompareSheet } from './shortlist/CompareSheet';
export { ShortlistBar } from './shortlist/ShortlistBar';

export { prefillPortNumber } from './transfers/portPrefill';
export { activePortLine, finishedPort } from './transfers/portStanding';
export { portTitle } from './transfers/portWording';
export { useOpenTransfer } from './transfers/useOpenTransfer';

export { ForwardSetupScreen } from './forwarding/setup/ForwardSetupScreen';
export { CheckingCarrier } from './forwarding/what/CheckingCarrier';
export { useNumberCarrier } from './forwarding/setup/useNumberCarrier';
export { forwardStage } from './forwarding/progress/setupProgress';
export { useForwardingHere } from './forwarding/progress/useCurrentForwarding';
export { takesCalls } from './forwarding/setup/setupChoices';
