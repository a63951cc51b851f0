/*
 * Decides which page of the line step to show. useGivenLine reports how far the account is towards
 * a line; an offer goes to OfferPage, and the other kinds go to SettledPage. While a purchase
 * runs, the last offer is held in place of newer results, so that its page stays mounted.
 */
import { Redirect, router } from 'expo-router';
import { useState } from 'react';
import { useRouteTexts } from '@/platform/routeTexts';
import { useWorkspaceSelector } from '@/workspace';
import { NotNowInBar } from '../steps/NotNowInBar';
import { routeNumber } from '../steps/setupNumbers';
import { stepPath, stepWithNumber } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';
import { givenNumber, type GivenLine } from './givenLine';
import type { LinePageProps } from './LinePage';
import { OfferPage } from './OfferPage';
import { SettledPage } from './SettledPage';
import { useGivenLine } from './useGivenLine';

export function LineStep() {
  const { number } = useRouteTexts<{ number?: string }>();
  const { choices, skip } = useOnboardingStep('line', number);
  const { cell, path } = choices;
  const { searchAgain, neverOrdered, ...given } = useGivenLine(cell, routeNumber(number));
  const line = useOfferWhileBuying(given.line);
  // Returns only after the hooks above have run, since React needs the same hooks in the same
  // order on each render.
  if (!cell) return <Redirect href={stepPath('your-number')} />;
  const page: LinePageProps = {
    path,
    again: searchAgain,
    pick: () => router.push(stepPath('pick')),
    next: () => router.push(stepWithNumber('forward', givenNumber(line))),
  };
  // The page is keyed by the quoted number, so an offer of another number starts with fresh
  // purchase state.
  if (line.kind === 'offer') {
    return (
      <OfferPage key={line.quote.number} {...page} quote={line.quote} nearest={line.nearest} />
    );
  }
  return (
    <>
      {/* An order can take days, and every start of the app leads back here. */}
      {line.kind !== 'line' && <NotNowInBar onPress={skip} />}
      <SettledPage {...page} line={line} neverOrdered={neverOrdered} />
    </>
  );
}

/** An order shows before its purchase has ended, and the purchase would end with the offer's page. */
function useOfferWhileBuying(line: GivenLine): GivenLine {
  const buying = useWorkspaceSelector(({ busy }) => busy);
  const offer = line.kind === 'offer' ? line : undefined;
  const [held, hold] = useState(offer);
  // Setting state while rendering makes React render again at once. The quotes are compared
  // because givenLine builds a new offer object each time; comparing those objects would never
  // settle.
  if (!buying && held?.quote !== offer?.quote) hold(offer);
  // With no offer held, as when another action makes the workspace busy, the current line passes
  // through.
  return buying && held ? held : line;
}
