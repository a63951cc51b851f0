// No screen places this.

import { View } from 'react-native';
import {
  compactLineIdentity,
  hasDistinctLineLabel,
  lineIdentity,
  lineMark,
  type KnownLine,
} from '@/presentation';
import { DynamicText, useTheme } from '@/ui';
import { LineMarkGlyph } from './LineMarkGlyph';

type LineBadgeProps = {
  line?: KnownLine;
  /** Stands for a line that is no longer known. */
  fallback?: string;
  prefix?: string;
};

/** Names a line in short. A screen reader hears its whole number. */
export function LineBadge({ line, fallback, prefix }: LineBadgeProps) {
  const { c } = useTheme();
  const identity = !line && fallback ? fallback : lineIdentity(line);
  const lead = prefix ? `${prefix} ` : '';
  return (
    <View
      accessible
      role="group"
      aria-label={lead + identity}
      style={{ flexDirection: 'row', alignItems: 'center', gap: 5, flexShrink: 1 }}
    >
      {line && hasDistinctLineLabel(line) && <LineMarkGlyph mark={lineMark(line)} />}
      <DynamicText
        numberOfLines={1}
        style={{ color: c.muted, fontSize: 11, lineHeight: 17, flexShrink: 1 }}
      >
        {lead + (line ? compactLineIdentity(line) : identity)}
      </DynamicText>
    </View>
  );
}
