/*
 * Shows a card which warns that someone else has the conversation, and offers to wait or to send
 * anyway. It keeps no state: the parent decides when it appears and handles both answers. The
 * warning is grouped as one alert for screen readers, and the buttons stand outside that group so
 * that each can still be reached on its own.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Avatar, Enter, Glyph, T, useTokens, withAlpha } from '@/ui';

const MARK = 28;
/**
 * Used both on the card and in the alert's label, which keeps what is read out the same as what is
 * shown.
 */
const warning = "If you send now, you'd both be answering.";

type SendGuardProps = {
  title: string;
  /** Of the member who has the conversation. */
  name?: string;
  /**
   * Holds back only "Send anyway"; waiting stays possible.
   */
  sendDisabled: boolean;
  onWait(): void;
  onSendAnyway(): void;
};

export function SendGuard({ title, name, sendDisabled, onWait, onSendAnyway }: SendGuardProps) {
  const { colors, elevation, material } = useTokens();
  // The card uses the inverse surface, so its text needs the matching inverse colour to stay
  // legible.
  const ink = { color: material.inverseOnSurface };
  const surface = { backgroundColor: material.inverseSurface, boxShadow: elevation.raised };
  return (
    <Enter style={[styles.card, surface]}>
      <View
        accessible
        role="alert"
        aria-live="assertive"
        aria-label={`${title}. ${warning}`}
        style={styles.warning}
      >
        {name ? (
          <Avatar name={name} size={MARK} />
        ) : (
          <View style={[styles.mark, { backgroundColor: colors.fillSecondary }]}>
            <Glyph name="group" size={Math.round(MARK * 0.55)} color={colors.labelSecondary} />
          </View>
        )}
        <View style={{ flex: 1 }}>
          <T variant="titleSmall" numberOfLines={2} style={ink}>
            {title}
          </T>
          <T variant="bodyMedium" style={ink}>
            {warning}
          </T>
        </View>
      </View>
      <View style={styles.actions}>
        <GuardAction label="Wait" onPress={onWait} />
        <GuardAction onceSeen label="Send anyway" disabled={sendDisabled} onPress={onSendAnyway} />
      </View>
    </Enter>
  );
}

type GuardActionProps = { label: string; disabled?: boolean; onceSeen?: boolean; onPress(): void };

/**
 * `onceSeen` is a mere flag here, but `Pressable` is handed the label in its place, or undefined
 * for "Wait".
 */
function GuardAction({ label, disabled = false, onceSeen, onPress }: GuardActionProps) {
  const { material, stateLayer } = useTokens();
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onceSeen={onceSeen ? label : undefined}
      onPress={onPress}
      android_ripple={{
        color: withAlpha(material.inversePrimary, stateLayer.pressed),
        foreground: true,
      }}
      style={[styles.action, disabled && { opacity: stateLayer.disabledContent }]}
    >
      <T variant="labelLarge" style={{ color: material.inversePrimary }}>
        {label}
      </T>
    </Pressable>
  );
}

/**
 * `as const` keeps the literal types; widened to `string`, these values would not fit the style
 * type where they are spread below.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * A radius of 24 is half the minimum height of 48, which gives a one-line action round ends. The
 * actions wrap, so large text moves one to a new row instead of squeezing both.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 12, paddingTop: 14, paddingBottom: 4, paddingStart: 16, paddingEnd: 8 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingEnd: 8 },
  mark: { ...centred, width: MARK, height: MARK, borderRadius: MARK / 2 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 4 },
  action: {
    ...centred,
    minWidth: 48,
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 24,
    overflow: 'hidden',
  },
});
