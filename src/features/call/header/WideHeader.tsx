/*
 * Lays out two heads for a call from the same CallView: WideHeader puts the controls, status, line
 * and time in one row, and CallerHeader shows who is on the call. The smaller pieces take just the
 * values they draw, so they can be placed without a whole view. No state is kept here: the view
 * comes in through props, and presses go out through callbacks.
 */
import { View } from 'react-native';
import { LineMarkGlyph } from '@/features/lines';
import { Pressable } from '@/platform/pressable';
import { joinPresent, type CallLine } from '@/presentation';
import { Icon, Pill, T, spokenAs, useTokens } from '@/ui';
import { disc, restOfRow, row } from '../boxes';
import { PersonAvatar } from '../marks/PersonAvatar';
import type { CallView } from '../model/callView';
import { spokenLine } from './CallingLine';
import { RunningTime } from './CallTimer';
import { StatusLine } from './StatusLine';
import { needsYouHeaded, statusLineProps } from './statusWording';
import { BEING_RECORDED } from './TopBarChips';

/** The head of a call in a wide pane. No screen of the phone places these; the kit shows them. */
export function WideHeader({ view, onMinimize }: { view: CallView; onMinimize(): void }) {
  const { colors, space } = useTokens();
  // The plain background needs both a live stage and no assistant. An ended call therefore gets
  // the assistant's colour even when the assistant was off.
  const ownersAlone = view.stage === 'live' && view.assistant !== 'on';
  return (
    <View
      style={[
        row,
        { minHeight: 56, gap: space.sm, paddingHorizontal: space.md },
        { backgroundColor: ownersAlone ? colors.cell : colors.assistantSoft },
      ]}
    >
      <MinimizeButton size={36} onPress={onMinimize} />
      <View style={restOfRow}>
        <StatusLine {...statusLineProps(view)} headed={needsYouHeaded(view)} />
      </View>
      <LinePill line={view.line} />
      {view.recording.audio && <RecordingPill />}
      <RunningTime startedAt={view.startedAt} stopped={view.stage === 'ended'} />
    </View>
  );
}

type CallerHeaderProps = { view: CallView; large?: boolean; clock?: boolean; stacked?: boolean };

/**
 * The detail is built once and placed in one of two spots: beside the avatar under the title, or,
 * when `stacked`, beneath the whole row, where it has the full width. The clock needs the `clock`
 * flag and a live stage together.
 */
export function CallerHeader({ view, large, clock, stacked }: CallerHeaderProps) {
  const { space } = useTokens();
  const { channelLabel, identity } = view;
  // What is spoken differs from what is written: a screen reader gets identity.detail, while the
  // text joins contactDetail and number.
  const detail = (
    <View {...spokenAs(joinPresent([channelLabel, identity.detail]))}>
      <T variant="subheadline" color="labelSecondary">
        {joinPresent([channelLabel, identity.contactDetail, identity.number])}
      </T>
    </View>
  );
  return (
    <View style={{ gap: space.xs }}>
      <View style={[row, { gap: space.md }]}>
        <PersonAvatar name={identity.initials ? identity.title : ''} size={large ? 56 : 48} />
        <View style={restOfRow}>
          <View style={[row, { gap: space.sm }]}>
            <T variant="titleLarge" role="heading" style={restOfRow}>
              {identity.title}
            </T>
            {clock && view.stage === 'live' && <CallClock startedAt={view.startedAt} />}
          </View>
          {!stacked && detail}
        </View>
      </View>
      {stacked && detail}
    </View>
  );
}

/**
 * When compact, the pill keeps to one line and speaks the bare label. Otherwise it sets no line
 * limit and speaks the longer form, such as "Zandle line Work" for the label "Work".
 */
export function LinePill({ line, compact = false }: { line: CallLine; compact?: boolean }) {
  return (
    <Pill
      label={line.label}
      leading={line.mark && <LineMarkGlyph mark={line.mark} size={14} />}
      accessibilityLabel={compact ? line.label : spokenLine(line)}
      numberOfLines={compact ? 1 : undefined}
    />
  );
}

export function RecordingPill() {
  return <Pill label="Recording" tone="recording" dot accessibilityLabel={BEING_RECORDED} />;
}

/**
 * It passes no `stopped`, so it suits a call that still runs; CallerHeader checks for the live
 * stage before placing it.
 */
export function CallClock({ startedAt }: { startedAt: number }) {
  return <RunningTime startedAt={startedAt} />;
}

type MinimizeButtonProps = { onPress(): void; size: number; surface?: string };

/**
 * The icon grows with the disc in one step: a size of 36 gives an icon of 20, and 44 or more gives
 * 22.
 */
export function MinimizeButton({ onPress, size, surface }: MinimizeButtonProps) {
  const { colors } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label="Minimize call"
      onPress={onPress}
      style={disc(size, surface)}
    >
      <Icon name="chevron-down" size={size >= 44 ? 22 : 20} color={colors.label} />
    </Pressable>
  );
}
