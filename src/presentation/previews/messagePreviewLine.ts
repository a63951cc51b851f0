/*
 * Words a text message for a list row and for its delivery label. messageDelivery combines the
 * table of outgoing statuses with any failure text, and messagePreviewLine places the outcome
 * beside the message's own words. A failure outranks the table's label and forces attention, while
 * an unconfirmed text keeps the table's wording. Calls passed in are handled as well: they get an
 * unremarkable delivery state and a preview taken from callPresentation.
 */
import { messageDeliveryFailure, textWithoutDisclosure } from '@/domain';
import type { ConversationEvent, TextEvent } from '../conversations/conversation';
import { joinPresent } from '../words/phrases';
import { callPresentation } from './callPresentation';
import { previewLine, type PreviewLine } from './previewLine';

/** What became of a text. The label may be empty. */
export type DeliveryState = { label: string; activity: string; attention: boolean };

const sending = { label: 'Sending', activity: 'Sending message', attention: false };
const notSent = { label: 'Not sent', activity: 'Message not sent', attention: true };
const unremarkable = { label: '', activity: 'Message', attention: false };
const unknownOutgoing = { ...unremarkable, activity: 'Outgoing message' };

/** By the status of an outgoing text. */
export const messageDeliveryStates: Readonly<Partial<Record<string, DeliveryState>>> = {
  delivered: { label: 'Delivered', activity: 'Delivered message', attention: false },
  sent: { label: 'Sent', activity: 'Sent message', attention: false },
  failed: notSent,
  sending_failed: notSent,
  delivery_failed: { label: 'Not delivered', activity: 'Message not delivered', attention: true },
  uncertain: {
    label: 'Delivery not confirmed',
    activity: 'Delivery not confirmed',
    attention: true,
  },
  dispatching: sending,
  queued: sending,
  sending,
};

export function messageDelivery(event: ConversationEvent | undefined): DeliveryState {
  if (!event || event.call) return unremarkable;
  // The table is for outgoing texts. An incoming one marked 'uncertain' skips it and stays an
  // ordinary line.
  const state = event.outgoing ? messageDeliveryStates[event.status] : undefined;
  const failure = failureText(event);
  if (!failure) return state ?? (event.outgoing ? unknownOutgoing : unremarkable);
  // The failure becomes the label, and the activity still comes from the table if the status is
  // known. An incoming text with an error, or an outgoing one with an unknown status, reads
  // 'Message needs attention'.
  const activity = state?.activity ?? 'Message needs attention';
  return { label: failure, activity, attention: true };
}

export function messageDeliveryLabel(event: ConversationEvent | undefined): string {
  return messageDelivery(event).label;
}

/** What is sent with an owner's first words would fill a row and hide them. */
export function writtenText(event: TextEvent): string {
  // If stripping the disclosure leaves an empty string, the full text is used, so the row isn't
  // blank.
  return (event.outgoing && textWithoutDisclosure(event)) || event.text;
}

export function messagePreviewLine(event: ConversationEvent | undefined): PreviewLine {
  if (!event) return previewLine('message', '');
  if (event.call) return previewLine('message', callPresentation(event.call).preview);
  const { activity, attention } = messageDelivery(event);
  const content = writtenText(event) || (event.media?.length ? 'Photo' : '');
  if (attention) {
    // A specific failure stands alone, without the message's words. Otherwise the two are joined,
    // as in 'Message not sent · Hello', and the comparison keeps a text that equals the activity
    // from being shown twice.
    const text = failureText(event) || joinPresent([activity, content !== activity && content]);
    return previewLine('message', text, { tone: 'attention' });
  }
  // Dispatching, queued and sending share one activity, so this comparison covers the three. Other
  // quiet states add no lead: a delivered 'Hello' reads just 'Hello'.
  const lead = activity === sending.activity && activity;
  return previewLine('message', joinPresent([lead, content || 'Message']));
}

/** An unconfirmed text carries an error too, but may well have arrived. */
function failureText({ status, errorCode, error }: TextEvent): string | undefined {
  if (status === 'uncertain') return undefined;
  // A code wins over the plain error: code '1' with the error 'No.' gives 'Not delivered (carrier
  // code 1)'.
  return errorCode ? messageDeliveryFailure(errorCode) : error;
}
