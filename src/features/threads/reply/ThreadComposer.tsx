/*
 * Draws the area beneath a conversation where a reply is written. One `field` object from
 * `useReplyField` carries the draft, the availability and the guard, and the notice, guard, box
 * and send slot read from it, so they agree within a drawing. The notices stand above the input
 * row and appear only when their condition holds.
 */
import { useRef, type ReactNode } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { joinPresent, type ProjectedConversation } from '@/presentation';
import { T, useReadableWidth } from '@/ui';
import { useLineMark } from '../useLineMark';
import { CHARACTER_LIMIT, ReplyBox } from './ReplyBox';
import { SendGuard } from './SendGuard';
import { SendSlot } from './SendSlot';
import { SmsReplyNotice } from './SmsReplyNotice';
import { useReplyField } from './useReplyField';
import { useReplySender } from './useReplySender';

type ThreadComposerProps = { selected: ProjectedConversation; linePicker?: ReactNode };

export function ThreadComposer({ selected, linePicker }: ThreadComposerProps) {
  const mark = useLineMark(selected.lineId);
  // The last argument is what the empty field says while nothing is in the way: "Text" joined with
  // the line's label, if it has one.
  const field = useReplyField(
    selected,
    useReplySender(selected.key),
    joinPresent(['Text', mark?.label]),
  );
  const input = useRef<TextInput>(null);
  const { guard } = field;
  return (
    <View style={[styles.composer, { maxWidth: useReadableWidth() }]}>
      <SmsReplyNotice reply={field.replyAvailability} />
      {guard.visible && (
        <SendGuard
          title={guard.title}
          name={guard.name}
          sendDisabled={field.sendDisabled}
          onWait={() => {
            // `wait` remembers the present draft, which hides the guard until the text changes.
            // The blur then puts the keyboard away, as nothing is to be sent for now.
            guard.wait();
            input.current?.blur();
          }}
          onSendAnyway={field.sendAnyway}
        />
      )}
      {field.draft.length >= CHARACTER_LIMIT && <LengthNotice />}
      <View style={styles.line}>
        <ReplyBox field={field} name={selected.name} linePicker={linePicker} inputRef={input} />
        <SendSlot field={field} />
      </View>
    </View>
  );
}

/** The field takes no more, and cuts what is pasted. */
function LengthNotice() {
  return (
    <T variant="footnote" color="labelSecondary" aria-live="polite" style={styles.notice}>
      A text ends after 1,600 characters. Check that nothing is missing.
    </T>
  );
}

const styles = StyleSheet.create({
  notice: { marginHorizontal: 16 },
  composer: {
    width: '100%',
    alignSelf: 'center',
    gap: 10,
    paddingTop: 4,
    paddingBottom: 8,
    paddingHorizontal: 12,
  },
  line: { flexDirection: 'row', alignItems: 'flex-end' },
});
