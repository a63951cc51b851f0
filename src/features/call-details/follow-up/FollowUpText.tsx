/*
 * Draws a follow-up's text on at most two lines, struck through once done. One phrase carries text
 * and state to `spokenAs`: 'Send offer' when done gives 'Follow-up: Send offer, done'.
 */
import { StyleSheet, View } from 'react-native';
import { withoutBreaks } from '@/presentation';
import { spokenAs, T } from '@/ui';

export function FollowUpText({ text, done }: { text: string; done: boolean }) {
  return (
    <View {...spokenAs(`Follow-up: ${text}, ${done ? 'done' : 'to do'}`)} style={styles.text}>
      <T
        variant="bodyMedium"
        color={done ? 'labelSecondary' : 'label'}
        numberOfLines={2}
        style={done && styles.struck}
      >
        {withoutBreaks(text)}
      </T>
    </View>
  );
}

const styles = StyleSheet.create({
  text: { flex: 1, minWidth: 0 },
  struck: { textDecorationLine: 'line-through' },
});
