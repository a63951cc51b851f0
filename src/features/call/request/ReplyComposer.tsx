/*
 * Offers a scrolling row of ready-made replies and, if wanted, a field for a typed one. Both go
 * through the same useReply state, so while one reply is being sent the chips and the field are
 * disabled together. The outcome is shown as a line below and announced politely. That state lives
 * in the composer and not in the field, so it outlasts the field being hidden.
 */
import { ScrollView, View } from 'react-native';
import { quickReplies } from '@/presentation';
import { DynamicTextInput, Enter, Icon, PressScale, T, useTokens } from '@/ui';
import { centred, disc, restOfRow, row } from '../boxes';
import { useReply } from './useReply';

/**
 * A minimum, so a chip can grow with larger text. The extra touch area is reckoned from this
 * height.
 */
const CHIP_HEIGHT = 32;
const SEND_SIZE = 40;
/**
 * Limits what can be typed. The quick replies do not pass through the field, so this does not
 * apply to them.
 */
const LONGEST_REPLY = 500;

type ReplyComposerProps = {
  callId: string;
  /** The other side, as the caption names it. */
  remote: string;
  onSend(text: string): Promise<unknown>;
  autoFocus?: boolean;
  showField?: boolean;
  compact?: boolean;
  /** A card has the field's own fill, so there the field is outlined. */
  inCard?: boolean;
};

/** Lets the owner speak through the assistant, without joining. */
export function ReplyComposer({
  callId,
  remote,
  onSend,
  autoFocus = false,
  showField = true,
  compact = false,
  inCard = false,
}: ReplyComposerProps) {
  const { space, touchTarget } = useTokens();
  const reply = useReply(callId, onSend);
  // How far a chip's touch area extends above and below it. With a touch target of 48 it is (48 -
  // 32) / 2 = 8, an odd difference is rounded up, and a target under 32 gives 0. The scroller adds
  // this as padding and takes it off again as a negative margin, so the layout around it does not
  // move.
  const reach = Math.max(0, Math.ceil((touchTarget - CHIP_HEIGHT) / 2));
  return (
    <View style={{ gap: compact ? space.sm : space.md }}>
      <T variant="footnote" color="labelSecondary" align="center">
        {`Reply: the assistant says it to ${remote}.`}
      </T>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        // A scroller clips touches too, so it has to hold the chips' wider touch areas.
        style={{ flexGrow: 0, marginVertical: -reach }}
        contentContainerStyle={[centred, { flexGrow: 1, gap: space.sm, paddingVertical: reach }]}
      >
        {quickReplies.map((text) => (
          <QuickReply
            key={text}
            text={text}
            reach={reach}
            disabled={reply.busy}
            onPress={() => reply.sendQuick(text)}
          />
        ))}
      </ScrollView>
      {showField && (
        <Enter>
          <ReplyField reply={reply} autoFocus={autoFocus} outlined={inCard} />
        </Enter>
      )}
      {reply.result !== '' && (
        <T variant="footnote" color="labelSecondary" align="center" aria-live="polite">
          {reply.result}
        </T>
      )}
    </View>
  );
}

type QuickReplyProps = { text: string; reach: number; disabled: boolean; onPress(): void };

/**
 * Upwards and downwards the touch area grows by the given reach, but sideways by just 2, because
 * the neighbouring chips are close and wider areas could overlap. The spoken label puts "Reply:"
 * before the text, so that a chip makes sense when heard by itself.
 */
export function QuickReply({ text, reach, disabled, onPress }: QuickReplyProps) {
  const { colors, radius, space } = useTokens();
  return (
    <PressScale
      role="button"
      aria-label={`Reply: ${text}`}
      onceSeen={text}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={{ top: reach, bottom: reach, left: 2, right: 2 }}
      style={({ focused }) => ({
        ...centred,
        minHeight: CHIP_HEIGHT,
        paddingHorizontal: space.md,
        borderRadius: radius.capsule,
        borderWidth: 1,
        borderColor: focused ? colors.tint : colors.separator,
        opacity: disabled ? 0.5 : 1,
      })}
    >
      <T variant="subheadline" weight="600" numberOfLines={1}>
        {text}
      </T>
    </PressScale>
  );
}

type ReplyFieldProps = {
  /**
   * Taken from the hook's return type, so the field follows any change to the hook without a
   * second definition.
   */
  reply: ReturnType<typeof useReply>;
  autoFocus: boolean;
  outlined: boolean;
};

function ReplyField({ reply, autoFocus, outlined }: ReplyFieldProps) {
  // The field keeps no state of its own. Text and busy come from the composer, and both the
  // keyboard's send key and the round button call the same sendTyped.
  const { text, setText, busy, sendTyped } = reply;
  const { colors, radius, space, touchTarget, type } = useTokens();
  // Blanks alone do not count as a reply: "  " trims to an empty string, which leaves the button
  // grey and disabled.
  const written = text.trim() !== '';
  return (
    <View
      style={[
        row,
        { minHeight: 48, gap: space.sm, paddingLeft: space.lg, paddingRight: space.xs },
        { borderRadius: radius.capsule, backgroundColor: colors.fillSecondary },
        outlined && { borderWidth: 1, borderColor: colors.separator },
      ]}
    >
      <DynamicTextInput
        aria-label="Message for assistant to say"
        placeholder="Type a reply"
        placeholderTextColor={colors.labelSecondary}
        value={text}
        onChangeText={setText}
        maxLength={LONGEST_REPLY}
        editable={!busy}
        autoFocus={autoFocus}
        returnKeyType="send"
        // In landscape a phone would else cover the question with a field of its own.
        disableFullscreenUI
        onSubmitEditing={sendTyped}
        style={[type.body, restOfRow, { alignSelf: 'stretch', color: colors.label }]}
      />
      <PressScale
        role="button"
        aria-label="Send to assistant"
        onceSeen="Send"
        aria-disabled={busy || !written}
        aria-busy={busy}
        disabled={busy || !written}
        onPress={sendTyped}
        hitSlop={(touchTarget - SEND_SIZE) / 2}
        style={() => [
          disc(SEND_SIZE, written ? colors.tint : colors.fill),
          { opacity: busy ? 0.5 : 1 },
        ]}
      >
        <Icon name="arrow-up" size={20} color={written ? colors.onTint : colors.labelSecondary} />
      </PressScale>
    </View>
  );
}
