/*
 * Shows how a form and a conversation behave around the keyboard. The left half scrolls through
 * text fields; the right half scrolls through texts above a dock that is meant to stick to the
 * keyboard. The conversation reports its bottom inset, which goes through state into the dock's
 * text, so the value can be read off the screen.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useFocusedKeyboard } from '@/platform/focusedKeyboard';
import {
  KeyboardAwareScrollView,
  KeyboardChatScrollView,
  KeyboardStickyView,
} from '@/platform/keyboardViews';
import { DynamicTextInput, T, useTokens } from '@/ui';

/**
 * Counts from 1 to 40, as the index starts at 0. Both columns use the numbers as keys and in their
 * wording.
 */
const numbers = Array.from({ length: 40 }, (_, index) => index + 1);

/** A form and a conversation side by side, down to the window's edge. */
export function KeyboardColumns() {
  useFocusedKeyboard();
  const { colors } = useTokens();
  // The bottom inset last reported by the conversation, 0 until the first report.
  const [inset, setInset] = useState(0);
  return (
    <View style={{ flex: 1, flexDirection: 'row', paddingHorizontal: 16, gap: 16 }}>
      <KeyboardAwareScrollView bottomOffset={16} style={{ flex: 1 }}>
        {numbers.map((field) => (
          <DynamicTextInput
            key={field}
            aria-label={`Field ${field}`}
            placeholder={`Field ${field}`}
            placeholderTextColor={colors.labelSecondary}
            style={{ paddingVertical: 12, color: colors.label }}
          />
        ))}
      </KeyboardAwareScrollView>
      <View style={{ flex: 1 }}>
        <KeyboardChatScrollView
          tabIndex={0}
          onContentInsetChange={({ bottom }) => setInset(bottom)}
        >
          {numbers.map((text) => (
            <T key={text} style={{ paddingVertical: 12 }}>{`Text ${text}`}</T>
          ))}
        </KeyboardChatScrollView>
        <KeyboardStickyView testID="dock" style={{ padding: 12, backgroundColor: colors.fill }}>
          <T>Lifted by {inset}</T>
        </KeyboardStickyView>
      </View>
    </View>
  );
}
