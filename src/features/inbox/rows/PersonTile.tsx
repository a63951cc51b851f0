import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { rowDisplayName } from '@/presentation';
import { Avatar, personRowContent, SegmentedRow, useLargeRows, useTokens } from '@/ui';
import { rowStyles } from './rowParts';

type Props = {
  name: string;
  label: string;
  hint?: string;
  first: boolean;
  last: boolean;
  testID?: string;
  /** Ends what is pressed: beside the texts, or beneath them where they need the width. */
  when: ReactNode;
  /** Stands beside what is pressed. */
  trailing?: ReactNode;
  onPress: () => void;
  children: ReactNode;
};

/** The shape of a person's row, on Home and among the results of a search. */
export function PersonTile({ name, label, hint, when, children, ...row }: Props) {
  const { colors } = useTokens();
  const large = useLargeRows();
  return (
    <View style={tileStyles.place}>
      <SegmentedRow
        {...row}
        role="button"
        aria-label={label}
        accessibilityHint={hint}
        contentStyle={[tileStyles.content, row.trailing != null && tileStyles.beforeButton]}
      >
        <Avatar name={name} surface={colors.cell} />
        <View style={rowStyles.rest}>
          {children}
          {large && when}
        </View>
        {!large && when}
      </SegmentedRow>
    </View>
  );
}

export function openConversationLabel(name: string, unread = false): string {
  return `Open conversation with ${rowDisplayName(name)}${unread ? ', unread' : ''}`;
}

export const tileStyles = StyleSheet.create({
  place: { marginHorizontal: 16, marginBottom: 2 },
  content: { ...personRowContent, paddingVertical: 10 },
  beforeButton: { paddingRight: 4 },
});
