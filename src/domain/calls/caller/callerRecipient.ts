// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';
import { foldedName } from '../../base/texts';
import { wordsOf } from '../../base/words';
import type { DisclosureEnvelope } from './disclosureEnvelope';

export class InvalidRecipientName extends taggedError('InvalidRecipientName')<{
  message: string;
}> {}

/** Whether the caller asked for the owner by name, in words of their own. */
export function confirmCallerRecipient(
  envelope: Pick<DisclosureEnvelope, 'ownerName'>,
  recipientName: unknown,
  callerWords: string,
): boolean {
  if (typeof recipientName !== 'string' || !recipientName.trim() || recipientName.length > 60) {
    throw new InvalidRecipientName({ message: 'Supply the recipient name the caller gave.' });
  }
  const recipient = foldedName(recipientName);
  const spoken = wordForm(recipient);
  return (
    spoken !== '' &&
    recipient === foldedName(envelope.ownerName ?? '') &&
    ` ${wordForm(foldedName(callerWords))} `.includes(` ${spoken} `)
  );
}

function wordForm(text: string): string {
  return wordsOf(text).join(' ');
}
