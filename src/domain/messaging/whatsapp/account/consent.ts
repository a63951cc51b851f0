// Only a service runs this, never the app.

import { z } from 'zod';
import { ChannelTimestamp } from '../../channelEvent';

// Stored consents are compared with these texts whole: a changed letter needs a new version.
function consentTexts<Version extends number>(version: Version, product: string) {
  // These promises bind other code. The 24 hours for erasing an excluded chat are the deadline
  // that changePolicy sets with dayMs, and the immediate stop rests on authorizeWhatsAppChat,
  // which refuses a chat as soon as the policy no longer selects it.
  const paragraphs = [
    `Connect a secondary WhatsApp account to ${product} (pilot). ${product} appears as one ` +
      'linked WhatsApp device for both messages and calls. The linked device decrypts messages;' +
      ` chats you admit sync into ${product}'s normal storage, protected like other ${product} ` +
      'data and readable by your assistant. WhatsApp may send excluded chats; we discard their ' +
      'content before saving it or making it available to the assistant.',
    'Choose a sync mode: All includes every chat, including archived chats; Blocklist ' +
      'includes every chat, including archived, except the contacts or chats you exclude; ' +
      'Allowlist includes only chats you select. The default is Allowlist with nothing ' +
      'selected, so no message content syncs until you choose. Each admitted chat includes ' +
      'available history, media and group details, kept while linked and admitted with no fixed' +
      ' age limit. WhatsApp may not provide all older messages or attachments; we show missing ' +
      'coverage. Only chat-associated contact details and necessary protocol keys/opaque ' +
      'addressing are stored; unrelated contacts are not imported. Admitted history is ' +
      'available across your signed-in apps without linking additional WhatsApp devices.',
    'This is an unofficial service, unsupported by WhatsApp/Meta. Your WhatsApp account could' +
      ' be restricted or banned. The pilot is for a dedicated secondary account; your main ' +
      'account is excluded by default.',
    'You can change sync mode or selections, pause, or disconnect and delete at any time. ' +
      'Excluding a chat immediately stops its sync and hides it; we erase live history, media ' +
      'and derived records within 24 hours. Disconnecting/unlinking stops both messages and ' +
      'calls on this connection; unlink or account deletion erases live connection data within ' +
      '24 hours. Backups expire within 30 days after each live purge. Provider logout and ' +
      'offline-device deletion may remain pending; we show their status separately.',
  ];
  // The product's name and the blank lines between paragraphs are part of the compared text too.
  // Only disclosure and acknowledgement are compared, so the labels in action and decline can
  // change without a new version.
  return {
    version,
    disclosure: paragraphs.join('\n\n'),
    acknowledgement:
      'I agree to connect this secondary WhatsApp account for messages and calls, sync my ' +
      `chosen chats into ${product} for storage and assistant access, and accept the unofficial` +
      " pilot's account risk.",
    action: 'Connect secondary WhatsApp account',
    decline: 'Not now',
  };
}

/** Stays valid for the accounts that accepted it; new ones accept version 4. */
export const whatsAppConsentV3 = consentTexts(3, 'ZerozoZadir');
/**
 * Has the same wording as version 3 but for the product's name. As both come from one function, an
 * edit to a shared sentence would change both versions, and consents already stored would no
 * longer parse.
 */
export const whatsAppConsentV4 = consentTexts(4, 'Zandle');

/**
 * Builds the schema of a stored consent from its texts. The Version parameter keeps the number as
 * a literal type, so that the version tells the two members of the union apart.
 */
function acceptanceOf<Version extends number>(texts: ReturnType<typeof consentTexts<Version>>) {
  // A consent must repeat exactly what was shown: for version 4 the disclosureId has to be
  // 'whatsapp-connection-v4' and both texts must match to the letter. connection can only be true,
  // so a declined consent can't be stored. A selectionCount of 0 is valid, as an allowlist may
  // start empty. Once revokedAt is set the record still parses, but authorizeWhatsAppChat refuses
  // the account's chats.
  return z.object({
    connection: z.literal(true),
    version: z.literal(texts.version),
    disclosureId: z.literal(`whatsapp-connection-v${texts.version}`),
    disclosure: z.literal(texts.disclosure),
    acknowledgement: z.literal(texts.acknowledgement),
    acceptedAt: ChannelTimestamp,
    initialScope: z.object({
      mode: z.enum(['all', 'allowlist', 'blocklist']),
      selectionCount: z.int().min(0),
    }),
    revokedAt: ChannelTimestamp.optional(),
  });
}

/**
 * A record must match one version as a whole: version 3 with the texts of version 4 fits neither.
 * Accounts are parsed with this schema, so dropping a member would make those that accepted it
 * unreadable.
 */
export const WhatsAppConsent = z.union([
  acceptanceOf(whatsAppConsentV3),
  acceptanceOf(whatsAppConsentV4),
]);
