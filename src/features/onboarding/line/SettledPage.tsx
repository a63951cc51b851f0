/*
 * Shows a line that is being found, ordered or ready, or a search that ended without a number.
 * settledActions maps that situation to the page's buttons, while useMoveOnWhenActivated continues
 * by itself once an activation seen here succeeds. For an order whose outcome is unconfirmed, the
 * page also shows the progress and message of a status check.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import type { OnboardingScaffoldProps } from '@/features/numbers';
import { T } from '@/ui';
import { sameNumber } from '../steps/setupNumbers';
import { setupType } from '../steps/setupType';
import { useOrderCheck, useOrderedNumbers } from '../steps/useOrderedNumbers';
import type { GivenLine } from './givenLine';
import { LineCard } from './LineCard';
import { LinePage, type LinePageProps } from './LinePage';

type SettledPageProps = LinePageProps & { line: GivenLine; neverOrdered: boolean };

/**
 * A kind listed here shows its sentence instead of a card; the others are drawn by LineCard.
 */
const searchEndings: Partial<Record<GivenLine['kind'], string>> = {
  none: 'No numbers are free near you right now.',
  failed: 'Couldn’t look for a number. Check your connection and try again.',
};

const isActivating = (line: GivenLine) => line.kind === 'ordered' && line.state === 'activating';

export function SettledPage(page: SettledPageProps) {
  const { line, path, next } = page;
  const check = useOrderCheck();
  const { checks } = useOrderedNumbers();
  // Matches a check only to an unconfirmed order for the same number, so a check of another number
  // doesn't show its message here.
  const inDoubt = checks.find(
    ({ number }) => line.kind === 'ordered' && line.unconfirmed && sameNumber(number, line.number),
  );
  useMoveOnWhenActivated(line, next);
  const ending = searchEndings[line.kind];
  return (
    <LinePage {...settledActions(page, check, inDoubt?.checking)}>
      {ending ? (
        <T variant={setupType.body} color="labelSecondary" style={{ paddingHorizontal: 8 }}>
          {ending}
        </T>
      ) : (
        <LineCard line={line} path={path} />
      )}
      {inDoubt && (
        <T
          variant={setupType.detail}
          color="labelSecondary"
          aria-live="polite"
          style={{ paddingHorizontal: 16 }}
        >
          {inDoubt.message}
        </T>
      )}
    </LinePage>
  );
}

function settledActions(
  { line, neverOrdered, again, pick, next }: SettledPageProps,
  check: (number: string) => void,
  checking: boolean | undefined,
): Pick<OnboardingScaffoldProps, 'primary' | 'secondary'> {
  const goOn = { label: 'Continue', onPress: next };
  const pickOne = { label: 'Pick a number', onPress: pick };
  // The order of these cases matters: waiting comes before doubt, so an activating order shows a
  // loading button even if it is also unconfirmed.
  if (line.kind === 'line') return { primary: goOn };
  if (line.kind === 'finding' || isActivating(line)) {
    // Picking another number during the wait is offered only when the service knows of no order
    // for the wanted one; otherwise a second number could be bought beside the first.
    return { primary: { ...goOn, loading: true }, secondary: neverOrdered ? pickOne : undefined };
  }
  if (line.kind === 'ordered' && line.unconfirmed) {
    const onPress = () => check(line.number);
    const checkIt = { label: 'Check order status', loading: checking, onPress };
    return { primary: checkIt, secondary: pickOne };
  }
  if (line.kind === 'failed') {
    return { primary: { label: 'Try again', onPress: again }, secondary: pickOne };
  }
  // Left for a search that found nothing, and for a failed or uncertain order that isn't marked
  // unconfirmed.
  return { primary: pickOne };
}

/** Whoever has watched the line being activated has nothing left to confirm. */
function useMoveOnWhenActivated(line: GivenLine, next: () => void) {
  // Beneath the picker this page sees that number's order too, and must not move on for it.
  const focused = useIsFocused();
  // Losing focus clears both flags, but `stage` keeps what was seen. A line activated while the
  // picker is on top therefore moves on when this page is in front again.
  const activating = focused && isActivating(line);
  const arrived = focused && line.kind === 'line';
  // Goes one way, from 'unseen' to 'watched' to 'moved on'. A ref keeps it across renders without
  // causing one, and the last value stops a second navigation when the person comes back.
  const stage = useRef<'unseen' | 'watched' | 'moved on'>('unseen');
  const moveOn = useEffectEvent(next);
  useEffect(() => {
    if (activating && stage.current === 'unseen') stage.current = 'watched';
    // A line that was ready when the page first opened is still 'unseen', so the person continues
    // with the button.
    if (!arrived || stage.current !== 'watched') return;
    stage.current = 'moved on';
    moveOn();
  }, [activating, arrived]);
}
