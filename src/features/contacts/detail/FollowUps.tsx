/*
 * Lists the follow-ups from a contact's calls, each with a checkbox and a body that opens its
 * call. The ticks come from the card's followUpChecks, laid over what the model says, and presses
 * go back to the card with the whole item. With no follow-ups the section disappears, header
 * included.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Checkbox, SegmentedRow, T, useTokens } from '@/ui';
import type { CardCall, CardFollowUp } from '../card/contactCard';
import type { ContactCard } from '../card/useContactCard';
import { placeOf, SectionHeader, type Place } from './tiles';

export function FollowUps({ card }: { card: ContactCard }) {
  const { followUps, sharedNumber } = card.model;
  // An entry in checking wins over the item's own state, and the ?? below lets a false win too:
  // with false in checking and item.done true, the row shows as not done. Only a key without an
  // entry falls back to item.done.
  const { checking, toggle } = card.followUpChecks;
  if (followUps.length === 0) return null;
  return (
    <>
      <SectionHeader title={sharedNumber ? 'Follow-ups for this number' : 'Follow-ups'} />
      {followUps.map((item, index) => (
        <FollowUpTile
          key={item.key}
          {...placeOf(index, followUps.length)}
          item={item}
          done={checking.get(item.key) ?? item.done}
          online={card.connected}
          onToggle={toggle}
          onOpen={card.actions.openCall}
        />
      ))}
    </>
  );
}

type TileProps = Place & {
  item: CardFollowUp;
  done: boolean;
  online: boolean;
  /**
   * Gets the item, not the state shown in the row, so the receiver has to work out the next state
   * by itself.
   */
  onToggle: (item: CardFollowUp) => void;
  onOpen: (call: CardCall) => void;
};

/**
 * memo skips rows whose props are unchanged. The place is spread into two booleans for that
 * reason, since placeOf makes a new object each time. It helps only while item, onToggle and
 * onOpen keep their identity between renders.
 */
const FollowUpTile = memo(function FollowUpTile(props: TileProps) {
  const { item, done, first, last, online, onToggle, onOpen } = props;
  const { text } = item.followUp;
  const { ripple } = useTokens();
  // Two press targets stand side by side, neither inside the other, so a tick doesn't open the
  // call. Offline only the checkbox is disabled; the call can still be opened.
  return (
    <SegmentedRow first={first} last={last} contentStyle={styles.strip}>
      <Pressable
        role="checkbox"
        aria-checked={done}
        aria-label={`Mark follow-up ${done ? 'not done' : 'done'}: ${text}`}
        aria-disabled={!online}
        disabled={!online}
        onPress={() => onToggle(item)}
        android_ripple={{ color: ripple, borderless: true, radius: 24 }}
        style={styles.target}
      >
        <Checkbox checked={done} disabled={!online} />
      </Pressable>
      <Pressable
        role="button"
        onPress={() => onOpen(item.call)}
        android_ripple={{ color: ripple }}
        style={styles.rest}
      >
        <View style={styles.texts}>
          <T variant="bodyLarge" style={done && styles.struck}>
            {text}
          </T>
          <T variant="bodyMedium" color="labelSecondary">
            {item.source}
          </T>
        </View>
        {done && (
          <T variant="labelLarge" color="labelSecondary">
            Done
          </T>
        )}
      </Pressable>
    </SegmentedRow>
  );
});

/**
 * strip clears the row's own gap and padding, so that the press targets fill it to the edges. The
 * checkbox target is 48 square with corners of 24, a full circle, which matches the ripple's
 * radius of 24.
 */
const styles = StyleSheet.create({
  strip: { minHeight: 56, gap: 0, paddingHorizontal: 0, paddingVertical: 0 },
  target: {
    width: 48,
    height: 48,
    marginStart: 4,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rest: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingStart: 4,
    paddingEnd: 16,
    paddingVertical: 12,
  },
  texts: { flex: 1, minWidth: 0 },
  struck: { textDecorationLine: 'line-through', opacity: 0.5 },
});
