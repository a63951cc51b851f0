// Only `ContactsRows` draws this, which no screen places.

import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { joinPresent } from '@/presentation';
import { Avatar, avatarSize, DynamicText, Icon, useTheme, useTokens } from '@/ui';

/**
 * The list line for an empty detail and the text for a missing badge are left out, and both are
 * dropped from the spoken value as well.
 */
export type PersonRow = { name: string; detail: string; favorite: boolean; badge?: string };

type Props = {
  row: PersonRow;
  /** Its place in the list. */
  index: number;
  /**
   * The row is memoized by shallow comparison, so a callback made anew on each render of the
   * parent makes the row draw again.
   */
  onOpen: () => void;
  /** Makes it one of several to choose from. */
  selected?: boolean;
  /**
   * Replaces the spoken label in both roles. Detail, favorite and badge are still given as the
   * accessibility value.
   */
  label?: string;
  /** In place of the avatar. */
  leading?: ReactNode;
};

/** A plain row for a contact. */
export const ContactPersonRow = memo(function ContactPersonRow(props: Props) {
  const { row, index, onOpen, selected, label, leading } = props;
  const { name, detail, favorite, badge } = row;
  const { c } = useTheme();
  const { ripple, space } = useTokens();
  // Passing false is not the same as leaving it out: false gives an unchecked radio with an empty
  // circle, undefined gives a button with a chevron.
  const isChoice = selected !== undefined;
  // A favorite named Ann reads "View contact Ann, Favorite". As a choice the same row is labelled
  // just "Ann".
  const plainLabel = `View contact ${name}${favorite ? ', Favorite' : ''}`;
  return (
    <Pressable
      role={isChoice ? 'radio' : 'button'}
      aria-checked={selected}
      aria-label={label ?? (isChoice ? name : plainLabel)}
      accessibilityValue={{ text: joinPresent([detail, favorite && 'Favorite', badge], ', ') }}
      onPress={onOpen}
      android_ripple={{ color: ripple }}
      style={[
        styles.row,
        index > 0 && { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: c.border },
        isChoice && { paddingHorizontal: space.lg },
      ]}
    >
      {leading ?? <Avatar name={name} size={avatarSize.list} favourite={favorite} />}
      <View style={styles.texts}>
        <DynamicText numberOfLines={2} style={{ fontSize: 17, color: c.text }}>
          {name}
        </DynamicText>
        {detail ? (
          <DynamicText numberOfLines={2} style={{ fontSize: 13, color: c.muted }}>
            {detail}
          </DynamicText>
        ) : null}
      </View>
      {badge ? (
        <DynamicText numberOfLines={2} style={{ fontSize: 13, color: c.peach, maxWidth: 120 }}>
          {badge}
        </DynamicText>
      ) : null}
      <Icon name={endIcon(selected)} color={selected ? c.accent : c.muted} />
    </Pressable>
  );
});

/**
 * Undefined has to be tested first, since it is falsy too and would otherwise get the empty circle
 * of an unchecked choice.
 */
function endIcon(selected: boolean | undefined) {
  if (selected === undefined) return 'chevron-forward';
  return selected ? 'checkmark-circle' : 'ellipse-outline';
}

/**
 * A minimum height, not a fixed one, lets the row grow when name and detail wrap to two lines.
 */
const styles = StyleSheet.create({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
