/*
 * Shows the inbox's empty state with one action at most. `addNumber` is taken off the state, as it
 * only helps to choose the action; the rest is handed on.
 */
import { View } from 'react-native';
import type { InboxEmptyState } from '@/presentation';
import { EmptyState, useTokens } from '@/ui';

type Props = {
  state: InboxEmptyState;
  onAddNumber?: () => void;
  onSetUpNumber?: () => void;
  onShowAll?: () => void;
};

export function HomeEmptyState({
  state: { addNumber, ...state },
  onAddNumber,
  onSetUpNumber,
  onShowAll,
}: Props) {
  const { space } = useTokens();
  // The first match wins. Adding a number needs both the flag and its handler; without any
  // handler, `action` is undefined.
  const action =
    (addNumber &&
      onAddNumber && { label: 'Add a number', prominent: true, onPress: onAddNumber }) ||
    (onSetUpNumber && { label: 'Set up number', prominent: true, onPress: onSetUpNumber }) ||
    (onShowAll && { label: 'Show all', onPress: onShowAll });
  return (
    <View style={{ paddingTop: space.xxxl, paddingBottom: space.xxl }}>
      <EmptyState {...state} action={action} />
    </View>
  );
}
