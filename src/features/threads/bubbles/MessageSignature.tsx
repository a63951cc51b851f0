/*
 * Joins the time, signature and delivery state into one line set on the message's side. A failed
 * message turns it red and gives it the alert role.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { joinPresent } from '@/presentation';
import { Avatar, avatarSize, T, useTokens } from '@/ui';
import { sideOf } from '../threadMetrics';
import { signatureName, type Footer } from '../timeline/timelineRows';

type MessageSignatureProps = { footer: Footer; senderLabel?: string; outgoing: boolean };

/** The line beneath a text: who sent it, and what became of it. */
export const MessageSignature = memo(function MessageSignature({
  footer: { time, signature, delivery, failed },
  senderLabel,
  outgoing,
}: MessageSignatureProps) {
  const { space } = useTokens();
  const text = joinPresent([time, signature, delivery]);
  // The avatar needs both a signature in the footer and a name drawn from the label; the label
  // alone doesn't bring it up.
  const sender = signature && signatureName(senderLabel);
  // With nothing to say, not even the padding is left behind.
  if (!text) return null;
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: sideOf(outgoing),
        gap: 6,
        paddingTop: space.xs,
        paddingHorizontal: space.xs,
      }}
    >
      {sender ? <Avatar name={sender} size={avatarSize.mark} /> : null}
      <T
        variant="bodySmall"
        color={failed ? 'destructive' : 'labelSecondary'}
        align={outgoing ? 'right' : 'left'}
        role={failed ? 'alert' : undefined}
        style={{ flexShrink: 1 }}
      >
        {text}
      </T>
    </View>
  );
});
