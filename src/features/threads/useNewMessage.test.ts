/*
 * Runs the new-message form on test phones against a service whose answers can be delayed, refused
 * or lost. The tests fill in the form, disturb it by another line, another account or more typing,
 * and then check what left and what the form still holds. The phones are started once for all
 * tests and reset after each.
 */
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';

const ELENA = '+12025550119';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * Reads the texts from the service and not from the phone's own state. There is one line id for
 * each message with these words, so a text that went out twice would give two entries.
 */
async function linesOf(text: string): Promise<string[]> {
  const { body } = await (await phones.elsewhere()).get('/v1/workspace');
  const texts: { text: string; lineId: string }[] = body.messages;
  return texts.filter((one) => one.text === text).map(({ lineId }) => lineId);
}

test.each([
  ['another line', (phone) => phone.vizez.setSelectedLineId('line-london')],
  ['another account', (phone) => show(phone, FAMILY)],
] satisfies [string, (phone: Awaited<ReturnType<Phones['open']>>) => unknown][])(
  'a new text leaves once and from its line, though %s is chosen before its answer is lost',
  async (choice, choose) => {
    const { useNewMessage } = await import('./useNewMessage');
    const phone = await phones.open('maya', useNewMessage);
    phone.vizez.setSelectedLineId('line-maya');
    phone.view.current.setDestination(ELENA);
    // The name of the case doubles as its text, so that linesOf finds this case's message alone.
    phone.view.current.setMessage(choice);
    // send does nothing while the form is disabled, so the check of the recipient has to settle
    // first.
    await eventually(() => expect(phone.view.current.disabled).toBe(false));
    await phones.fault({ path: '/v1/messages', delayMs: 300, lose: 'before' });
    const sending = phone.view.current.send();
    // Waits until the request is counted, so that the choice is made while the send is already
    // under way.
    await eventually(() => expect(phones.times('/v1/messages')).toBe(1));
    await choose(phone);
    await sending;
    // The single entry shows both that the text wasn't doubled and that it kept the line selected
    // when send began.
    expect([phone.workspace.formError, await linesOf(choice)]).toEqual([null, ['line-maya']]);
  },
);

/**
 * Opens the form filled in, and returns only once it can be sent. It chooses no line itself.
 */
async function writeTo(number: string, message: string) {
  const { useNewMessage } = await import('./useNewMessage');
  const phone = await phones.open('maya', useNewMessage);
  phone.view.current.setDestination(number);
  phone.view.current.setMessage(message);
  await eventually(() => expect(phone.view.current.disabled).toBe(false));
  return phone;
}

test('a new text whose answer was lost is told by its conversation, and goes out once', async () => {
  const { simulatedPhone } = await import('@/platform/simulated/phone');
  const phone = await writeTo(ELENA, 'Came');
  // Emptied once the form is ready, so that the list checked below holds only what this send
  // announces.
  simulatedPhone.announced.length = 0;
  await phones.fault({ path: '/v1/messages', lose: 'after', times: 2 });
  await phone.view.current.send();
  // onLost clears the form and opens the conversation, where the text now stands, so no error is
  // shown in the form.
  expect(phone.bridge.conversation).toHaveBeenCalledWith(ELENA, expect.any(String), undefined);
  expect([phone.workspace.formError, phone.view.current.message]).toEqual([null, '']);
  expect(await linesOf('Came')).toHaveLength(1);
  expect(simulatedPhone.announced).toEqual(['Sending', 'Delivery not confirmed']);
});

test('a refused new text stays in its form, and its refusal until it is changed', async () => {
  const phone = await writeTo(ELENA, 'Hi');
  await phones.fault({ path: '/v1/messages', status: 403, body: { error: 'Not today.' } });
  await phone.view.current.send();
  await eventually(() => expect(phone.workspace.formError).toBe('Not today.'));
  expect(phone.view.current.message).toBe('Hi');
  // The words are back in the form alone: the copy that send had put into the conversation must be
  // gone.
  expect(phone.inbox.unsentTexts()).toEqual({});
  phone.view.current.setMessage('Hi!');
  await eventually(() => expect(phone.workspace.formError).toBeNull());
});

test('a new text goes to who was meant when another line is chosen for it', async () => {
  const { useNewMessage } = await import('./useNewMessage');
  const phone = await phones.open('maya', useNewMessage);
  phone.vizez.setSelectedLineId('line-maya');
  await eventually(() => expect(phone.view.current.line?.id).toBe('line-maya'));
  // The keypad's country is not the text's.
  phone.workspace.drafts.setDialCountry('GB');
  phone.workspace.openFresh('message');
  // A number without a country code takes its country from the line it was typed under. It has to
  // become +17735550164 before the London line is chosen, or it would be read as a British one.
  phone.view.current.setDestination('773 555 0164');
  phone.workspace.chooseLine('line-london');
  await eventually(() => expect(phone.view.current.destination).toBe('+17735550164'));
});

test('a text that is sent while another account is shown leaves its own draft', async () => {
  const { useNewMessage } = await import('./useNewMessage');
  const phone = await phones.open('maya', useNewMessage);
  const form = () => phone.view.current;
  form().setDestination(ELENA);
  form().setMessage('I am outside');
  await eventually(() => expect(form().disabled).toBe(false));
  await phones.fault({ path: '/v1/messages', delayMs: 500 });
  const sending = form().send();
  await show(phone, FAMILY);
  // This goes into the other account's draft while the first text is still on its way. It begins
  // with the same words, so cutting the sent ones from the wrong draft would show: only "the shop"
  // would be left.
  form().setMessage('I am outside the shop');
  await sending;
  // On a busy machine the text has long left, and the form is not drawn anew yet.
  expect(form().readMessage()).toBe('I am outside the shop');
  await show(phone, 'account-maya');
  expect(form().readMessage()).toBe('');
});

test('what is typed on while a new text is on its way is a text of its own', async () => {
  const { useNewMessage } = await import('./useNewMessage');
  const phone = await phones.open('maya', useNewMessage);
  phone.vizez.setSelectedLineId('line-maya');
  const { setDestination, setMessage } = phone.view.current;
  setDestination(ELENA);
  setMessage('See you at five');
  await eventually(() => expect(phone.view.current.disabled).toBe(false));
  const sending = phone.view.current.send();
  // Only the words that were sent are taken from the draft, along with the line break after them,
  // which leaves "Bring the cake".
  setMessage('See you at five\nBring the cake');
  await sending;
  await eventually(() => expect(phone.view.current.message).toBe('Bring the cake'));
});
