/*
 * Shows how long a call has lasted, in a large and an inline style around the same running text.
 * The clock is read in the innermost component, and the memoised wrappers redraw only for new
 * times.
 */
import { memo } from 'react';
import { elapsedLabel, useCallNow } from '@/presentation';
import { T, type ThemedTextProps } from '@/ui';

export type CallTime = { startedAt: number; stopped?: boolean; endedAt?: number };

type RunningTimeProps = CallTime & Pick<ThemedTextProps, 'variant' | 'color'>;

/** A tick of the clock draws this text and nothing around it. */
export function RunningTime({ startedAt, stopped = false, endedAt, ...look }: RunningTimeProps) {
  // Either sign of an end, `stopped` or a given `endedAt`, turns the clock off.
  const now = useCallNow(!stopped && endedAt === undefined);
  // A given end fixes the length, whatever the clock says.
  const time = elapsedLabel(startedAt, endedAt ?? now);
  return (
    <T {...look} tabular role="timer" aria-label={`Call time ${time}`}>
      {time}
    </T>
  );
}

export const CallTimer = memo(function CallTimer(time: CallTime) {
  return <RunningTime {...time} variant="titleLarge" />;
});

export const InlineTime = memo(function InlineTime(time: CallTime) {
  return <RunningTime {...time} variant="bodyMedium" color="labelSecondary" />;
});
