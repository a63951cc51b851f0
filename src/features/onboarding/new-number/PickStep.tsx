/*
 * Lets the owner search for numbers, shortlist and compare them, and take one on to the claim
 * step. The list, the shortlist bar and the compare sheet share one picker object, and both the
 * list and the sheet end in review.
 */
import { router, useIsFocused } from 'expo-router';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { useAuthenticatedAccount } from '@/api';
import type { NumberDiscoveryResult } from '@/domain';
import {
  CompareSheet,
  NumberPicker,
  OnboardingScaffold,
  ShortlistBar,
  useNumberPicker,
} from '@/features/numbers';
import { NotNowInBar } from '../steps/NotNowInBar';
import { stepWithNumber } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';

export function PickStep() {
  const { skip } = useOnboardingStep('pick');
  const { account } = useAuthenticatedAccount();
  // The page stays mounted beneath the claim step, so the loss of focus, not an unmount, tells the
  // picker that it is being left.
  const picker = useNumberPicker({ leaving: !useIsFocused() });
  const { shortlist } = picker;
  const [comparing, setComparing] = useState(false);

  function review({ number }: NumberDiscoveryResult) {
    Keyboard.dismiss();
    // Since the page stays mounted, a sheet left open would still be there when the owner comes
    // back.
    setComparing(false);
    router.push(stepWithNumber('claim', number));
  }

  return (
    <>
      <NotNowInBar onPress={skip} />
      <OnboardingScaffold
        compactHeading
        title="Pick your number"
        subtitle="Type digits you like, a place, or a word."
        accessory={
          shortlist.length > 0 &&
          !comparing && <ShortlistBar shortlist={shortlist} onCompare={() => setComparing(true)} />
        }
      >
        <NumberPicker picker={picker} accountName={account.name} onReview={review} />
      </OnboardingScaffold>
      <CompareSheet
        shown={comparing}
        shortlist={shortlist}
        results={picker.results}
        onClose={() => setComparing(false)}
        onReview={review}
        onCheck={picker.checkNumber}
        onClear={picker.clearShortlist}
      />
    </>
  );
}
