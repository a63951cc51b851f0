import { useState } from 'react';
import { View } from 'react-native';
import { T, useTokens } from '@/ui';
import type { AssistantCallActions } from '../task/assistantCallActions';
import { GrowingInput } from './GrowingInput';

export const BRIEF_EXAMPLE = 'Ask which mornings are available next week, except Monday.';

type BriefFieldProps = { actions: AssistantCallActions; enabled: boolean };

export function BriefField({ actions, enabled }: BriefFieldProps) {
  return (
    <View style={{ gap: useTokens().space.sm }}>
      <T variant="labelLarge" color="labelSecondary">
        {enabled ? 'What should it do?' : 'You do the talking on this call.'}
      </T>
      {enabled && <BriefInput actions={actions} />}
    </View>
  );
}

/** Holds its own text, so that typing draws nothing. */
function BriefInput({ actions }: { actions: AssistantCallActions }) {
  const [firstText] = useState(actions.currentBrief);
  return (
    <GrowingInput
      variant="headlineSmall"
      aria-label="Assistant task"
      placeholder={BRIEF_EXAMPLE}
      defaultValue={firstText}
      onChangeText={actions.setBrief}
      maxLength={2000}
      returnKeyType="done"
      submitBehavior="blurAndSubmit"
    />
  );
}
