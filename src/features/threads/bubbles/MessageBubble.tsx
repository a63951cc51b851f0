/*
 * Lays out one message of the timeline: its media, its text bubble and the signature beneath. A
 * failed message that has text also gets `restore`, one callback shared by the bubble, the error
 * mark and the signature, which hands the text to the host. What is common to the timeline arrives
 * in `host`, so the memoised bubble is spared a render as long as that object and the other props
 * keep their identity.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { textWithoutDisclosure } from '@/domain';
import { Pressable } from '@/platform/pressable';
import type { TextEvent } from '@/presentation';
import { Enter, Glyph, useTokens } from '@/ui';
import { MessageMedia } from '../media/MessageMedia';
import { sideOf } from '../threadMetrics';
import type { TimelineRow } from '../timeline/timelineRows';
import { MessageSignature } from './MessageSignature';
import { restoreHint, TextBubble, type TextBubbleHost } from './TextBubble';

/** What all the bubbles of a timeline share. */
export type BubbleHost = TextBubbleHost & {
  /** The paths of pictures that failed to load. */
  failedMedia: readonly string[];
  /**
   * `path` has to equal the item's `url`, as `MediaStack` looks that up in `failedMedia`.
   */
  onMediaError(path: string): void;
  onMediaRetry(path: string): void;
  /** Puts a text back into the reply field. */
  onRestore(text: string): void;
};

type MessageBubbleProps = Pick<TimelineRow, 'position' | 'footer'> & {
  message: TextEvent;
  entering: boolean;
  host: BubbleHost;
};

export const MessageBubble = memo(function MessageBubble({
  message,
  position,
  footer,
  entering,
  host,
}: MessageBubbleProps) {
  const { outgoing, text, media, senderLabel } = message;
  // What goes back into the reply field is the text without its disclosure, or the whole text
  // where `textWithoutDisclosure` gives none.
  const written = textWithoutDisclosure(message) ?? text;
  // Needs a footer marked as failed and a text that isn't empty; a failed message of pictures
  // alone can't be restored from here.
  const restore = footer?.failed && text ? () => host.onRestore(written) : undefined;
  const signature = footer && (
    <MessageSignature footer={footer} senderLabel={senderLabel} outgoing={outgoing} />
  );
  // The pressable around the signature is hidden from screen readers and the tab order, because
  // the bubble and the mark already offer the same action there. The tail goes to the last bubble
  // of a group, or to one that stands alone.
  const row = (
    <View style={outgoing ? styles.outgoing : styles.incoming}>
      <View style={[styles.stack, { alignItems: sideOf(outgoing) }]}>
        {media && <MediaStack media={media} host={host} />}
        {text ? (
          <View style={styles.text}>
            <TextBubble
              message={message}
              tailed={position === 'last' || position === 'single'}
              delivery={footer?.delivery}
              host={host}
              onRestore={restore}
            />
            {restore && <FailedMark delivery={footer?.delivery} onPress={restore} />}
          </View>
        ) : null}
      </View>
      {restore ? (
        <Pressable accessible={false} tabIndex={-1} onPress={restore}>
          {signature}
        </Pressable>
      ) : (
        signature
      )}
    </View>
  );
  // Rows that were there already are spared an animated view.
  return entering ? <Enter>{row}</Enter> : row;
});

function MediaStack({ media, host }: { media: NonNullable<TextEvent['media']>; host: BubbleHost }) {
  return media.map((item) => (
    <MessageMedia
      key={item.url}
      media={item}
      failed={host.failedMedia.includes(item.url)}
      onError={host.onMediaError}
      onRetry={host.onMediaRetry}
    />
  ));
}

/**
 * `delivery` defaults to an empty string so that the label never reads "undefined".
 */
function FailedMark({ delivery = '', onPress }: { delivery?: string; onPress(): void }) {
  const { colors, ripple, touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label={`Edit failed message: ${delivery}`}
      accessibilityHint={restoreHint}
      hitSlop={4}
      onPress={onPress}
      android_ripple={{ color: ripple, borderless: true, radius: 20 }}
      style={[styles.mark, { width: touchTarget, height: touchTarget }]}
    >
      <Glyph name="error" size={22} color={colors.destructive} />
    </Pressable>
  );
}

/**
 * The margin lies on the side away from the writer, so a row takes up at most 82% of the width.
 */
const styles = StyleSheet.create({
  outgoing: { marginLeft: '18%' },
  incoming: { marginRight: '18%' },
  stack: { gap: 2 },
  text: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%' },
  mark: { alignItems: 'center', justifyContent: 'center' },
});
