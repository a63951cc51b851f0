/*
 * Continues the picture of a call below the number card: a link with its condition, then the card
 * of the assistant that answers. It draws nothing while the assistant is off in the routing
 * settings, so the ready step can place it without checking that itself.
 */
import { View } from 'react-native';
import { Glyph, T, useTokens } from '@/ui';
import { useVizezState } from '@/workspace';
import { SetupCard } from '../cards/SetupCard';
import { CardLink } from './CardLink';

export function AssistantChain() {
  if (!useVizezState(({ routingSettings }) => routingSettings.assistantEnabled)) return null;
  return (
    <>
      <Connector />
      <AssistantCard />
    </>
  );
}

function Connector() {
  const { colors } = useTokens();
  return (
    <CardLink color={colors.assistant}>
      <T variant="labelLarge" weight="600" color="assistant">
        {"If you don't pick up"}
      </T>
    </CardLink>
  );
}

function AssistantCard() {
  const { colors, space } = useTokens();
  // With accessible set, a screen reader takes the card as one element instead of stopping at each
  // text.
  return (
    <SetupCard accessible style={{ gap: space.xs, backgroundColor: colors.assistantSoft }}>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.sm }}>
        <Glyph name="graphic_eq" size={16} color={colors.assistant} />
        <T variant="titleSmall" weight="600" color="assistant" style={{ flexShrink: 1 }}>
          Your assistant answers
        </T>
      </View>
      <T variant="bodyLarge" color="onAssistantSoft">
        It finds out what they wanted, and tells you.
      </T>
    </SetupCard>
  );
}
