import { View } from 'react-native';
import { buttonColors, ContentGlyph, GlyphButton, MaterialButton, useTokens } from '@/ui';
import { restOfRow } from '../boxes';
import { ButtonText } from '../controls/ButtonText';
import { acceptColors, endColors } from '../controls/callButtonColors';

type RingingActionsProps = {
  /** The caller and the warnings need the room. */
  compact: boolean;
  answering: boolean;
  onDecline(): void;
  onAnswer(): void;
  onSendToAssistant?(): void;
};

export function RingingActions(props: RingingActionsProps) {
  const { compact, answering, onDecline, onAnswer, onSendToAssistant } = props;
  const tokens = useTokens();
  const answerHeight = compact ? 80 : 96;
  return (
    <View style={{ alignItems: 'center', gap: compact ? 16 : 24 }}>
      {onSendToAssistant && (
        <MaterialButton
          colors={buttonColors('tertiary', false, tokens.material)}
          minHeight={compact ? 48 : 56}
          disabled={answering}
          onPress={onSendToAssistant}
          style={{ gap: 8, paddingHorizontal: 24, maxWidth: '100%' }}
        >
          <ContentGlyph name="graphic_eq" size={22} />
          <ButtonText variant="titleMedium">Send to assistant</ButtonText>
        </MaterialButton>
      )}
      <View style={{ flexDirection: 'row', alignSelf: 'stretch', gap: 16 }}>
        <GlyphButton
          label="Decline on this device"
          glyph="call_end"
          filled
          colors={endColors(tokens)}
          size={answerHeight}
          glyphSize={36}
          onPress={onDecline}
          style={{ borderRadius: 28 }}
        />
        <MaterialButton
          accessibilityLabel={answering ? 'Answering call' : 'Answer call'}
          colors={acceptColors(tokens)}
          minHeight={answerHeight}
          disabled={answering}
          onPress={onAnswer}
          style={[restOfRow, { gap: 12, paddingHorizontal: 12 }]}
        >
          <ContentGlyph name="call" filled size={30} />
          <ButtonText variant="headlineSmall">{answering ? 'Answering…' : 'Answer'}</ButtonText>
        </MaterialButton>
      </View>
    </View>
  );
}
