/*
 * Checks which chats a purge erases when one sync policy replaces another, that threads of another
 * network stay out of selection and purging, and that the control size limit counts bytes. The
 * small builders write policies and expected fences. Expected keys come from the same chatKey as
 * the real ones, and their order matters because toEqual compares arrays in order.
 */
import { ann, bob, choir, outcome, texter } from '../chats.fixture';
import { chatKey } from '../threads';
import { validateWhatsAppControlSize } from './controlSize';
import { whatsAppPurgeBlocks, whatsAppPurgeFence } from './purgeFence';
import { whatsAppChatSelected, WhatsAppSyncPolicy } from './syncPolicy';

type Chats = (typeof ann)[];
const all = { mode: 'all' } as const;
const allow = (...chats: Chats) => ({ mode: 'allowlist', chats }) as const;
const block = (...chats: Chats) => ({ mode: 'blocklist', chats }) as const;
const fence = (kind: string, ...chats: Chats) => ({ kind, chatKeys: chats.map(chatKey) });

// In the third row only bob goes: ann stays admitted by the blocklist, and choir was never kept by
// the allowlist. In the sixth row bob comes before ann, as the previous policy's keys go first.
test.each([
  [allow(ann, bob), allow(ann), fence('only', bob)],
  [allow(ann), allow(ann, choir), undefined],
  [allow(ann, bob), block(bob, choir), fence('only', bob)],
  [all, block(), undefined],
  [all, allow(), fence('except')],
  [block(bob), allow(ann), fence('except', bob, ann)],
  [block(bob), block(bob, choir), fence('only', choir)],
  [block(bob), all, undefined],
])('from %j to %j', (previous, next, expected) => {
  expect(whatsAppPurgeFence(previous, next)).toEqual(expected);
});

test('a thread of another network is never listed, selected or purged', () => {
  const everything = whatsAppPurgeFence(all, allow())!;
  expect([ann, texter].map((chat) => whatsAppPurgeBlocks(everything, chat))).toEqual([true, false]);
  expect([ann, texter].map((chat) => whatsAppChatSelected(all, chat))).toEqual([true, false]);
  // The second policy fails because its thread has no chat key, the third because one key is
  // listed twice.
  const valid = [allow(ann), allow(texter), allow(ann, ann)].map(
    (policy) => WhatsAppSyncPolicy.safeParse(policy).success,
  );
  expect(valid).toEqual([true, false, false]);
});

test('a control value is measured in UTF-8 bytes', () => {
  // Each é takes two bytes, so 524,287 of them make 1,048,574; the two JSON quotes bring that to
  // the limit of 1,048,576, and one more letter passes it.
  const full = 'é'.repeat(524_287);
  const outcomes = [full, `${full}a`].map((value) =>
    outcome(() => validateWhatsAppControlSize(value)),
  );
  expect(outcomes).toEqual(['passed', 'capacity']);
});
