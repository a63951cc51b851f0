/*
 * Shows the minimized call as a bar with a wide area that opens the call and, unless inline, round
 * buttons beside it. The summary supplies what is drawn and the actions take the presses, so the
 * bar holds no state of its own. CallDetailLine supplies the time, status or trouble text in both
 * layouts.
 */
import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Avatar, Glyph, T, useTokens, type GlyphName } from '@/ui';
import { disc, restOfRow, row } from '../boxes';
import { haptic } from '../haptic';
import { CallDetailLine } from './CallDetailLine';
import type { OngoingCall } from './OngoingCallPill';
import { RecoverButton } from './RecoverButton';

type CallAccessoryProps = OngoingCall & { inline: boolean; label: string };

/** The minimized call as a tab bar would carry it. The phone has no tab bar; the kit shows it. */
export function CallAccessory({ summary, actions, inline, label }: CallAccessoryProps) {
  const { colors, space } = useTokens();
  // A recovery that has an action puts its button in the place of mute. A recovery without one
  // leaves mute where it is, and the end button stays in both cases.
  const { name, muted, recovery } = summary;
  // Built once for both layouts. `label` speaks for the whole area, so the visible name is hidden
  // from screen readers. Inline drops the name, centres the content and shrinks the avatar from 30
  // to 22.
  const openArea = (
    <Pressable
      role="button"
      aria-label={label}
      accessibilityHint="Opens the ongoing call controls"
      onPress={() => actions.expand()}
      style={({ pressed }) => [
        row,
        restOfRow,
        { minHeight: 44, gap: space.sm, opacity: pressed ? 0.68 : 1 },
        inline && { justifyContent: 'center' },
      ]}
    >
      <CallReturnAvatar name={name} size={inline ? 22 : 30} />
      <View style={{ flexShrink: 1 }}>
        {!inline && (
          <T aria-hidden variant="titleSmall" numberOfLines={1}>
            {name}
          </T>
        )}
        <CallDetailLine summary={summary} timeOnly={inline} />
      </View>
    </Pressable>
  );
  // Inline ends here, so mute, recover and end can't be reached from that layout.
  if (inline) return <View style={[row, { paddingHorizontal: 10 }]}>{openArea}</View>;

  // The label names what a press will do, while the glyph and fill show the present state: a muted
  // call reads "Unmute" over a crossed microphone. `as const` keeps the glyph names literal, as
  // GlyphName needs.
  const muteLook = muted
    ? ({ label: 'Unmute', glyph: 'mic_off', fill: colors.label, ink: colors.background } as const)
    : ({ label: 'Mute', glyph: 'mic', fill: colors.fillSecondary, ink: colors.label } as const);
  return (
    <View style={[row, { minHeight: 52, gap: 16, paddingHorizontal: space.md }]}>
      {openArea}
      {recovery?.action ? (
        <RecoverButton
          action={recovery.action}
          recover={actions.recover}
          colors={{ container: colors.warningSoft, content: colors.warning }}
          height={32}
        />
      ) : (
        <RoundButton {...muteLook} onPress={actions.mute} />
      )}
      <RoundButton
        label="End call"
        glyph="call_end"
        fill={colors.callEnd}
        ink={colors.onCallEnd}
        onPress={actions.end}
      />
    </View>
  );
}

/**
 * The disc is 6 wider than the avatar to make room for the ring. At a size of 30 it is 36; the
 * border takes 2 on each side, which leaves a gap of 1 around the picture.
 */
export function CallReturnAvatar({ name, size }: { name: string; size: number }) {
  const { colors } = useTokens();
  return (
    <View style={[disc(size + 6), { borderWidth: 2, borderColor: colors.callAccept }]}>
      <Avatar name={name} size={size} />
    </View>
  );
}

type RoundButtonProps = Record<'label' | 'fill' | 'ink', string> & {
  glyph: GlyphName;
  onPress(): void;
};

/**
 * The hit slop adds 4 on each side, so a disc of 36 can be pressed over 44.
 */
function RoundButton({ label, glyph, fill, ink, onPress }: RoundButtonProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={4}
      onPress={() => {
        haptic.toggle();
        onPress();
      }}
      style={({ pressed }) => [disc(36, fill), { opacity: pressed ? 0.7 : 1 }]}
    >
      <Glyph name={glyph} filled size={18} color={ink} />
    </Pressable>
  );
}
