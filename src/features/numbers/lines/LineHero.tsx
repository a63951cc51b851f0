/*
 * Heads a line's page with its mark, title and number. An active line can be copied and shared; a
 * released one is dimmed and shows a summary in place of the buttons. The handlers come with the
 * line view.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Button, T } from '@/ui';
import { LineTile } from './LineTile';
import type { LineView } from './useLine';

export function LineHero({ line }: { line: LineView }) {
  const { released, number } = line;
  // Built once because both branches show it: as plain text when released, and inside a pressable
  // otherwise.
  const numberText = (
    <T variant="bodyLarge" color="labelSecondary" tabular>
      {number}
    </T>
  );
  // Pressing the number does the same as the Copy button. Its spoken label names the action, since
  // the digits alone wouldn't tell what a press does.
  return (
    <View style={styles.hero}>
      <LineTile {...line.glyph} size={72} radius={20} muted={released} />
      <T
        variant="headlineSmall"
        role="heading"
        align="center"
        color={released ? 'labelSecondary' : 'label'}
        style={styles.title}
      >
        {line.title}
      </T>
      {released ? (
        <>
          {numberText}
          <T variant="bodyMedium" color="labelSecondary" align="center" style={styles.summary}>
            {line.releasedSummary}
          </T>
        </>
      ) : (
        <>
          <Pressable
            role="button"
            aria-label={`Copy ${number}`}
            onPress={line.copy}
            style={styles.number}
          >
            {numberText}
          </Pressable>
          <View style={styles.buttons}>
            <Button tone="tonal" glyph="content_copy" label="Copy" onPress={line.copy} />
            <Button tone="tonal" glyph="share" label="Share" onPress={line.share} />
          </View>
        </>
      )}
    </View>
  );
}

/**
 * The minimum height of 48 makes the number easier to press than its single line of text would be.
 * The buttons wrap when they don't fit side by side.
 */
const styles = StyleSheet.create({
  hero: { alignItems: 'center' },
  title: { marginTop: 16 },
  summary: { marginTop: 8 },
  number: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 16 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
});
