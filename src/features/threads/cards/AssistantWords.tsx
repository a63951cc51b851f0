/*
 * Shows the assistant's words on a call card, in its own colour and italics: what it was asked,
 * and its summary of the call.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { hasSummaryFacts, textExcerpt } from '@/presentation';
import { Glyph, T, useTokens } from '@/ui';

const SUMMARY_LIMIT = 280;

export const AssistantAskLine = memo(function AssistantAskLine({ asked }: { asked: string }) {
  const { colors } = useTokens();
  // The same line is the label, so a screen reader gets all of it where the display stops after
  // two lines.
  const line = `You asked: ${asked}`;
  return (
    <View accessible role="note" aria-label={line} style={styles.ask}>
      <Glyph name="graphic_eq" size={14} color={colors.assistant} />
      <T variant="bodySmall" color="assistant" italic numberOfLines={2} style={{ flexShrink: 1 }}>
        {line}
      </T>
    </View>
  );
});

/** A list of facts is shown whole, and prose cut short. */
export function AssistantSummary({ text }: { text: string }) {
  // Without facts the text is held twice, by an excerpt made with the limit of 280 and by four
  // lines.
  const whole = hasSummaryFacts(text);
  return (
    <T variant="bodyMedium" color="assistant" italic numberOfLines={whole ? undefined : 4}>
      {whole ? text : textExcerpt(text, SUMMARY_LIMIT).text}
    </T>
  );
}

const styles = StyleSheet.create({
  ask: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 16,
  },
});
