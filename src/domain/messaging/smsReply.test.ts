/*
 * Checks what may go out as a reply and how an outgoing text is claimed. The builders make one
 * conversation: a text the recipient started, perhaps a disclosed first reply, and consent times;
 * each row overrides a few fields of the same request. Accepted rows compare the prepared text,
 * refused rows the error's status, code and sentence. The claim tests then run the same rules
 * through a small store that records what was claimed.
 */
import type { MessageRecord } from './messageRecord';
import { incoming, line, outgoing, peer } from './messageRecord.fixture';
import type { SmsReplyConsent } from './smsConsent';
import { smsRecipientFirstGuidance } from './smsPolicyError';
import {
  claimSmsReply,
  firstResponseDisclosure,
  prepareSmsReply,
  smsDisclosureVersion,
  type SmsReplyRequest,
  textWithoutDisclosure,
} from './smsReply';

/**
 * The time 150 sits against the opt-outs below: one at 149 leaves this text valid as consent, one
 * at 150 cancels it, since the text has to be strictly later.
 */
const started = incoming({ recipientInitiated: true, createdAt: 150 });
/**
 * A first reply that already carries the current disclosure. Its status and provider id decide
 * whether the next text waits, goes out plain or carries the disclosure again.
 */
const disclosed = (fields: Partial<MessageRecord> = {}) =>
  outgoing({ smsDisclosureVersion, createdAt: 160, ...fields });
/**
 * The receiving number has to equal the number the reply goes out from, or these times are
 * ignored.
 */
const consent = (times: Partial<SmsReplyConsent>): SmsReplyConsent => ({
  lineId: 'line-1',
  peer,
  receivingNumber: line,
  ...times,
});

/**
 * Off-net, written by hand and answering a text the recipient started, so it passes until a row
 * changes something.
 */
const reply = (fields: Partial<SmsReplyRequest> = {}): SmsReplyRequest => ({
  route: 'off-net',
  origin: { kind: 'manual' },
  lineId: 'line-1',
  from: line,
  to: peer,
  text: 'Hello',
  messages: [started],
  ...fields,
});
const withDisclosure = { text: `${firstResponseDisclosure}\n\nHello`, smsDisclosureVersion };

test('the disclosure names its pages', () => {
  expect(firstResponseDisclosure).toMatch(
    /^ZerozoZadir SMS \(Kestavo Capital, LLC\)\. .* Terms: https:\/\/\S+\/terms Privacy: https:\/\/\S+\/privacy$/,
  );
});

test.each([
  ['off-net', 'Hello'],
  ['on-net', 'Hello'],
  ['on-net', 'Reply STOP to opt out'],
] as const)('a first text that goes %s gives "%s" back as it was written', (route, text) => {
  // The last row writes the footer's own words, which have to survive when the footer is taken off
  // again.
  expect(textWithoutDisclosure(prepareSmsReply(reply({ route, text })))).toBe(text);
});

test.each([
  ['the first reply', {}, withDisclosure],
  ['a reply after the first went through', { messages: [started, disclosed()] }, { text: 'Hello' }],
  [
    'a reply after the first was accepted but not confirmed',
    { messages: [started, disclosed({ status: 'uncertain' })] },
    { text: 'Hello' },
  ],
  [
    'a reply after the first failed',
    { messages: [started, disclosed({ status: 'delivery_failed' })] },
    withDisclosure,
  ],
  [
    'a reply after the first was given up',
    {
      messages: [
        started,
        disclosed({ status: 'uncertain', providerSid: undefined, unconfirmedAt: 170 }),
      ],
    },
    withDisclosure,
  ],
  [
    'a reply after an older disclosure',
    { messages: [started, disclosed({ smsDisclosureVersion: '2020-01-01' })] },
    withDisclosure,
  ],
  ['a first reply that opts out', { text: ' Stop ' }, { text: ' Stop ' }],
  [
    'an opt-in on the own network',
    { route: 'on-net' as const, messages: [], text: 'Start' },
    { text: 'Start' },
  ],
  [
    'a text on the own network after an opt-in',
    { route: 'on-net' as const, messages: [outgoing({ text: 'Start' })] },
    { text: 'Hello\n\nReply STOP to opt out' },
  ],
  ['they texted after opting out', { consent: consent({ stoppedAt: 149 }) }, withDisclosure],
  [
    'they opted in again',
    { messages: [], consent: consent({ stoppedAt: 100, startedAt: 200 }) },
    withDisclosure,
  ],
  [
    'an opt-out from another number of the line',
    { consent: { ...consent({ stoppedAt: 200 }), receivingNumber: '+14155550111' } },
    withDisclosure,
  ],
  [
    'an automated text on the own network',
    { route: 'on-net' as const, origin: { kind: 'automation' }, messages: [] },
    { text: 'Hello\n\nReply STOP to opt out' },
  ],
])('%s may go out', (_name, fields, prepared) => {
  // An uncertain first reply with a provider id counts as accepted, so Hello goes plain. Without
  // the id but with unconfirmedAt set it is neither open nor accepted, so the disclosure goes out
  // again. The opt-out at 200 on another number doesn't count, and the text from 150 still gives
  // consent.
  expect(prepareSmsReply(reply(fields))).toEqual(prepared);
});

const recipientFirst = {
  status: 403,
  code: 'SMS_RECIPIENT_FIRST',
  message: smsRecipientFirstGuidance,
};
const pending = {
  status: 409,
  code: 'SMS_FIRST_REPLY_PENDING',
  message:
    'Your first reply is still unconfirmed. Check its delivery before sending another message.',
};

test.each([
  [
    'an automated reply',
    { origin: { kind: 'api-key' }, messages: [] },
    {
      status: 403,
      code: 'SMS_MANUAL_REPLY_REQUIRED',
      message:
        'Off-net texts require a manually written reply in Zandle. Assistant, API key and automated texts are unavailable.',
    },
  ],
  ['a text to a stranger', { messages: [] }, recipientFirst],
  ['a reply to a one-time code', { messages: [incoming()] }, recipientFirst],
  ['a reply from another line', { lineId: 'line-2' }, recipientFirst],
  ['a reply to an unproven text', { messages: [{ ...started, providerSid: '' }] }, recipientFirst],
  ['a reply after an opt-out', { consent: consent({ stoppedAt: 150 }) }, recipientFirst],
  [
    'an opt-in that follows no opt-out',
    { messages: [], consent: consent({ startedAt: 200 }) },
    recipientFirst,
  ],
  [
    'a second reply while the first is on its way',
    { messages: [started, disclosed({ status: 'dispatching' })] },
    pending,
  ],
  [
    'a second reply while the first is unknown to the provider',
    { messages: [started, disclosed({ status: 'uncertain', providerSid: undefined })] },
    pending,
  ],
  [
    'a first reply too long for the disclosure',
    { text: 'x'.repeat(1600) },
    {
      status: 400,
      code: 'SMS_TOO_LONG',
      message: 'Shorten your first reply to make room for the required SMS disclosure.',
    },
  ],
])('%s is refused', (_name, fields, refusal) => {
  // The rules run in order, so a row meets the first one it breaks: the automated reply also has
  // no conversation, yet its origin is what gets refused. Each refusal must also say that nothing
  // was sent.
  expect(() => prepareSmsReply(reply(fields))).toThrow(
    expect.objectContaining({ ...refusal, unsent: true }),
  );
});

describe('claiming an outgoing text', () => {
  // Not sent yet, hence no provider id. Its own id is what the claim looks up to tell a new text
  // from a repeated one.
  const draft = outgoing({ id: 'request-9', status: 'dispatching', providerSid: undefined });

  // Claims are recorded apart from the texts, so a lookup by id finds only what the test passed
  // in. The methods answer directly rather than with promises, as the claim needs.
  function createStore(...texts: MessageRecord[]) {
    const claims: MessageRecord[] = [];
    return {
      claims,
      message: (id: string) => texts.find((text) => text.id === id),
      messages: () => texts,
      smsReplyConsent: () => undefined,
      claim(id: string, kind: 'message', fingerprint: string, record: MessageRecord) {
        claims.push(record);
        return { id, kind, fingerprint };
      },
    };
  }

  test('the prepared text is claimed', () => {
    const store = createStore(started);
    expect(claimSmsReply(store, draft, 'print', 'off-net', { kind: 'manual' })).toEqual({
      id: 'request-9',
      kind: 'message',
      fingerprint: 'print',
    });
    // The record keeps the draft's fields, and only the text and disclosure version come from the
    // rules.
    expect(store.claims).toEqual([{ ...draft, ...withDisclosure }]);
  });

  test('a refused text is claimed only on the own network, as failed', () => {
    const store = createStore();
    expect(() => claimSmsReply(store, draft, 'print', 'off-net', { kind: 'manual' })).toThrow(
      expect.objectContaining(recipientFirst),
    );
    // Off-net the refusal is thrown before the store is called, so the request id stays unclaimed.
    expect(store.claims).toEqual([]);

    const long = { ...draft, text: 'x'.repeat(1600) };
    // The same kind of refusal doesn't throw on-net: the unsent text is stored with its reason. It
    // keeps the 1600 characters as written, without a footer.
    claimSmsReply(store, long, 'print', 'on-net', { kind: 'manual' });
    expect(store.claims).toEqual([
      {
        ...long,
        status: 'failed',
        error: 'Shorten this first message to make room for the opt-out footer.',
      },
    ]);
  });

  test('a repeated request is claimed without asking the rules again', () => {
    const store = createStore(draft);
    // An automated off-net text would be refused if the rules ran. It passes because the id is
    // already stored, and that check comes first.
    claimSmsReply(store, draft, 'print', 'off-net', { kind: 'automation' });
    expect(store.claims).toEqual([draft]);
  });
});

test('an opt-out wins over an opt-in of the same moment', () => {
  // Neither way to consent holds: the opt-in at 200 isn't later than the opt-out at 200, and the
  // text from 150 came before it.
  const tied = reply({ consent: consent({ stoppedAt: 200, startedAt: 200 }) });
  expect(() => prepareSmsReply(tied)).toThrow(smsRecipientFirstGuidance);
});
