// No screen places this; the kit shows it.

import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { IconName } from '../glyphs';
import { useTokens, type ColorRole } from '../theme';
import { Icon } from './Icon';
import { T } from './T';

export type PillTone = 'neutral' | 'assistant' | 'recording';

/**
 * Holds role names, not colours, so a tone follows the scheme in force. The record type demands an
 * entry for each tone, so a new one won't compile until it has its pair here.
 */
const tones: Record<PillTone, { background: ColorRole; foreground: ColorRole }> = {
  neutral: { background: 'fillSecondary', foreground: 'label' },
  assistant: { background: 'assistantSoft', foreground: 'onAssistantSoft' },
  recording: { background: 'warningSoft', foreground: 'destructive' },
};

export type PillProps = {
  label: string;
  /**
   * Sets background, text and default icon colour together; the dot stays in the destructive
   * colour whatever the tone.
   */
  tone?: PillTone;
  dot?: boolean;
  icon?: IconName;
  /**
   * A colour value, not a role name. It affects the icon alone, which otherwise takes the tone's
   * foreground.
   */
  iconColor?: string;
  /**
   * Drawn after the dot and the icon, right before the label.
   */
  leading?: ReactNode;
  /**
   * Replaces the label for a screen reader, as when "2 min" should be read as "Two minutes". It
   * defaults to the label.
   */
  accessibilityLabel?: string;
  numberOfLines?: number;
};

/** A capsule with a short label. */
export function Pill({
  label,
  tone = 'neutral',
  dot,
  icon,
  iconColor,
  leading,
  accessibilityLabel = label,
  numberOfLines,
}: PillProps) {
  const { colors, radius, space } = useTokens();
  const { background, foreground } = tones[tone];
  return (
    <View
      accessible
      aria-label={accessibilityLabel}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.xs + 2,
        minHeight: 32,
        paddingHorizontal: space.md,
        borderRadius: radius.capsule,
        backgroundColor: colors[background],
        flexShrink: 1,
        minWidth: 0,
        maxWidth: '100%',
      }}
    >
      {dot && (
        <View
          style={{ width: 8, height: 8, borderRadius: 4, backgroundColor: colors.destructive }}
        />
      )}
      {icon && <Icon name={icon} size={14} color={iconColor ?? colors[foreground]} />}
      {leading}
      <T
        variant="subheadline"
        weight="600"
        color={foreground}
        numberOfLines={numberOfLines}
        style={{ flexShrink: 1, minWidth: 0, letterSpacing: 0 }}
      >
        {label}
      </T>
    </View>
  );
}
