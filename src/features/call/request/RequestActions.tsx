import { View } from 'react-native';
import { joinPresent } from '@/presentation';
import {
  buttonColors,
  ContentGlyph,
  MaterialButton,
  T,
  ToggleButton,
  useFontScale,
  useTokens,
  useWindowAtLeast,
  type GlyphName,
} from '@/ui';
import { restOfRow } from '../boxes';
import { ButtonText } from '../controls/ButtonText';
import { acceptColors } from '../controls/callButtonColors';
import type { RequestAnswer, RequestButton } from '../model/requestButtons';

type RequestActionsProps = {
  buttons: readonly RequestButton[];
  compact: boolean;
  footnote?: string;
};

/** The owner's four answers to the assistant, with Join lowest and largest, under the thumb. */
export function RequestActions({ buttons, compact, footnote }: RequestActionsProps) {
  const fontScale = useFontScale();
  const narrow = !useWindowAtLeast(360) || fontScale >= 1.4;
  const rows: RequestAnswer[][] = narrow
    ? [['not-now', 'listen'], ['reply']]
    : [['not-now', 'listen', 'reply']];
  const join = buttons.find(({ action }) => action === 'join');
  if (!join) return null;
  return (
    <View style={{ gap: compact ? 10 : 14 }}>
      {rows.map((answers) => (
        <View key={answers[0]} style={{ flexDirection: 'row', gap: 8 }}>
          {buttons
            .filter(({ action }) => answers.includes(action))
            .map((button) => (
              <View key={button.action} style={restOfRow}>
                <SmallAnswer {...button} />
              </View>
            ))}
        </View>
      ))}
      {footnote !== undefined && (
        <T variant="bodySmall" color="labelSecondary" align="center">
          {footnote}
        </T>
      )}
      <JoinButton button={join} height={compact ? 64 : 80} />
    </View>
  );
}

const glyphs: Partial<Record<RequestAnswer, GlyphName>> = {
  listen: 'hearing',
  reply: 'quickreply',
};

function SmallAnswer({ action, label, reason, enabled, selected, onPress }: RequestButton) {
  const { material, space } = useTokens();
  const glyph = glyphs[action];
  const button = {
    colors: buttonColors(action === 'not-now' ? 'outlined' : 'tonal', false, material),
    minHeight: Math.max(48, 20 * useFontScale() + 28),
    accessibilityLabel: joinPresent([label, reason], '. '),
    onPress: enabled ? onPress : undefined,
    style: { gap: space.sm, paddingHorizontal: space.sm },
    children: (
      <>
        {glyph && <ContentGlyph name={glyph} size={18} />}
        <ButtonText variant="labelLarge">{label}</ButtonText>
      </>
    ),
  };
  if (action !== 'listen') return <MaterialButton {...button} disabled={!enabled} />;
  return (
    <ToggleButton
      {...button}
      checked={selected}
      disabled={!enabled && !selected}
      checkedColors={{ container: material.secondary, content: material.onSecondary }}
    />
  );
}

function JoinButton({ button, height }: { button: RequestButton; height: number }) {
  const tokens = useTokens();
  return (
    <MaterialButton
      colors={acceptColors(tokens)}
      minHeight={height}
      disabled={!button.enabled}
      onPress={button.onPress}
      style={{ gap: 12 }}
    >
      <ContentGlyph name="call" filled size={26} />
      <ButtonText variant="headlineSmall">{button.label}</ButtonText>
    </MaterialButton>
  );
}
