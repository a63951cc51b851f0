import { taggedError } from '../../base/taggedError';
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
  const recipient = folded(recipientName);
  const spoken = wordForm(recipient);
  return (
    spoken !== '' &&
    recipient === folded(envelope.ownerName ?? '') &&
    ` ${wordForm(folded(callerWords))} `.includes(` ${spoken} `)
  );
}

function folded(text: string): string {
  return text.normalize('NFKC').trim().replace(/\s+/g, ' ').toLowerCase();
}

function wordForm(text: string): string {
  return wordsOf(text).join(' ');
}
