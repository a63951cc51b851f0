/*
 * Draws the buttons of a ringing call: decline and answer in one row, and a separate one that
 * sends the call to the assistant. While an answer is under way, the answer and assistant buttons
 * are disabled, but decline can still be pressed. The parent owns that state and the choice of the
 * compact sizes; nothing is remembered here.
 */
import { View } from 'react-native';
import { buttonColors, ContentGlyph, GlyphButton, MaterialButton, useTokens } from '@/ui';
import { restOfRow } from '../boxes';
import { ButtonText } from '../controls/ButtonText';
import { acceptColors, endColors } from '../controls/callButtonColors';

type SendToAssistantProps = { compact: boolean; answering: boolean; onPress(): void };

/**
 * As wide as its content, up to the full width, and with a least height below that of the answer
 * row: 48 against 80 when compact, 56 against 96 otherwise.
 */
export function SendToAssistant({ compact, answering, onPress }: SendToAssistantProps) {
  const { material } = useTokens();
  return (
    <MaterialButton
      colors={buttonColors('tertiary', false, material)}
      minHeight={compact ? 48 : 56}
      disabled={answering}
      onceSeen="Send to assistant"
      onPress={onPress}
      style={{ alignSelf: 'center', gap: 8, paddingHorizontal: 24, maxWidth: '100%' }}
    >
      <ContentGlyph name="graphic_eq" size={22} />
      <ButtonText variant="titleMedium">Send to assistant</ButtonText>
    </MaterialButton>
  );
}

type RingingActionsProps = {
  /** The caller and the warnings need the room. */
  compact: boolean;
  /**
   * Besides disabling buttons, this changes the answer button's text and its spoken label.
   */
  answering: boolean;
  onDecline(): void;
  onAnswer(): void;
};

/**
 * Decline takes this as its fixed size and answer as its least height, so the two match unless
 * larger text makes the answer button grow.
 */
export const answerHeight = (compact: boolean) => (compact ? 80 : 96);

export function RingingActions({ compact, answering, onDecline, onAnswer }: RingingActionsProps) {
  const tokens = useTokens();
  const height = answerHeight(compact);
  return (
    <View style={{ flexDirection: 'row', gap: 16 }}>
      <GlyphButton
        label="Decline on this device"
        glyph="call_end"
        filled
        colors={endColors(tokens)}
        size={height}
        glyphSize={36}
        onceSeen
        onPress={onDecline}
        style={{ borderRadius: 28 }}
      />
      <MaterialButton
        accessibilityLabel={answering ? 'Answering call' : 'Answer call'}
        colors={acceptColors(tokens)}
        minHeight={height}
        disabled={answering}
        onceSeen="Answer"
        onPress={onAnswer}
        style={[restOfRow, { gap: 12, paddingHorizontal: 12 }]}
      >
        <ContentGlyph name="call" filled size={30} />
        <ButtonText variant="headlineSmall">{answering ? 'Answering…' : 'Answer'}</ButtonText>
      </MaterialButton>
    </View>
  );
}
