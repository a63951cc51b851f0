/*
 * Draws a card with up to two rows: the facts the caller gave, and a note on trust in the number,
 * with a hairline between them when both are there. The whole card also gets one joined sentence
 * as its spoken form. It is memoised with deepEqual, so a new facts array with the same content
 * does not draw it again.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CallerTrustNote } from '@/domain';
import { joinPresent } from '@/presentation';
import { deepEqual } from '@/state';
import { Glyph, posterCard, spokenAs, T, useTokens, type GlyphName } from '@/ui';
import { disc, restOfRow } from '../boxes';

const AS_TOLD = 'As told by the caller';

type CallContextCardProps = { facts: readonly string[]; trust?: CallerTrustNote };

/** What the caller has told the assistant, and whether their number can be believed. */
export const CallContextCard = memo(function CallContextCard({
  facts,
  trust,
}: CallContextCardProps) {
  const tokens = useTokens();
  const { colors, radius, space } = tokens;
  // The first fact is set larger than the others and decides whether there is a row of facts at
  // all.
  const [first, ...others] = facts;
  if (!first && !trust) return null;
  // In the spoken sentence the caption comes before the facts, though on the card it stands below
  // them, so a listener knows the source first.
  const told = first && `${AS_TOLD}: ${joinPresent(facts)}`;
  return (
    <View
      {...spokenAs(joinPresent([told, trust?.title, trust?.detail], '. '))}
      style={[
        posterCard(tokens, radius.card),
        { gap: 10, paddingVertical: space.md, paddingHorizontal: space.lg },
      ]}
    >
      {first !== undefined && (
        <ContextRow glyph="record_voice_over" lines={facts.length + 1}>
          <T variant="titleSmall" numberOfLines={3}>
            {first}
          </T>
          {others.map((fact, place) => (
            <T key={place} variant="bodySmall" numberOfLines={2}>
              {fact}
            </T>
          ))}
          <T variant="labelSmall" color="labelSecondary">
            {AS_TOLD}
          </T>
        </ContextRow>
      )}
      {first !== undefined && trust && (
        <View style={{ height: StyleSheet.hairlineWidth, backgroundColor: colors.separator }} />
      )}
      {trust && (
        <ContextRow glyph={trustGlyph(trust)} warm lines={trust.detail ? 2 : 1}>
          <T variant="bodyMedium" numberOfLines={2}>
            {trust.title}
          </T>
          {trust.detail !== undefined && (
            <T variant="bodySmall" color="labelSecondary" numberOfLines={2}>
              {trust.detail}
            </T>
          )}
        </ContextRow>
      )}
    </View>
  );
}, deepEqual);

/**
 * The tone is tested first, so a caution shows the warning glyph even when the note has a detail.
 */
function trustGlyph({ tone, detail }: CallerTrustNote): GlyphName {
  if (tone === 'caution') return 'warning';
  return detail ? 'verified_user' : 'shield';
}

/**
 * The number in lines counts the texts in the row, not the lines they wrap to, and the caller of
 * the row must keep it in step with the children.
 */
type ContextRowProps = { glyph: GlyphName; warm?: boolean; lines: number; children: ReactNode };

function ContextRow({ glyph, warm = false, lines, children }: ContextRowProps) {
  const { colors, material, space } = useTokens();
  // One fact and its caption make 2, so the glyph is centred beside them. Two facts and the
  // caption make 3, and the glyph moves to the top. The trust row has at most 2 and stays centred.
  const alignItems = lines <= 2 ? 'center' : 'flex-start';
  return (
    <View style={{ flexDirection: 'row', alignItems, minHeight: 36, gap: space.md }}>
      <View style={disc(32, warm ? colors.warningSoft : material.secondaryContainer)}>
        <Glyph
          name={glyph}
          filled
          size={18}
          color={warm ? colors.warning : material.onSecondaryContainer}
        />
      </View>
      <View style={[restOfRow, { gap: space.xxs }]}>{children}</View>
    </View>
  );
}
