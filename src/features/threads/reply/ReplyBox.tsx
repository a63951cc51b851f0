/*
 * Lays out the reply's text field, a placeholder drawn over it and an optional line chip. The text
 * and its handlers come from `useReplacedText`, which is fed from `field`. One flag, `chipOnTop`,
 * sets the box's padding, the text's padding and the chip's place, so these three have to change
 * together.
 */
import type { ReactNode, RefObject } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { useKeyboardCrowds } from '@/platform/keyboardCrowds';
import { DynamicTextInput, T, useTokens, withAlpha } from '@/ui';
import { useReplacedText } from './useReplacedText';
import type { ReplyField } from './useReplyField';

const FIELD_HEIGHT = 56;
const CHIP_HEIGHT = 48;
/**
 * The field grows up to this and then scrolls. Beside the chip, with a line height of 24, it stops
 * at 16 + 5 × 24 + 16 = 152; when crowded, at 16 + 2 × 24 + 16 = 80.
 */
const VISIBLE_LINES = 5;
/** What fits between the top bar and the keyboard of a turned phone, with the chip beside it. */
const CROWDED_LINES = 2;
export const CHARACTER_LIMIT = 1600;

type ReplyBoxProps = {
  field: ReplyField;
  /** Who is replied to. */
  name: string;
  /**
   * Left out, there is no chip, and the field keeps its one-row layout however much is typed.
   */
  linePicker?: ReactNode;
  inputRef: RefObject<TextInput | null>;
};

/** The field. Its line chip stands at its end, and moves above the text to give that the width. */
export function ReplyBox({ field, name, linePicker, inputRef }: ReplyBoxProps) {
  const { colors, material, scheme, type } = useTokens();
  // An empty draft shows the placeholder. That overlay is hidden from screen readers, so the same
  // words are also given as the field's hint.
  const { draft, placeholder } = field;
  const text = useReplacedText(inputRef, draft, field.readText, field.setText, field.isTextByOwner);
  const crowded = useKeyboardCrowds();
  // A chip above the text costs height, so when the keyboard crowds the screen it stays at the end
  // even after typing.
  const chipOnTop = field.typed && Boolean(linePicker) && !crowded;
  const line = type.bodyLarge.lineHeight ?? 24;
  // Centres a single line: at a line height of 24 this is 16, and 16 + 24 + 16 fills the field's
  // 56 exactly.
  const around = (FIELD_HEIGHT - line) / 2;
  const [paddingTop, paddingBottom] = chipOnTop ? [8, 16] : [around, around];

  return (
    <View
      style={[
        styles.box,
        chipOnTop ? styles.belowChip : styles.besideChip,
        { backgroundColor: material.surfaceContainerHigh },
      ]}
    >
      <View style={styles.entry}>
        <DynamicTextInput
          ref={inputRef}
          aria-label={`Reply to ${formatVizezNumber(name)}`}
          accessibilityHint={draft ? undefined : placeholder}
          {...text}
          editable={field.editable}
          multiline
          maxLength={CHARACTER_LIMIT}
          cursorColor={material.primary}
          selectionHandleColor={material.primary}
          selectionColor={withAlpha(material.primary, 0.4)}
          underlineColorAndroid="transparent"
          keyboardAppearance={scheme}
          style={[
            type.bodyLarge,
            styles.input,
            {
              color: colors.label,
              paddingTop,
              paddingBottom,
              paddingStart: chipOnTop ? 2 : 0,
              minHeight: paddingTop + line + paddingBottom,
              maxHeight:
                paddingTop + (crowded ? CROWDED_LINES : VISIBLE_LINES) * line + paddingBottom,
            },
          ]}
        />
        {draft === '' && (
          // The field's own placeholder would wrap, and make it grow.
          <View aria-hidden style={[StyleSheet.absoluteFill, styles.placeholder]}>
            <T variant="bodyLarge" color="labelSecondary" numberOfLines={1}>
              {placeholder}
            </T>
          </View>
        )}
      </View>
      {linePicker ? (
        <View style={chipOnTop ? styles.chipOnTop : styles.chipAtEnd}>{linePicker}</View>
      ) : null}
    </View>
  );
}

/**
 * `belowChip` pads 8 less than the chip's height because the text adds 8 of its own: 40 + 8 puts
 * the first line at 48, just under the chip. The placeholder ignores touches, so a tap on it
 * reaches the field beneath.
 */
const styles = StyleSheet.create({
  box: {
    flex: 1,
    minHeight: FIELD_HEIGHT,
    flexDirection: 'row',
    alignItems: 'flex-end',
    borderRadius: FIELD_HEIGHT / 2,
  },
  belowChip: { paddingTop: CHIP_HEIGHT - 8, paddingStart: 14, paddingEnd: 16 },
  besideChip: { paddingStart: 20, paddingEnd: 12 },
  entry: { flex: 1, minWidth: 0 },
  input: { paddingEnd: 0, textAlignVertical: 'center' },
  placeholder: { justifyContent: 'center', pointerEvents: 'none' },
  chipOnTop: { position: 'absolute', top: 0, left: 14, maxWidth: '85%' },
  chipAtEnd: { alignSelf: 'stretch', maxWidth: '50%', marginStart: 4, justifyContent: 'center' },
});
