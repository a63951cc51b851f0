/*
 * Shows the field for the assistant's brief, or a line of text in its place when the brief is
 * switched off. The input is uncontrolled: it reports each change to the actions and is never
 * written to from outside. Switching it off removes it, and switching it on again mounts a new one
 * that starts from the current brief.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { objectiveLimit } from '@/domain';
import { T, useTokens } from '@/ui';
import type { AssistantCallActions } from '../task/assistantCallActions';
import { GrowingInput } from './GrowingInput';

export const BRIEF_EXAMPLE = 'Ask which mornings are available next week, except Monday.';

type BriefInputProps = { actions: AssistantCallActions; onFocusChange?(focused: boolean): void };

export function BriefField({ enabled, ...input }: BriefInputProps & { enabled: boolean }) {
  return (
    <View style={{ gap: useTokens().space.sm }}>
      <T variant="labelLarge" color="labelSecondary">
        {enabled ? 'What should it do?' : 'You do the talking on this call.'}
      </T>
      {enabled && <BriefInput {...input} />}
    </View>
  );
}

/** Holds its own text, so that typing draws nothing. */
function BriefInput({ actions, onFocusChange }: BriefInputProps) {
  // React calls the function once, on mount. A brief changed elsewhere after that does not reach
  // the field until it is mounted again.
  const [firstText] = useState(actions.currentBrief);
  // An input that goes away gets no blur.
  const loseFocus = useEffectEvent(() => onFocusChange?.(false));
  // With no dependencies the cleanup runs on unmount, and the effect event still calls the latest
  // `onFocusChange`. A field that was already blurred reports false twice, so the callback must
  // bear repeats.
  useEffect(() => () => loseFocus(), []);
  return (
    <GrowingInput
      variant="headlineSmall"
      aria-label="Assistant task"
      placeholder={BRIEF_EXAMPLE}
      defaultValue={firstText}
      onChangeText={actions.setBrief}
      onFocus={() => onFocusChange?.(true)}
      onBlur={() => onFocusChange?.(false)}
      maxLength={objectiveLimit}
      returnKeyType="done"
      submitBehavior="blurAndSubmit"
    />
  );
}
