/*
 * Ends the setup by showing how calls reach the owner, from the cell card through the number card
 * to the assistant. The number in the route and the stored orders decide what is drawn: a ready or
 * pending number, one in trouble with a remedy, or no number at all. The way to finish the setup
 * is offered in all of these cases.
 */
import { router } from 'expo-router';
import { View } from 'react-native';
import { OnboardingScaffold, type OnboardingAction } from '@/features/numbers';
import { useRouteTexts } from '@/platform/routeTexts';
import { EmptyState, GroupedRow, GroupedSection } from '@/ui';
import { useVizezState } from '@/workspace';
import type { SetupChoices, SetupPath } from '../progress/progressRecord';
import { routeNumber } from '../steps/setupNumbers';
import { stepPath } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';
import { useOrderCheck } from '../steps/useOrderedNumbers';
import { AssistantChain } from './AssistantChain';
import { NumberCard } from './NumberCard';
import { linelessReady, readyChoices } from './readyCell';
import { ReadyCellCard, useCellState } from './ReadyCellCard';
import { isTroubled, readyHeading } from './readyWording';
import { useReadyNumber } from './useReadyNumber';

/**
 * Replacing leaves no ready page beneath the picker to come back to.
 */
const pickNumber = () => router.replace(stepPath('pick'));

/** Where the owner's calls will go, and the way out of an order that went wrong. */
export function ReadyStep() {
  const { number, preview } = useRouteTexts<{ number?: string; preview?: string }>();
  const { ready, arrived, check } = useReadyNumber(routeNumber(number), preview);
  // A restart forgets the doubt, and would show that number as being set up for ever.
  const step = useOnboardingStep('ready', ready?.unconfirmed ? undefined : ready?.number);
  const ports = useVizezState(({ portOrders }) => portOrders);
  // The heading's cell state and the cell card must both get these choices, not step.choices, or
  // they could tell different stories.
  const choices = readyChoices(step.choices, ports);
  const cellState = useCellState(choices);
  const checkOrder = useOrderCheck();
  // This is the primary action when all is well and the secondary one when the remedy takes its
  // place.
  const start = { label: 'Start using Zandle', onPress: step.finish };
  // The return stands below the hooks, which have to run whether or not there is a number.
  if (!ready) return <ReadyWithoutLine choices={choices} primary={start} />;

  const { state, unconfirmed } = ready;
  const troubled = isTroubled(state);
  // The order of the cases matters. A failed order leads to another number even if it is also
  // unconfirmed; other trouble leads to the number list, unless the order is unconfirmed and can
  // be checked here.
  const remedy = (): OnboardingAction => {
    if (state === 'failed') return { label: 'Pick another number', onPress: pickNumber };
    if (!unconfirmed) return { label: 'Your numbers', onPress: step.toNumbers };
    const onPress = () => checkOrder(ready.number);
    return { label: 'Check order status', loading: check?.checking, onPress };
  };
  return (
    <OnboardingScaffold
      {...readyHeading(state, cellState)}
      compactHeading={state === 'ready'}
      primary={troubled ? remedy() : start}
      secondary={troubled ? start : undefined}
    >
      <View>
        <ReadyCellCard choices={choices} />
        <NumberCard ready={ready} arrived={arrived} check={check} />
        {!troubled && <AssistantChain />}
      </View>
      <BringLater path={choices.path} />
    </OnboardingScaffold>
  );
}

function ReadyWithoutLine({
  choices,
  primary,
}: {
  choices: SetupChoices;
  primary: OnboardingAction;
}) {
  // The cell state alone settles the title and both parts below. The card and the offer to pick a
  // number are separate flags, so either can appear without the other.
  const { title, cellCard, pick } = linelessReady(useCellState(choices));
  return (
    <OnboardingScaffold compactHeading title={title} primary={primary}>
      {cellCard && <ReadyCellCard last choices={choices} />}
      {pick && (
        <EmptyState
          glyph="sim_card"
          title="No number yet"
          detail="Pick a number to get calls and texts here."
          action={{ label: 'Pick a number', onPress: pickNumber }}
        />
      )}
    </OnboardingScaffold>
  );
}

function BringLater({ path }: { path: SetupPath | undefined }) {
  // On the paths "forward" and "move" the owner's own number is already part of the setup, so only
  // "new" gets the offer.
  if (path !== 'new') return null;
  return (
    <GroupedSection>
      <GroupedRow
        first
        last
        title="Bring your number later"
        detail="Forward or move the number people call you on"
        glyph={{ glyph: 'swap_horiz', tone: 'tint' }}
        onPress={() => router.push(stepPath('your-number'))}
      />
    </GroupedSection>
  );
}
