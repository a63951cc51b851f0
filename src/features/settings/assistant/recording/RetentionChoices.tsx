/*
 * Offers the lengths of time that call audio can be kept, both as plain options and as a drawn
 * radio group. The recording page uses the options in its own choice row. The group draws the same
 * options and holds no selection itself: it marks the one equal to `value` and reports a press
 * through `onChange`.
 */
import { StyleSheet, View } from 'react-native';
import type { AudioRetention } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { audioRetentionChoices } from '@/presentation';
import { Glyph, T, useRaisedFill, useTokens } from '@/ui';

/**
 * Built once when the module loads. The value becomes the `id`, so what a selection hands back is
 * the retention setting itself.
 */
export const retentionChoices = audioRetentionChoices.map(({ value, label, detail }) => ({
  id: value,
  label,
  detail,
}));

type RetentionChoicesProps = {
  value: AudioRetention;
  onChange: (value: AudioRetention) => void;
  disabled?: boolean;
};

/**
 * `disabled` blocks the presses, announces the state to assistive technology and dims the whole
 * group to half opacity.
 */
export function RetentionChoices({ value, onChange, disabled = false }: RetentionChoicesProps) {
  const { colors, ripple } = useTokens();
  // Read here, outside the loop, because hooks must not be called inside a `map` callback. Only
  // the chosen option is filled with it.
  const raised = useRaisedFill();
  return (
    <View role="radiogroup" aria-label="Keep audio" style={{ gap: 8, opacity: disabled ? 0.5 : 1 }}>
      {retentionChoices.map(({ id, label, detail }) => {
        const chosen = id === value;
        return (
          <Pressable
            key={id}
            role="radio"
            aria-label={label}
            accessibilityHint={detail}
            aria-checked={chosen}
            aria-disabled={disabled}
            disabled={disabled}
            onPress={() => onChange(id)}
            android_ripple={{ color: ripple, foreground: true }}
            style={[
              styles.choice,
              { borderColor: chosen ? colors.tint : colors.separator },
              chosen && { backgroundColor: raised },
            ]}
          >
            <Glyph
              name={chosen ? 'check_circle' : 'radio_button_unchecked'}
              filled={chosen}
              color={chosen ? colors.tint : colors.labelSecondary}
            />
            <View style={styles.texts}>
              <T>{label}</T>
              <T variant="bodySmall" color="labelSecondary">
                {detail}
              </T>
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * `minWidth: 0` with `flex: 1` lets long labels shrink and wrap beside the glyph. The hidden
 * overflow clips what is drawn inside to the rounded corners.
 */
const styles = StyleSheet.create({
  choice: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: 16,
    overflow: 'hidden',
  },
  texts: { flex: 1, minWidth: 0 },
});
