/*
 * Explains under a conversation why a reply by text can't be sent or checked, and offers another
 * check.
 */
import { View } from 'react-native';
import { Button, T } from '@/ui';
import { useLasted } from './useLasted';
import type { ReplyAvailability } from './useSmsReplyAvailability';

/** A quick check goes unmentioned: its line would push every opened conversation up and down. */
const SLOW_CHECK_MS = 700;

/**
 * A result that refuses goes before an error, and the checking line is what remains when there is
 * neither.
 */
function noticeText({ result, error }: ReplyAvailability): string {
  if (result?._tag === 'RecipientFirst') {
    return "They need to text you first. Pictures and codes don't count. Share an invitation from Zandle on the web, then ask them to text this line.";
  }
  if (result?._tag === 'Refused') return result.message;
  return error ?? 'Checking texting availability…';
}

export function SmsReplyNotice({ reply }: { reply: ReplyAvailability }) {
  const slow = useLasted(reply.checking, SLOW_CHECK_MS);
  // A block or an error shows at once, a running check only when it has lasted 700 ms. While that
  // slow check is reported, the button is left out.
  if (!reply.blocked && !reply.error && !slow) return null;
  return (
    <View style={{ alignItems: 'flex-start' }}>
      <T
        variant="footnote"
        color="labelSecondary"
        aria-live="polite"
        style={{ marginHorizontal: 16 }}
      >
        {noticeText(reply)}
      </T>
      {!slow && (
        <Button quiet label={reply.error ? 'Try again' : 'Check again'} onPress={reply.retry} />
      )}
    </View>
  );
}
