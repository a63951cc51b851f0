/*
 * Tests the sending of replies against a running service whose requests can be delayed, refused or
 * lost. The promise under test is that a reply goes out once or its words come back to the draft,
 * also when the view closes, another account is shown or the app restarts. The tests open a phone,
 * type, set a fault, press, and then compare the draft with what the service holds. The service
 * keeps its messages from test to test, so they look only at the newest ones.
 */
import { conversationKey, NEVER_ARRIVED } from '@/domain';
import { hostedSnackbar, registerSnackbarHost, settleSnackbar } from '@/ui/snackbars/snackbarQueue';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';

const elena = { number: '+12025550119', lineId: 'line-maya', name: 'Elena Moretti' };
const key = conversationKey(elena.lineId, elena.number);

const host = { inModal: false };
registerSnackbarHost(host);
const notice = () => hostedSnackbar(host);

let phones: Phones;
let useReplySender: typeof import('./useReplySender').useReplySender;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
  // Loaded only once the phones have started. The declaration above uses the module as a type,
  // which loads nothing.
  ({ useReplySender } = await import('./useReplySender'));
});
afterEach(() => {
  phones.reset();
  // Settling one notice may bring up the next, so this goes on until none is left. Otherwise a
  // later test could read it as its own.
  for (let left = notice(); left; left = notice()) settleSnackbar(left.id);
});
afterAll(() => phones.close());

/**
 * Asks the service and not the phone under test, so a text counts only if it has really arrived
 * there.
 */
async function textsTo(number: string): Promise<string[]> {
  const { body } = await (await phones.elsewhere()).get('/v1/workspace');
  const texts: { text: string; to: string }[] = body.messages;
  return texts.filter(({ to }) => to === number).map(({ text }) => text);
}

async function openConversation() {
  const phone = await phones.open('maya', () => useReplySender(key));
  // Typing has to wait for the stored drafts, as several tests reopen the conversation to see what
  // was kept.
  await eventually(() => expect(phone.inbox.draftsLoaded).toBe(true));
  return {
    phone,
    field: () => phone.inbox.currentDrafts()[key] ?? '',
    type: (text: string) => phone.inbox.setDraft(key, text),
    press: () => phone.view.current.send({ key, ...elena }, false),
  };
}

// With "after" the service has the text and only its answer is lost, so nothing may be sent twice.
// With "before" the text never came there. Lost once, the reply recovers by itself; lost twice
// before arriving, it is reported as failed.
test.each([
  ['once', { lose: 'after' }, undefined],
  ['twice', { lose: 'after', times: 2 }, undefined],
  ['twice before it came there', { lose: 'before', times: 2 }, NEVER_ARRIVED],
  ['with a fault of the service', { status: 503 }, 'Message could not be sent.'],
] as const)('a reply whose answer is lost %s goes out once', async (how, fault, failure) => {
  const { field, type, press } = await openConversation();
  const before = (await textsTo(elena.number)).length;
  const words = `Lost ${how}`;
  type(words);
  await phones.fault({ path: '/v1/messages', ...fault });
  const sending = press();
  type('Bring the cake');
  // The first reply is still under way, so this press sends nothing and "Bring the cake" stays in
  // the draft.
  expect(await press()).toBeUndefined();
  const told = await sending;
  expect(told?.message).toBe(failure);
  // The failed words come back above what was typed in the meantime, and the next press sends both
  // as one text.
  expect(field()).toBe(failure ? `${words}\nBring the cake` : 'Bring the cake');
  expect([await press(), field()]).toEqual([undefined, '']);
  expect((await textsTo(elena.number)).slice(before)).toEqual(
    failure ? [`${words}\nBring the cake`] : [words, 'Bring the cake'],
  );
});

test.each([
  ['came', 'after', 'Bring the cake', ['See you at five', 'Bring the cake']],
  ['never came', 'before', 'Call me\nBring the cake', ['Call me\nBring the cake']],
] as const)(
  'a reply that %s is asked after also when another account is shown, and after a restart',
  async (_, lose, left, sent) => {
    const first = await openConversation();
    first.type(lose === 'after' ? 'See you at five' : 'Call me');
    await phones.cutOff();
    // Two losses leave the phone without an answer, so `underWay` turns to "checking": whether the
    // text came is still open when the app closes.
    await phones.fault({ path: '/v1/messages', lose, times: 2 });
    void first.press();
    await eventually(() => expect(first.phone.view.current.underWay).toBe('checking'));
    first.type('Bring the cake');
    await show(first.phone, FAMILY);
    // The draft must be written before the phone closes, or the next start couldn't find "Bring
    // the cake".
    await phones.app.waitForConversationDraftWrites();
    first.phone.close();
    phones.reset();

    const { phone, field, press } = await openConversation();
    // The reopened app settles the question itself. If the text came, only the later words are
    // left; if not, "Call me" is back above them.
    await eventually(() => expect(phone.view.current.underWay).toBeUndefined());
    expect(field()).toBe(left);
    await press();
    expect((await textsTo(elena.number)).slice(-sent.length)).toEqual(sent);
  },
);

test('what a closed app still hears takes no words from the next', async () => {
  const first = await openConversation();
  first.type('Call me');
  await phones.cutOff();
  await phones.fault({ path: '/v1/messages', lose: 'before', times: 2 });
  void first.press();
  await eventually(() => expect(first.phone.view.current.underWay).toBe('checking'));
  first.phone.close();
  phones.reset();

  const next = await openConversation();
  await eventually(() => expect(next.phone.view.current.underWay).toBeUndefined());
  // Begins with the very words of the lost reply. If the closed app still took "Call me" out of
  // the draft, only the rest would be left.
  next.type('Call me at five');
  // By then the first has given up.
  await new Promise((resolve) => setTimeout(resolve, 2500));
  await phones.app.waitForConversationDraftWrites();
  next.phone.close();
  // A third start reads the stored draft, so a late write by the first app would show here.
  expect((await openConversation()).field()).toBe('Call me at five');
});

test.each([
  ['arrives', {}, '', undefined],
  ['is refused', { status: 422 }, 'Call me', 'Message to Elena Moretti could not be sent.'],
  ['never arrives', { lose: 'before' }, 'Call me', 'Message to Elena Moretti could not be sent.'],
] as const)(
  'the next view waits for a reply on its way, which %s, and tells it alone',
  async (_, fault, left, told) => {
    const first = await openConversation();
    const before = (await textsTo(elena.number)).length;
    first.type('Call me');
    // The delay of 2 s leaves time to close the first view and open the next while the request is
    // on its way.
    await phones.fault({ path: '/v1/messages', delayMs: 2000, times: 2, ...fault });
    const ended = first.press();
    await eventually(() => expect(phones.times('/v1/messages')).toBe(1));
    first.phone.close();

    const { phone, field } = await openConversation();
    await eventually(() => expect(phone.view.current.underWay).toBe('sending'));
    await eventually(() => expect(phone.view.current.underWay).toBeUndefined());
    // The press of the closed view ends without a failure to show. The refusal is told by one
    // notice that names the recipient, since its own view is gone.
    expect([await ended, field(), notice()?.message]).toEqual([undefined, left, told]);
    // Words left in the draft mean that nothing arrived; an empty draft means exactly one text
    // did.
    expect((await textsTo(elena.number)).length - before).toBe(left ? 0 : 1);
  },
);

test('a reply that is lost on its way goes out again although the view has ended', async () => {
  const { phone, type, press } = await openConversation();
  const before = (await textsTo(elena.number)).length;
  type('Almost there');
  // Only the first request is lost. The second is made after the view has closed, and `ended`
  // resolves once it is through.
  await phones.fault({ path: '/v1/messages', delayMs: 200, lose: 'before' });
  const ended = press();
  await eventually(() => expect(phones.times('/v1/messages')).toBe(1));
  phone.close();
  await ended;
  expect((await textsTo(elena.number)).slice(before)).toEqual(['Almost there']);
});

test('a reply that the carrier leaves uncertain doesn’t hold up the next', async () => {
  const { field, type, press } = await openConversation();
  await phones.turn('/texts/next', { status: 'uncertain' });
  // "Second" is sent twice on purpose: equal words in a new reply are a text of their own and not
  // a repeat of the uncertain one.
  for (const words of ['First', 'Second', 'Second']) {
    type(words);
    expect([await press(), field()]).toEqual([undefined, '']);
  }
  expect((await textsTo(elena.number)).slice(-3)).toEqual(['First', 'Second', 'Second']);
});

test('the next reply doesn’t wait for the read after the one before', async () => {
  const { type, press } = await openConversation();
  // If a press waited for the delayed read, the loop would take 5 s or more, which the limit below
  // would show.
  await phones.fault({ path: '/v1/sync', delayMs: 5000, times: 9 });
  const began = performance.now();
  for (const words of ['One', 'Two']) {
    type(words);
    await press();
  }
  expect((await textsTo(elena.number)).slice(-2)).toEqual(['One', 'Two']);
  expect(performance.now() - began).toBeLessThan(5000);
});
