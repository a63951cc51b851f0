/*
 * Headers of an app are matched with the versions of a service, first for the number agreed on and
 * then for the refusal that follows when records need a newer one.
 */
import {
  CHANNEL_SCHEMA_CAPABILITY,
  negotiateChannelSchema,
  requireChannelSchema,
} from './channelSchema';

test.each([
  [CHANNEL_SCHEMA_CAPABILITY, undefined, 2],
  [CHANNEL_SCHEMA_CAPABILITY, [2, 3], 3],
  ['1', undefined, undefined],
  ['1-4', undefined, 2],
  ['3-4', undefined, undefined],
  [' 7 , 02 - 3 ', undefined, 2],
  ['0-4', undefined, undefined],
  ['4-1', undefined, undefined],
  ['1-9007199254740992', undefined, undefined],
  ['1-9007199254740992,2', undefined, 2],
  ['1;2', undefined, undefined],
  ['1,2,', undefined, undefined],
  ['-2', undefined, undefined],
  ['', undefined, undefined],
  [undefined, undefined, undefined],
  [`2,${' '.repeat(253)}2`, undefined, 2],
  [`2,${' '.repeat(254)}2`, undefined, undefined],
])('an app that reads %j agrees with a service that has %j on %s', (header, supported, agreed) => {
  // An item that doesn't parse, as in "1;2", spoils the whole header, but a range with an unusable
  // bound is only dropped: "1-9007199254740992,2" still agrees on 2. The last two rows have 256
  // and 257 characters, on either side of the limit.
  expect(negotiateChannelSchema(header, supported)).toBe(agreed);
});

test('only an answer with WhatsApp records needs an agreed version', () => {
  expect(requireChannelSchema('1', { containsWhatsAppRecords: false })).toBeUndefined();
  expect(requireChannelSchema('2', { containsWhatsAppRecords: true })).toBe(2);
  // By default the service has only 2, which "1" doesn't share. With [1] they agree on 1, which is
  // still too low.
  for (const supported of [undefined, [1]]) {
    expect(() => requireChannelSchema('1', { containsWhatsAppRecords: true }, supported)).toThrow(
      expect.objectContaining({ reason: 'update-required' }),
    );
  }
});
