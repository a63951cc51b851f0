/*
 * Shows the quote for one number and lets the owner claim it, then leads on to the step that fits
 * the chosen path. The number comes from the route and its quote from the live search results, of
 * which the page holds the last one seen. If there never was a quote, it offers a new search
 * instead.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import type { NumberDiscoveryResult } from '@/domain';
import {
  claimAction,
  NumberClaimContent,
  OnboardingScaffold,
  useLiveResult,
  useNumberClaim,
  useRepeatSearch,
} from '@/features/numbers';
import { useRouteTexts } from '@/platform/routeTexts';
import { EmptyState } from '@/ui';
import type { SetupPath } from '../progress/progressRecord';
import { afterClaim, stepPath, stepWithNumber } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';

export function ClaimStep() {
  const { number } = useRouteTexts<{ number?: string }>();
  const { path } = useOnboardingStep('claim').choices;
  const repeatSearch = useRepeatSearch();
  // A purchase clears the results; the page stays on its number.
  const live = useLiveResult(number);
  const [quote, holdQuote] = useState(live);
  // Setting state during render makes React render again at once with the newer quote. The
  // comparison ends the loop, so an unchanged result must keep its identity between renders. An
  // undefined live result leaves the held quote alone.
  if (live && live !== quote) holdQuote(live);

  function searchAgain() {
    repeatSearch();
    backToPicker();
  }

  if (quote) return <ClaimPage quote={quote} path={path} searchAgain={searchAgain} />;
  return (
    <OnboardingScaffold>
      <EmptyState
        glyph="schedule"
        title="This number's quote is gone"
        detail="Quotes last a few minutes. Search again to see what's free now."
        action={{ label: 'Search again', onPress: searchAgain }}
      />
    </OnboardingScaffold>
  );
}

type ClaimPageProps = {
  quote: NumberDiscoveryResult;
  path: SetupPath | undefined;
  searchAgain: () => void;
};

function ClaimPage({ quote, path, searchAgain }: ClaimPageProps) {
  const claim = useNumberClaim(quote, {
    // Nothing stays beneath the next step: back must not lead to a second purchase.
    onConfirmed() {
      // Pages above the first are dismissed, then replace swaps the remaining one for the next
      // step. Only the line step gets the number in its route.
      const step = afterClaim(path);
      if (router.canDismiss()) router.dismissAll();
      router.replace(stepWithNumber(step, step === 'line' ? quote.number : undefined));
    },
  });
  return (
    <OnboardingScaffold primary={claimAction(claim, { searchAgain, pickAnother: backToPicker })}>
      <NumberClaimContent claim={claim} />
    </OnboardingScaffold>
  );
}

function backToPicker() {
  // Without a page to go back to, the picker takes the place of this one.
  if (router.canGoBack()) router.back();
  else router.replace(stepPath('pick'));
}
