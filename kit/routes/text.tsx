/*
 * Shows text, pills, surfaces, a poster card and text fields with fixed samples, some of them in
 * pairs that differ in one prop so that its effect can be seen. Nothing is stored or handled here;
 * the fields keep their own text. Field styles come from the theme, while the poster card is
 * worked out from the tokens.
 */
import {
  Avatar,
  avatarSize,
  DynamicTextInput,
  Pill,
  posterCard,
  Surface,
  T,
  TextFieldFrame,
  useTheme,
  useTokens,
} from '@/ui';
import { View } from 'react-native';
import { column } from '../column';
import { Example, KitPage } from '../KitPage';

export default function Text() {
  // Kept whole, since `posterCard` takes the full token object besides the radius. The padding
  // follows its result in the array and so wins over a padding in it.
  const tokens = useTokens();
  const { c, s } = useTheme();
  // The times are string expressions because JSX text would show the line break's escape as two
  // characters. A `minimumFontScale` of 0.8 asks that the number shrink to four fifths at most, so
  // a size of 50 would stop at 40 even where the line is still too narrow. The scale is also the
  // key, so the listed scales have to differ.
  return (
    <KitPage title="Text">
      <Example title="Colours and faces">
        <T>Label</T>
        <T color="labelSecondary">Secondary</T>
        <T color="labelTertiary">Tertiary</T>
        <T color="tintText">Tint</T>
        <T color="destructive">Destructive</T>
        <T emphasized>Emphasized</T>
        <T weight="700">Bold</T>
        <T italic>Italic</T>
      </Example>
      <Example title="Tabular figures, and plain ones">
        <T tabular>{'01:11\n08:48'}</T>
        <T>{'01:11\n08:48'}</T>
      </Example>
      <Example title="A number that shrinks to its line, as far as it may" style={column}>
        {[0, 0.8].map((smallest) => (
          <T
            key={smallest}
            variant="displayMedium"
            tabular
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={smallest}
          >
            +1 (415) 555-0121
          </T>
        ))}
      </Example>
      <Example title="Pills">
        <Pill label="Away" />
        <Pill label="Work" icon="briefcase" />
        <Pill label="Assistant answers" tone="assistant" icon="sparkles-outline" />
        <Pill label="Recording" tone="recording" dot />
        <Pill label="Ann" leading={<Avatar name="Ann" size={avatarSize.mark} />} />
        <Pill
          label="A label that is far too long for the width it is given on this page"
          numberOfLines={1}
        />
      </Example>
      <Example title="Surfaces" style={column}>
        <Surface>
          <T>Can you call me back about the delivery on Friday?</T>
        </Surface>
        <Surface tone="assistant">
          <T color="onAssistantSoft">I’ll let them know and text you the time.</T>
        </Surface>
        <Surface tone="warning">
          <T>This line can’t take calls yet.</T>
        </Surface>
      </Example>
      <Example title="Poster card" style={column}>
        <View style={[posterCard(tokens, tokens.radius.card), { padding: tokens.space.lg }]}>
          <T variant="titleMedium">Ann Lee</T>
          <T variant="bodyMedium" color="labelSecondary">
            Asked for a call before six
          </T>
        </View>
      </Example>
      <Example title="Text fields" style={column}>
        <TextFieldFrame>
          <DynamicTextInput
            accessibilityLabel="Name"
            placeholder="Name"
            placeholderTextColor={c.placeholder}
            style={s.input}
          />
        </TextFieldFrame>
        <TextFieldFrame>
          <DynamicTextInput
            accessibilityLabel="Message"
            defaultValue="On my way."
            multiline
            style={[s.input, s.textArea]}
          />
        </TextFieldFrame>
      </Example>
    </KitPage>
  );
}
