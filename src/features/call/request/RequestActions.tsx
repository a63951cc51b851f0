/*
 * Lays out the answers to an invitation: the small ones in one or two rows with a footnote, and
 * Join by itself beneath them. The buttons come in ready-made, with label, state and handler, and
 * each part picks its own by action. A button missing from the list is simply not drawn.
 */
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
export function RequestActions(props: RequestActionsProps) {
  return (
    <View style={{ gap: props.compact ? 10 : 14 }}>
      <SmallAnswers {...props} />
      <JoinAnswer {...props} />
    </View>
  );
}

export function SmallAnswers({ buttons, compact, footnote }: RequestActionsProps) {
  const fontScale = useFontScale();
  // The window hook stands on the left of the condition so that it runs on each render. To the
  // right of the || it would be skipped at large font scales, which breaks the order of hooks.
  const narrow = !useWindowAtLeast(360) || fontScale >= 1.4;
  // Decides which answers share a row. Within a row the order is that of the buttons passed in,
  // not of these arrays. Join is in neither layout, so the filter below leaves it out.
  const rows: RequestAnswer[][] = narrow
    ? [['not-now', 'listen'], ['reply']]
    : [['not-now', 'listen', 'reply']];
  if (buttons.length === 0) return null;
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
    </View>
  );
}

/**
 * Partial because "not-now" has no glyph and shows its label alone.
 */
const glyphs: Partial<Record<RequestAnswer, GlyphName>> = {
  listen: 'hearing',
  reply: 'quickreply',
};

function SmallAnswer({ action, label, reason, enabled, selected, onPress }: RequestButton) {
  const { material, space } = useTokens();
  const glyph = glyphs[action];
  // The props common to both kinds of button. The minimum height follows the font: 20 + 28 = 48 at
  // scale 1, and 30 + 28 = 58 at 1.5. The reason joins the spoken label, so it is heard although
  // it isn't drawn here.
  const button = {
    colors: buttonColors(action === 'not-now' ? 'outlined' : 'tonal', false, material),
    minHeight: Math.max(48, 20 * useFontScale() + 28),
    onceSeen: action === 'not-now' ? label : undefined,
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
  // Listen alone is a state that can be on, so it gets a toggle. Once selected it is not shown as
  // disabled even when it can't be pressed, so its checked look remains, but it then has no press
  // handler.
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

/**
 * A minimum, like the heights above, so a large label can still make the button taller.
 */
export const joinHeight = (compact: boolean) => (compact ? 64 : 80);

/**
 * Draws nothing when the list has no join button. Unlike the small answers, it passes on the
 * handler even when not enabled, and relies on disabled to block the press.
 */
export function JoinAnswer({ buttons, compact }: Omit<RequestActionsProps, 'footnote'>) {
  const tokens = useTokens();
  const join = buttons.find(({ action }) => action === 'join');
  return (
    join && (
      <MaterialButton
        colors={acceptColors(tokens)}
        minHeight={joinHeight(compact)}
        disabled={!join.enabled}
        onceSeen={join.label}
        onPress={join.onPress}
        style={{ gap: 12 }}
      >
        <ContentGlyph name="call" filled size={26} />
        <ButtonText variant="headlineSmall">{join.label}</ButtonText>
      </MaterialButton>
    )
  );
}
