/*
 * Checks how a provider's status report changes a stored text, and which sentences explain carrier
 * codes. The table compares whole records, so a leftover error field from before the report would
 * fail a row.
 */
import { carrierMessageReason, messageDeliveryFailure } from './carrierFailures';
import { withMessageReceipt } from './messageReceipt';
import { outgoing } from './messageRecord.fixture';

const sent = outgoing();
/**
 * An earlier failure's details, put on the record first to show that a new receipt doesn't carry
 * them over.
 */
const failed = { errorCode: '40004', error: 'It failed before.' };

// Columns: the case, fields set before the receipt, the reported status, its code, and the fields
// expected on top of `sent`. In the first row `delivered` clears `error`, `errorCode` and
// `unconfirmedAt` together.
test.each([
  [
    'a final status settles an unconfirmed text',
    { ...failed, unconfirmedAt: 5 },
    'delivered',
    undefined,
    { status: 'delivered' },
  ],
  [
    'a code explains a failure',
    {},
    'delivery_failed',
    '40003',
    {
      status: 'delivery_failed',
      errorCode: '40003',
      error: 'Not delivered: the carrier blocks texts from this number as spam (40003)',
    },
  ],
  [
    'an unknown code is named',
    {},
    'failed',
    '12',
    {
      status: 'failed',
      errorCode: '12',
      error: 'Not delivered (carrier code 12)',
    },
  ],
  [
    'a failure without a code drops the old reason',
    failed,
    'failed',
    undefined,
    { status: 'failed' },
  ],
  ['a code without a failure is dropped', {}, 'sent', '40003', { status: 'sent' }],
  ['a new status is taken as it comes', {}, 'read', undefined, { status: 'read' }],
])('%s', (_name, before, status, code, after) => {
  expect(withMessageReceipt({ ...sent, ...before }, status, code)).toEqual({ ...sent, ...after });
});

test('an unconfirmed text stays as it is until a final status comes', () => {
  const unconfirmed = outgoing({ status: 'uncertain', unconfirmedAt: 5, error: 'Not confirmed.' });
  // `sent` isn't a final status, so the very same object comes back, which `toBe` checks by
  // identity.
  expect(withMessageReceipt(unconfirmed, 'sent')).toBe(unconfirmed);
});

test('only known codes have a reason', () => {
  expect(carrierMessageReason('40300')).toBe(
    'Not delivered: this recipient opted out by replying STOP (40300)',
  );
  // Without a known reason this gives undefined, while `messageDeliveryFailure` still names the
  // code, as the row with code 12 shows.
  expect(carrierMessageReason('12')).toBeUndefined();
  expect(messageDeliveryFailure('40310')).toBe(
    "Not delivered: this isn't a valid number to text (40310)",
  );
});
