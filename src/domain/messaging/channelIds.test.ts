/*
 * Tables of texts run through the id schemas and the WhatsApp address check, where an undefined
 * result from `decode` means a refusal.
 */
import { decode } from '../base/record';
import {
  CarrierPeer,
  ChannelId,
  isWhatsAppJid,
  WhatsAppGroupId,
  WhatsAppLid,
  WhatsAppVizezJid,
} from './channelIds';

test.each([
  ['a', true],
  ['x'.repeat(512), true],
  ['x'.repeat(513), false],
  ['', false],
  ['id ', false],
  ['i\td', false],
])('identifier %#: %s', (text, accepted) => {
  expect(decode(ChannelId, text) !== undefined).toBe(accepted);
});

test.each([
  ['14155550199@s.whatsapp.net', WhatsAppVizezJid],
  ['14155550199:3@s.whatsapp.net', undefined],
  ['14155550199@c.us', undefined],
  ['987654@lid', WhatsAppLid],
  ['14155550199-1600000000@g.us', WhatsAppGroupId],
  ['status@broadcast', undefined],
])('%s is a WhatsApp address', (text, type) => {
  // The spaces are there because the check trims its input, while the id types refuse outer
  // spaces.
  expect(isWhatsAppJid(` ${text} `)).toBe(true);
  // An address must pass its own type and fail the other three. For a row with undefined, no type
  // may accept it, though it is still recognized as a WhatsApp address.
  for (const each of [WhatsAppVizezJid, WhatsAppLid, WhatsAppGroupId, CarrierPeer]) {
    expect(decode(each, text) !== undefined).toBe(each === type);
  }
});

test.each(['04155550199@s.whatsapp.net', 'bank@lid', '+14155550199', 'BANK', 7])(
  '%s is none',
  (value) => {
    expect(isWhatsAppJid(value)).toBe(false);
  },
);

test.each([
  ['1234567', true],
  ['12345678', false],
  ['+14155550199', true],
])('%s as the peer of a carrier: %s', (text, accepted) => {
  // Without "+", seven digits are the most that pass as a short code.
  expect(decode(CarrierPeer, text) !== undefined).toBe(accepted);
});
