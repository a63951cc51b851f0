import { View } from 'react-native';
import type { InboxEmptyState } from '@/presentation';
import { EmptyState, useTokens } from '@/ui';

type Props = { state: InboxEmptyState; onAddNumber?: () => void; onShowAll?: () => void };

export function HomeEmptyState({ state: { addNumber, ...state }, onAddNumber, onShowAll }: Props) {
  const { space } = useTokens();
  const action =
    addNumber && onAddNumber
      ? { label: 'Add a number', prominent: true, onPress: onAddNumber }
      : onShowAll && { label: 'Show all', onPress: onShowAll };
  return (
    <View style={{ paddingTop: space.xxxl, paddingBottom: space.xxl }}>
      <EmptyState {...state} action={action} />
    </View>
  );
}
