/*
 * Shows one offered number and buys it through useNumberClaim when the person continues. A
 * confirmed purchase returns to the line step with that number in the route, where it is followed
 * as an order or a line. An offer that expires while the page is in front and idle triggers a new
 * search.
 */
import { router, useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import type { NumberDiscoveryResult } from '@/domain';
import { useNumberClaim } from '@/features/numbers';
import { T } from '@/ui';
import { setupType } from '../steps/setupType';
import { stepWithNumber } from '../steps/stepOrder';
import { LineCard } from './LineCard';
import { LinePage, type LinePageProps } from './LinePage';

type OfferPageProps = LinePageProps & { quote: NumberDiscoveryResult; nearest: string | undefined };

/** A free number near the cell, which "Continue" buys. */
export function OfferPage({ quote, nearest, path, again, pick }: OfferPageProps) {
  const inFront = useIsFocused();
  const { confirmation, error } = useNumberClaim(quote, {
    inFront,
    // Replaces the page, so going back doesn't return to an offer that has been bought.
    onConfirmed: () => router.replace(stepWithNumber('line', quote.number)),
  });
  // A new offer would end a purchase under way, or take the selection from the picker above.
  const stale = inFront && confirmation.expired && !confirmation.busy;
  // Lets the effect call the latest `again` without depending on it; a new function on each render
  // would otherwise repeat the search.
  const searchAgain = useEffectEvent(again);
  // Runs on a change of `stale`, so one expiry asks for one search however often the page renders.
  useEffect(() => {
    if (stale) searchAgain();
  }, [stale]);

  return (
    <LinePage
      primary={{
        label: 'Continue',
        loading: confirmation.busy,
        disabled: confirmation.disabled,
        onceSeen: `Buy ${quote.number}`,
        onPress: () => void confirmation.confirm(),
      }}
    >
      <LineCard line={{ kind: 'offer', quote, nearest }} path={path} onChange={pick} />
      <Note text={nearest} />
      <Note text={confirmation.expired ? undefined : confirmation.blocked} />
      <Note text={error} role="alert" />
    </LinePage>
  );
}

function Note({ text, role }: { text: string | null | undefined; role?: 'alert' }) {
  // Lets the page pass texts that may be missing without leaving an empty padded row.
  if (!text) return null;
  return (
    <T
      variant={setupType.detail}
      color="labelSecondary"
      role={role}
      style={{ paddingHorizontal: 16 }}
    >
      {text}
    </T>
  );
}
