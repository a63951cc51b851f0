/*
 * Shows which line a call uses, cut short at first and in full on a press. useLineExpansion keeps
 * the open or closed state, LineButton turns that state and its toggle into an accessible button
 * around whatever children it gets, and LineNameDetail prints the label without the one-line limit
 * of CallLineChip. The detail isn't mounted by the button, so the caller places it while
 * `expanded` is true.
 */
import { useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { LineMarkGlyph } from '@/features/lines';
import { Pressable } from '@/platform/pressable';
import type { CallLine } from '@/presentation';
import { T, useTokens } from '@/ui';
import { Chip } from './TopBarChips';

export const spokenLine = ({ label }: CallLine) => `Zandle line ${label}`;

/** It is the label that is expanded, so that another line starts collapsed. */
export function useLineExpansion({ label }: CallLine) {
  // Undefined means that nothing is open. With 'A' stored, a render for label 'B' compares unequal
  // and reads as collapsed without an effect to reset it; a return to 'A' finds it open again.
  const [expandedLabel, setExpandedLabel] = useState<string>();
  const expanded = expandedLabel === label;
  return { expanded, toggle: () => setExpandedLabel(expanded ? undefined : label) };
}

type LineButtonProps = {
  line: CallLine;
  expanded: boolean;
  onToggle(): void;
  minHeight: number;
  children: ReactNode;
};

/**
 * The button speaks the line itself and hides its children from screen readers, so that a chip
 * inside isn't read a second time. The zero minWidth and the flexShrink let a long label narrow
 * within its row.
 */
export function LineButton({ line, expanded, onToggle, minHeight, children }: LineButtonProps) {
  return (
    <Pressable
      role="button"
      aria-label={spokenLine(line)}
      aria-expanded={expanded}
      accessibilityHint={
        expanded ? 'Hides the full calling line name.' : 'Shows the full calling line name.'
      }
      onPress={onToggle}
      style={{ minHeight, minWidth: 0, flexShrink: 1, justifyContent: 'center' }}
    >
      <View aria-hidden>{children}</View>
    </Pressable>
  );
}

/**
 * An account mark gets a glyph of 14 instead of 18 and its own left padding, which overrides that
 * of Chip.
 */
export function CallLineChip({ line: { label, mark } }: { line: CallLine }) {
  const { material, space } = useTokens();
  return (
    <Chip
      fill={material.surfaceContainerHigh}
      style={mark?.account && { paddingLeft: space.sm + 2 }}
    >
      {mark && <LineMarkGlyph mark={mark} size={mark.account ? 14 : 18} />}
      <T variant="labelLarge" numberOfLines={1} style={{ flexShrink: 1 }}>
        {label}
      </T>
    </Chip>
  );
}

export function LineNameDetail({ line, surface }: { line: CallLine; surface: string }) {
  const { radius, space } = useTokens();
  return (
    <View
      style={{
        gap: space.xxs,
        marginHorizontal: space.md,
        marginBottom: space.sm,
        padding: space.md,
        borderRadius: radius.cell,
        backgroundColor: surface,
      }}
    >
      <T variant="caption1" color="labelSecondary">
        Calling line
      </T>
      <T variant="subheadline">{line.label}</T>
    </View>
  );
}
