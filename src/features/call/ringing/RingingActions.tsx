import { View } from 'react-native';
import { buttonColors, ContentGlyph, GlyphButton, MaterialButton, useTokens } from '@/ui';
import { restOfRow } from '../boxes';
import { ButtonText } from '../controls/ButtonText';
import { acceptColors, endColors } from '../controls/callButtonColors';

const ANSWER_HEIGHT = 96;

type RingingActionsProps = {
  answering: boolean;
  onDecline(): void;
  onAnswer(): void;
  onSendToAssistant?(): void;
};

export function RingingActions(props: RingingActionsProps) {
  const { answering, onDecline, onAnswer, onSendToAssistant } = props;
  const tokens = useTokens();
  return (
    <View style={{ alignItems: 'center', gap: 24 }}>
      {onSendToAssistant && (
        <MaterialButton
          colors={buttonColors('tertiary', false, tokens.material)}
          minHeight={56}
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
          size={ANSWER_HEIGHT}
          glyphSize={36}
          onPress={onDecline}
          style={{ borderRadius: 28 }}
        />
        <MaterialButton
          accessibilityLabel={answering ? 'Answering call' : 'Answer call'}
          colors={acceptColors(tokens)}
          minHeight={ANSWER_HEIGHT}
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
