/*
 * Turns the state of a claim's confirmation into the page's one primary button. `claimAction`
 * gives the button as data, and `ClaimAction` renders it.
 */
import { OnboardingActions, type OnboardingAction } from '../scaffold/OnboardingActions';
import type { NumberClaim } from './useNumberClaim';

/** The ways out of a quote that has expired, and of one that can never be ordered. */
export type ClaimExits = { searchAgain: () => void; pickAnother: () => void };

export function claimAction({ confirmation }: NumberClaim, exits: ClaimExits): OnboardingAction {
  const { busy, expired, unorderable, disabled, confirm } = confirmation;
  // Comes first, so that a quote that expires while its order is under way keeps the loading
  // button.
  if (busy) return { label: 'Make it mine', loading: true, onPress: () => {} };
  // Comes before `unorderable`: an expired quote leads to a new search, whatever else is wrong
  // with it.
  if (expired) return { label: 'Search again', onPress: exits.searchAgain };
  if (unorderable) return { label: 'Pick another number', onPress: exits.pickAnother };
  return { label: 'Make it mine', disabled, onceSeen: true, onPress: () => void confirm() };
}

export function ClaimAction({ claim, exits }: { claim: NumberClaim; exits: ClaimExits }) {
  return <OnboardingActions primary={claimAction(claim, exits)} />;
}
