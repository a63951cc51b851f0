/*
 * Lists the answers that the owner may see after dialing a code, each with a mark and its meaning.
 * The words come from androidResults; only the bad answer changes, depending on whether the number
 * can be moved instead.
 */
import { StyleSheet, View } from 'react-native';
import { Glyph, T, useTokens } from '@/ui';
import { look, OptionalText, Row, TextLink } from '../kit';
import { androidResults, noCode } from './codeWording';

/**
 * Keyed by the tone of each result. The color is a name looked up in the theme's colors. Tones
 * also serve as row keys, so two results must not share one.
 */
const marks = {
  good: { name: 'check_circle', color: 'success' },
  warn: { name: 'error', color: 'warning' },
  bad: { name: 'cancel', color: 'destructive' },
} as const;

/** The app can't see what the carrier answers, so it tells the owner how to read it. */
export function AndroidResults({ onMove }: { onMove?: () => void }) {
  // With onMove, the bad result's meaning becomes a link to moving. Without it that link would
  // lead nowhere, so noCode stands in its place.
  const { colors, space } = useTokens();
  return (
    <View
      style={{
        gap: space.md,
        paddingTop: space.md,
        borderTopWidth: StyleSheet.hairlineWidth,
        borderColor: colors.separator,
      }}
    >
      <T variant="labelLarge" color="labelSecondary" role="heading">
        What Vuvov shows next
      </T>
      {androidResults.map(({ tone, text, meaning }) => (
        <Row key={tone} style={{ alignItems: 'flex-start' }}>
          <Glyph name={marks[tone].name} filled size={18} color={colors[marks[tone].color]} />
          <View style={{ flex: 1 }}>
            <T variant={look.rowDetail}>{text}</T>
            {tone === 'bad' && onMove ? (
              <TextLink label={meaning} onPress={onMove} />
            ) : (
              <OptionalText text={tone === 'bad' ? noCode : meaning} />
            )}
          </View>
        </Row>
      ))}
    </View>
  );
}
