/*
 * Draws a message's text as a bubble with links, and gives screen readers the same abilities as
 * touch. `readText` splits the text once, into the parts that `MessageText` draws and the list of
 * actions offered for accessibility. A long press on the bubble or on a link opens the host's
 * menu, while a plain press restores the text if `onRestore` is given. The label is built from the
 * original text, so direction marks put in for drawing don't reach it.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { haptics } from '@/platform/haptics';
import { Pressable } from '@/platform/pressable';
import { PressableText } from '@/platform/pressableText';
import { joinPresent, type TextEvent } from '@/presentation';
import { holdsRightToLeft, isolation, T, useTokens } from '@/ui';
import { threadMetrics } from '../threadMetrics';
import { signatureName } from '../timeline/timelineRows';
import {
  copyToClipboard,
  linkAction,
  messageCopyActions,
  messageMenuTitle,
  type MessageAction,
} from './messageActions';
import { textSegments } from './textSegments';

/**
 * In milliseconds.
 */
const LONG_PRESS_MS = 320;

/**
 * Shared with the error mark beside a failed bubble, which does the same.
 */
export const restoreHint = 'Puts the text back in the reply field';

export type TextBubbleHost = {
  /** A time of the present day. */
  today: number;
  /** The owner's own, in a shared account. */
  membershipId?: string;
  /** Those whose numbers a text may name. */
  countries: readonly string[];
  onLongPress(message: TextEvent): void;
  onDial?: (number: string) => void;
};

type TextBubbleProps = {
  message: TextEvent;
  /** It ends its group. */
  tailed: boolean;
  delivery?: string;
  host: TextBubbleHost;
  onRestore?: () => void;
};

export function TextBubble({ message, tailed, delivery, host, onRestore }: TextBubbleProps) {
  const { colors } = useTokens();
  const { text, outgoing, createdAt } = message;
  // To the eye, its side and colour tell whose it is.
  const words = outgoing ? `${writerOf(message, host.membershipId)}: ${text}` : text;
  // Depends on the two host fields it reads rather than on `host`, so a new host object with the
  // same countries and dialler doesn't split the text again.
  const { parts, actions } = useMemo(
    () => readText(text, host.countries, host.onDial),
    [text, host.countries, host.onDial],
  );

  function openMenu() {
    haptics.longPress();
    host.onLongPress(message);
  }

  // An accessibility action is named by its place in `actions`, and the handler turns that name
  // back into an index: '1' runs the second one. A name that matches no place does nothing.
  return (
    <Pressable
      role={onRestore ? 'button' : 'group'}
      aria-label={joinPresent([words, messageMenuTitle(createdAt, host.today), delivery], ', ')}
      accessibilityHint={onRestore && restoreHint}
      accessibilityActions={actions.map(({ label }, place) => ({ name: `${place}`, label }))}
      onAccessibilityAction={({ nativeEvent }) => actions[Number(nativeEvent.actionName)]?.run()}
      onPress={onRestore}
      onLongPress={openMenu}
      delayLongPress={LONG_PRESS_MS}
      style={[
        styles.bubble,
        { backgroundColor: outgoing ? colors.you : colors.them },
        tailed && (outgoing ? styles.rightTail : styles.leftTail),
      ]}
    >
      <MessageText parts={parts} outgoing={outgoing} onLongPress={openMenu} />
    </Pressable>
  );
}

/**
 * Falls back to 'You' when the message has no sender id, when the id is the owner's, or when the
 * label yields no name. With `own` undefined, any sender id counts as somebody else's.
 */
function writerOf({ senderMembershipId, senderLabel }: TextEvent, own: string | undefined) {
  const byOther = senderMembershipId !== undefined && senderMembershipId !== own;
  return (byOther && signatureName(senderLabel)) || 'You';
}

type MessagePart = { words: string; link?: MessageAction };

type MessageTextProps = {
  parts: readonly MessagePart[];
  outgoing: boolean;
  /** A link takes the touch from the bubble, so it opens the menu too. */
  onLongPress(): void;
};

function MessageText({ parts, outgoing, onLongPress }: MessageTextProps) {
  const { colors } = useTokens();
  const linkColor = { color: outgoing ? colors.onYou : colors.tintText };
  return (
    <T color={outgoing ? 'onYou' : 'onThem'} selectable={false} style={styles.text}>
      {parts.map(({ words, link }, place) =>
        link ? (
          <PressableText
            key={place}
            role="link"
            onPress={link.run}
            onLongPress={onLongPress}
            style={[styles.link, linkColor]}
          >
            {words}
          </PressableText>
        ) : (
          words
        ),
      )}
    </T>
  );
}

/** The text's stretches with their links, and everything a screen reader can do with it. */
function readText(text: string, countries: readonly string[], onDial: TextBubbleHost['onDial']) {
  const segments = textSegments(text, countries);
  // `link` is undefined for a stretch without an action, and that is then drawn as plain words.
  const parts = segments.map((one) => ({ words: one.text, link: linkAction(one, onDial) }));
  const copies = messageCopyActions(text, segments).map(({ label, copy }) => ({
    label,
    run: () => copyToClipboard(copy),
  }));
  // The copy actions come first, then the links in text order. Marks are added to the drawn parts
  // alone; links keep their words and callbacks.
  return {
    parts: holdsRightToLeft(text) ? withIsolatedLinks(parts) : parts,
    actions: [...copies, ...parts.flatMap(({ link }) => link ?? [])],
  };
}

/**
 * A number beside Arabic or Hebrew keeps its order. Its link is read out by itself: so the unseen
 * characters stand in the words around it, before the bracket that the link closes.
 */
function withIsolatedLinks(parts: readonly MessagePart[]): MessagePart[] {
  // The empty part in front gives a link that opens the text somewhere to put its starting mark.
  return [{ words: '' }, ...parts].map((part, place, all) => {
    if (part.link) return part;
    const next = all[place + 1];
    const end = all[place - 1]?.link ? isolation.end : '';
    const start = next?.link ? isolation.start : '';
    // If the link closes a bracket it didn't open, as '202) 555-0143' does, the mark goes before a
    // '(' that ends these words. For '202-555-0143' it goes at the very end, so in
    // '(202-555-0143)' both brackets stay outside. Where no link follows, `start` is empty and the
    // words stay unchanged.
    const beginning = /^[^(]*\)/.test(next?.words ?? '') ? /\(?$/ : /$/;
    return { words: end + part.words.replace(beginning, (bracket) => start + bracket) };
  });
}

/**
 * A tail overrides one lower corner of the general radius, so its style must come after `bubble`
 * in the list.
 */
const styles = StyleSheet.create({
  bubble: {
    flexShrink: 1,
    maxWidth: threadMetrics.maxWidth,
    paddingHorizontal: threadMetrics.paddingHorizontal,
    paddingTop: threadMetrics.paddingTop,
    paddingBottom: threadMetrics.paddingBottom,
    borderRadius: threadMetrics.radius,
  },
  leftTail: { borderBottomLeftRadius: threadMetrics.tail },
  rightTail: { borderBottomRightRadius: threadMetrics.tail },
  text: {
    fontSize: threadMetrics.fontSize,
    lineHeight: threadMetrics.lineHeight,
    letterSpacing: threadMetrics.letterSpacing,
  },
  link: { textDecorationLine: 'underline' },
});
