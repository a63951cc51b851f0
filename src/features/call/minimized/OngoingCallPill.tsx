/*
 * Draws the minimized call as a rounded bar with two press targets side by side: a wide one that
 * opens the call and a control at its end. A recovery changes the colours, glyph and text of the
 * whole bar, and its action, if it has one, replaces the mute switch. CallText reads the clock
 * itself, so that a tick renders the text again and not the entire bar.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { accountTileFill, Glyph, T, useFontScale, useTokens, withAlpha } from '@/ui';
import { disc, restOfRow, row } from '../boxes';
import { haptic } from '../haptic';
import { useTimeOrStatus } from './CallDetailLine';
import type { OngoingCallActions, OngoingCallSummary } from './ongoingCallSummary';
import { RecoverButton } from './RecoverButton';

export type OngoingCall = { summary: OngoingCallSummary; actions: OngoingCallActions };

/** The way back to the minimized call. */
export function OngoingCallPill({ summary, actions }: OngoingCall) {
  const { colors, scheme, space } = useTokens();
  // A recovery without an action still shows the mute switch, in warning colours.
  const { name, recovery, muted } = summary;
  const calm = scheme === 'light' ? accountTileFill(colors.callAccept) : colors.callAccept;
  // The glyph, ripple and mute switch share this ink. It turns on the same test as the background,
  // and the two must change together to stay legible.
  const ink = recovery ? colors.warning : colors.onCallAccept;
  // The label replaces the inner text for a screen reader, so the recovery message has to be
  // appended to it to be heard.
  const label = `Return to call with ${name}`;
  return (
    <View
      style={[
        row,
        { alignSelf: 'center', width: '100%', maxWidth: 560, minHeight: 56 },
        { paddingRight: space.sm, borderRadius: 28, overflow: 'hidden' },
        { backgroundColor: recovery ? colors.warningSoft : calm },
      ]}
    >
      <Pressable
        role="button"
        aria-label={recovery ? `${label}, needs attention: ${recovery.message}` : label}
        accessibilityHint="Opens the ongoing call controls"
        onPress={() => actions.expand()}
        android_ripple={{ color: withAlpha(ink, 0.1) }}
        style={[
          row,
          restOfRow,
          { alignSelf: 'stretch', gap: space.md, paddingVertical: 6, borderRadius: 28 },
          { paddingLeft: space.xl, paddingRight: space.md },
        ]}
      >
        <Glyph name={recovery ? 'warning' : 'call'} filled size={22} color={ink} />
        {recovery ? <TroubleText {...summary} /> : <CallText {...summary} />}
      </Pressable>
      {recovery?.action ? (
        <RecoverButton
          action={recovery.action}
          recover={actions.recover}
          colors={{ container: colors.warning, content: colors.background }}
          height={40}
        />
      ) : (
        <MuteToggle
          muted={muted}
          onPress={actions.mute}
          ink={ink}
          ground={recovery ? colors.warningSoft : colors.callAccept}
        />
      )}
    </View>
  );
}

/**
 * Lays out the name, time and line in two ways. A connected call keeps them in one row, where the
 * name may shrink; otherwise the name keeps its width up to the full row, and the longer status
 * can wrap beneath it.
 */
function CallText(summary: OngoingCallSummary) {
  const time = useTimeOrStatus(summary);
  const { space, type } = useTokens();
  // The height of one line of text at the user's font scale: a line height of 20 at a scale of 1.5
  // gives 30. The box of the line name is held to it, so that wrapped text falls outside and is
  // clipped.
  const height = (type.labelLarge.lineHeight ?? 20) * useFontScale();
  const name = (
    <T
      variant="titleMedium"
      color="onCallAccept"
      numberOfLines={1}
      style={summary.connected ? styles.name : styles.wholeName}
    >
      {summary.name}
    </T>
  );
  // When connected, these are direct children of the pressable row, whose gap would part the time
  // from the "·". The negative margin cancels that gap; in the other layout they have a row of
  // their own, and it is 0.
  const details = (
    <>
      <T variant="labelLarge" color="onCallAccept" tabular>
        {time}
      </T>
      {summary.line && (
        <View style={[styles.line, { height, marginStart: summary.connected ? -space.md : 0 }]}>
          <View style={styles.start} />
          <T variant="labelLarge" color="onCallAccept" numberOfLines={1}>
            {`\u00a0· ${summary.line}`}
          </T>
        </View>
      )}
    </>
  );
  // A fragment, not a View, so that the name and details take part in the pressable's own row and
  // gap.
  if (summary.connected) {
    return (
      <>
        {name}
        {details}
      </>
    );
  }
  // A status is longer than a time, and goes beneath a name that it would cut.
  return (
    <View style={[restOfRow, row, { flexWrap: 'wrap', columnGap: space.md }]}>
      {name}
      <View style={[row, { maxWidth: '100%' }]}>{details}</View>
    </View>
  );
}

/**
 * The name and message share the flexible part, and the line name is held to 30% of the width so
 * that it can't crowd out the message.
 */
function TroubleText({ name, recovery, line }: OngoingCallSummary) {
  return (
    <>
      <View style={restOfRow}>
        <T variant="titleSmall" color="warning" numberOfLines={1}>
          {name}
        </T>
        <T variant="bodySmall" color="warning" numberOfLines={2}>
          {recovery?.message}
        </T>
      </View>
      {line !== undefined && (
        <T variant="labelLarge" color="warning" numberOfLines={1} style={{ maxWidth: '30%' }}>
          {line}
        </T>
      )}
    </>
  );
}

type MuteToggleProps = { muted: boolean; onPress(): void; ink: string; ground: string };

/**
 * As a switch it keeps the label "Mute" and tells its state through aria-checked; a label that
 * changed too would contradict it. Muted inverts the colours: the disc takes the full ink and the
 * glyph the ground, where unmuted has a faint disc of 16% ink. With the hit slop, the disc of 40
 * can be pressed over 48.
 */
export function MuteToggle({ muted, onPress, ink, ground }: MuteToggleProps) {
  return (
    <Pressable
      role="switch"
      aria-label="Mute"
      aria-checked={muted}
      hitSlop={4}
      onPress={() => {
        haptic.toggle();
        onPress();
      }}
      style={disc(40, muted ? ink : withAlpha(ink, 0.16))}
    >
      <Glyph name="mic_off" filled={muted} size={20} color={muted ? ground : ink} />
    </Pressable>
  );
}

/**
 * `name` and `line` compete for the same row. Shrinkage is shared by factor times width, so at
 * equal widths a factor of 1,000,000 against 1 has the line give up practically all that is
 * lacking before the name loses a visible part.
 */
const styles = StyleSheet.create({
  name: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
  // What may also shrink does so on a phone, instead of having the next wrap.
  wholeName: { flexGrow: 1, flexShrink: 0, maxWidth: '100%' },
  // It gives way long before the name does, as a number that is cut says nothing: where it isn't whole,
  // it wraps behind its start and out of sight.
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexShrink: 1_000_000,
    minWidth: 0,
    overflow: 'hidden',
  },
  start: { width: 1, height: '100%' },
});
