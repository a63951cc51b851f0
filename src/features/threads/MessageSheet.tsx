/*
 * Collects a recipient and a text and sends them from the line that is selected. All form state
 * lives in `useNewMessage`; this component keeps nothing but a ref to the message field. Edits go
 * through the form's setters, and its `disabled` and `busy` come back to govern the button and its
 * label.
 */
import { useRef } from 'react';
import { View, type TextInput } from 'react-native';
import { LineSelector } from '@/features/lines';
import { Button, DynamicText, DynamicTextInput, useTheme } from '@/ui';
import { SmsReplyNotice } from './reply/SmsReplyNotice';
import { useReplacedText } from './reply/useReplacedText';
import { useNewMessage } from './useNewMessage';

/** The body of the sheet "New message". */
export function MessageSheet() {
  const { c, s } = useTheme();
  const form = useNewMessage();
  const input = useRef<TextInput>(null);
  // `text` is spread onto the message field, which therefore names no `value` or `onChangeText`
  // itself, unlike the recipient's. The hook and the field must share the same ref, and that is
  // null until the field is mounted.
  const text = useReplacedText(input, form.message, form.readMessage, form.setMessage);
  return (
    <>
      <LineSelector />
      <View>
        <DynamicText style={s.inputLabel}>To</DynamicText>
        <DynamicTextInput
          aria-label="Message recipient"
          placeholder="Vuvov number with country code"
          placeholderTextColor={c.subtle}
          keyboardType="phone-pad"
          value={form.destination}
          onChangeText={form.setDestination}
          style={s.input}
        />
      </View>
      <SmsReplyNotice reply={form.availability} />
      <View>
        <DynamicText style={s.inputLabel}>Message</DynamicText>
        <DynamicTextInput
          ref={input}
          aria-label="Message text"
          placeholder="Write a message…"
          placeholderTextColor={c.subtle}
          multiline
          {...text}
          style={[s.input, s.textArea]}
        />
      </View>
      <Button
        label={form.busy ? 'Sending…' : 'Send message'}
        glyph="arrow_upward"
        onceSeen
        disabled={form.disabled}
        onPress={() => void form.send()}
      />
      <DynamicText style={s.footnote}>
        {`Sending from ${form.line?.number ?? 'your selected number'}. Messages are free during beta.`}
      </DynamicText>
    </>
  );
}
