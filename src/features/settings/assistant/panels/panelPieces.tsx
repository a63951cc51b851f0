// The compact panels hold the same settings as the pages, for layouts with room beside a list.
// No screen of the phone places one.

import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { Footnote, GlyphButton, T, useTokens } from '@/ui';

type PanelFrameProps = PropsWithChildren<{ title: string; busy?: boolean; inert?: boolean }>;

/**
 * Inert only stops touches from reaching the content. It does not change how controls look or what
 * they report to a screen reader, so panels pass disabled to their controls as well.
 */
export function PanelFrame({ title, busy = false, inert = false, children }: PanelFrameProps) {
  const { space } = useTokens();
  return (
    <View aria-busy={busy} style={{ gap: space.md, pointerEvents: inert ? 'none' : 'auto' }}>
      <T variant="titleMedium" role="heading">
        {title}
      </T>
      {children}
    </View>
  );
}

/**
 * A named region, so a screen reader can tell which group the controls inside belong to.
 */
export function Region({ label, children }: PropsWithChildren<{ label: string }>) {
  return (
    <View role="region" aria-label={label} style={{ gap: useTokens().space.md }}>
      {children}
    </View>
  );
}

export const Label = ({ children }: PropsWithChildren) => <T variant="labelLarge">{children}</T>;

/** Said aloud as it appears. */
export const LiveNote = ({ children }: PropsWithChildren) => (
  <Footnote aria-live="polite">{children}</Footnote>
);

export function Line({ children }: PropsWithChildren) {
  return <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>{children}</View>;
}

/**
 * Shared by both components below, so a removable line can spread what is left of its props
 * straight into the two texts.
 */
type Texts = { title: string; detail?: string };

/**
 * Takes the free width of its row, which pushes a button or arrow after it to the far edge. A
 * missing or empty detail leaves no gap.
 */
export function TwoLines({ title, detail }: Texts) {
  return (
    <View style={{ flex: 1 }}>
      <T weight="600">{title}</T>
      {detail ? <Footnote>{detail}</Footnote> : null}
    </View>
  );
}

type RemovableProps = Texts & { removeLabel: string; disabled: boolean; onRemove: () => void };

/**
 * The close glyph has no words of its own, so removeLabel should name the item being removed.
 */
export function RemovableLine({ removeLabel, disabled, onRemove, ...texts }: RemovableProps) {
  return (
    <Line>
      <TwoLines {...texts} />
      <GlyphButton
        label={removeLabel}
        glyph="close"
        size={44}
        disabled={disabled}
        onPress={onRemove}
      />
    </Line>
  );
}
