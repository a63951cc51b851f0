/*
 * Draws a fixed sample of an incoming call's notification for the account being set up. The name
 * and kind go through callPreview, which gives the title and the footnote, while the rest of the
 * wording is written here. It keeps no state, so the sample follows its props at each render, and
 * nothing in it responds to a press.
 */
import { View } from 'react-native';
import type { WorkspaceKind } from '@/domain';
import { callPreview } from '@/presentation';
import { Glyph, T, useTokens } from '@/ui';

/** An incoming call's notification, as it will look for the new account. */
export function CallPreview({ kind, name }: { kind: WorkspaceKind; name: string }) {
  const { colors, radius, space } = useTokens();
  const { title, footnote } = callPreview(name, kind);
  // Both rows of the card share this and add their own gap. Without `as const` the values would
  // widen to plain strings, which the style type of View doesn't accept.
  const line = { flexDirection: 'row', alignItems: 'center' } as const;
  return (
    <View style={{ gap: space.sm }}>
      <T variant="titleSmall" color="tintText" role="heading">
        How its calls show
      </T>
      <View
        style={{
          gap: space.md,
          padding: space.lg,
          borderRadius: radius.card,
          backgroundColor: colors.fillSecondary,
        }}
      >
        <View style={[line, { gap: space.sm }]}>
          <Glyph name="call" filled size={16} color={colors.tint} />
          <T variant="labelMedium" color="labelSecondary">
            Zandle · now
          </T>
        </View>
        <View style={[line, { gap: space.md }]}>
          <View style={{ padding: 8, borderRadius: 20, backgroundColor: colors.tonal }}>
            <Glyph name="person" filled color={colors.onTonal} />
          </View>
          <View style={{ flex: 1, minWidth: 0 }}>
            <T variant="titleMedium" numberOfLines={1}>
              {title}
            </T>
            <T variant="bodyMedium" color="labelSecondary">
              Incoming call
            </T>
          </View>
        </View>
      </View>
      <T variant="bodySmall" color="labelSecondary">
        {footnote}
      </T>
    </View>
  );
}
