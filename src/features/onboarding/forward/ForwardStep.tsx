/*
 * Connects the shared forwarding screen to the setup's routes. The line's number and the stage
 * travel in the route parameters, so moving on pushes this same step with new parameters, and
 * finishing pushes the calling step.
 */
import { Redirect, router } from 'expo-router';
import { ForwardSetupScreen, forwardStage } from '@/features/numbers';
import { useRouteTexts } from '@/platform/routeTexts';
import { useVizezState } from '@/workspace';
import { NotNowInBar } from '../steps/NotNowInBar';
import { sameNumber } from '../steps/setupNumbers';
import { stepPath } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';

/** The carrier's forwarding from the cell to a line, one stage to a page. */
export function ForwardStep() {
  const { number, stage } = useRouteTexts<{ number?: string; stage?: string }>();
  const { choices, skip } = useOnboardingStep('forward', number);
  const lines = useVizezState((vizez) => vizez.lines);
  // Stays undefined when the route has no number or no line matches it; the screen is then keyed
  // as 'any'.
  const lineId = number ? lines.find((line) => sameNumber(line.number, number))?.id : undefined;
  // There is nothing to forward without a cell number, so the person is sent back to enter it.
  if (!choices.cell) return <Redirect href={stepPath('your-number')} />;
  return (
    <ForwardSetupScreen
      key={`${lineId ?? 'any'}:${choices.cell}`}
      number={choices.cell}
      lineId={lineId}
      stage={forwardStage(stage)}
      noWayOn={<NotNowInBar onPress={skip} />}
      onNext={(next, chosenId) => {
        // Keeps the route's number when the chosen id matches no line, so the next stage doesn't
        // lose it.
        const chosen = lines.find(({ id }) => id === chosenId)?.number ?? number;
        router.push({ pathname: stepPath('forward'), params: { number: chosen, stage: next } });
      }}
      onDone={() => router.push(stepPath('calling'))}
    />
  );
}
