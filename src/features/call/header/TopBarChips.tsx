/*
 * Draws the chips and dots of a call's top bar. Chip gives the capsule its layout and fill, and
 * RecordingChip and RecordingDot are the wide and the narrow form of one notice: both speak
 * BEING_RECORDED and hold a LiveDot.
 */
import { View, type ViewProps } from 'react-native';
import { spokenAs, T, useTokens } from '@/ui';
import { disc, row } from '../boxes';

/**
 * Shared by Chip and RecordingDot, so that the two forms match in height. For a chip it is a
 * minimum, and larger text can make it grow.
 */
const CHIP_HEIGHT = 36;

export const BEING_RECORDED = 'This call is being recorded';

/**
 * The caller's style comes last in the array and so wins over the defaults, which CallLineChip
 * relies on for its left padding.
 */
export function Chip({ fill, style, ...view }: ViewProps & { fill: string }) {
  const { radius, space } = useTokens();
  return (
    <View
      {...view}
      style={[
        row,
        { minHeight: CHIP_HEIGHT, gap: space.sm, paddingLeft: space.md, paddingRight: 14 },
        { borderRadius: radius.capsule, backgroundColor: fill },
        style,
      ]}
    />
  );
}

export function RecordingChip() {
  const { material } = useTokens();
  return (
    <Chip {...spokenAs(BEING_RECORDED)} fill={material.errorContainer}>
      <LiveDot />
      <T variant="labelLarge" numberOfLines={1} style={{ color: material.onErrorContainer }}>
        Recording
      </T>
    </Chip>
  );
}

export function RecordingDot() {
  const { material } = useTokens();
  return (
    <View
      {...spokenAs(BEING_RECORDED)}
      role="img"
      style={disc(CHIP_HEIGHT, material.errorContainer)}
    >
      <LiveDot />
    </View>
  );
}

export function LiveDot() {
  return <View style={disc(8, useTokens().material.error)} />;
}
