/*
 * Shows who is on the call, with a mute mark and the running time where a timer is wanted.
 * callHeaderProps picks the fields from the call view, and timePlacement decides where the time
 * goes: at the end of the row, in the subtitle or on a line of its own. The title's measured
 * layout feeds back into that choice, so a long name moves the time into the subtitle.
 */
import { memo, useState } from 'react';
import { View, type TextLayoutEvent } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Avatar, Glyph, T, useTokens, useSpringValue } from '@/ui';
import { restOfRow, row } from '../boxes';
import type { CallView } from '../model/callView';
import { CallTimer, InlineTime, type CallTime } from './CallTimer';

type CallHeaderProps = ReturnType<typeof callHeaderProps> & { pictured?: boolean };

/**
 * Passes single values instead of the whole view, so the memoised header can skip a redraw when a
 * new view holds the same ones. Muting counts only together with the timer, beside which its mark
 * stands.
 */
export function callHeaderProps(
  view: CallView,
  timer: boolean,
  stacked: boolean,
  endedAt?: number,
) {
  const { title, subtitle, caller } = view.identity;
  return {
    title,
    subtitle,
    known: caller === 'contact',
    startedAt: view.startedAt,
    timer,
    stopped: view.stage === 'ended',
    endedAt,
    stacked,
    muted: timer && view.muted,
  };
}

/** Who is on the call, and for how long. */
export const CallHeader = memo(function CallHeader(props: CallHeaderProps) {
  // What is left in `time` is `startedAt`, `stopped` and `endedAt`, just what the timers take. A
  // new prop must be named here, or it would be passed on to them.
  const { title, subtitle, known, pictured = true, timer, stacked, muted, ...time } = props;
  const { space } = useTokens();
  // Holds the title that wrapped and not a flag, so a new title is tried beside the time again.
  const [wrappedTitle, setWrappedTitle] = useState<string>();
  const placement = timePlacement(props, wrappedTitle);
  // The stacked layout leaves the number of lines open. Otherwise title and subtitle get two each.
  const lines = stacked ? undefined : 2;

  // A name that doesn't fit beside the time gets its room, and keeps it, or the two would take turns.
  function noticeWrap({ nativeEvent }: TextLayoutEvent) {
    // Only a layout with the time beside the title says whether the two fit together. A title that
    // takes two lines there is remembered, and the time goes inline.
    if (placement === 'trailing' && nativeEvent.lines.length > 1) setWrappedTitle(title);
  }

  return (
    <View style={[row, { gap: space.md }]}>
      {pictured && <CallAvatar name={title} known={known} />}
      <View style={restOfRow}>
        <T
          variant="headlineSmall"
          emphasized
          role="heading"
          numberOfLines={lines}
          onTextLayout={placement === 'trailing' ? noticeWrap : undefined}
        >
          {title}
        </T>
        <HeaderSubtitle
          subtitle={subtitle}
          lines={lines}
          time={placement === 'inline' ? time : undefined}
        />
        {placement === 'stacked' && <CallTimer {...time} />}
      </View>
      {timer && (
        <View style={[row, { gap: space.sm }]}>
          <MutedMark muted={muted} />
          {placement === 'trailing' && <CallTimer {...time} />}
        </View>
      )}
    </View>
  );
});

/**
 * The checks go from strongest to weakest: no timer means no time anywhere, stacking overrules
 * wrapping, and the remembered title matters only in the plain row.
 */
function timePlacement({ timer, stacked, title }: CallHeaderProps, wrappedTitle?: string) {
  if (!timer) return 'none';
  if (stacked) return 'stacked';
  return title === wrappedTitle ? 'inline' : 'trailing';
}

type HeaderSubtitleProps = { subtitle: string; lines?: number; time?: CallTime };

/**
 * With a time but no subtitle the time stands alone, without the dot. With neither, no empty line
 * is left.
 */
export function HeaderSubtitle({ subtitle, lines, time }: HeaderSubtitleProps) {
  if (!subtitle && !time) return null;
  return (
    <T variant="bodyMedium" color="labelSecondary" numberOfLines={lines}>
      {subtitle && time ? `${subtitle} · ` : subtitle}
      {time && <InlineTime {...time} />}
    </T>
  );
}

/** Only a contact gets initials: a name that a stranger has stated proves nothing. */
export const CallAvatar = memo(function CallAvatar({
  name,
  known,
  size = 56,
}: {
  name: string;
  known: boolean;
  size?: number;
}) {
  return <Avatar name={known ? name : ''} size={size} />;
});

/**
 * It stays in place at zero opacity while the call isn't muted, so the time beside it doesn't
 * jump. Being still mounted, it must then be hidden from screen readers.
 */
export const MutedMark = memo(function MutedMark({ muted }: { muted: boolean }) {
  const { colors } = useTokens();
  const opacity = useSpringValue(muted ? 1 : 0, 'effects');
  const fade = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return (
    <Animated.View
      accessible={muted}
      role="img"
      aria-label="Muted"
      aria-hidden={!muted}
      style={fade}
    >
      <Glyph name="mic_off" size={20} color={colors.labelSecondary} />
    </Animated.View>
  );
});
