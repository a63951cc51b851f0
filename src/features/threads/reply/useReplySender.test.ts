import { conversationKey } from '@/domain';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';

const elena = { number: '+12025550119', lineId: 'line-maya', name: 'Elena Moretti' };
const key = conversationKey(elena.lineId, elena.number);

let phones: Phones;
let useReplySender: typeof import('./useReplySender').useReplySender;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
  ({ useReplySender } = await import('./useReplySender'));
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

async function textsTo(number: string): Promise<string[]> {
  const { body } = await (await phones.elsewhere()).get('/v1/workspace');
  const texts: { text: string; to: string }[] = body.messages;
  return texts.filter(({ to }) => to === number).map(({ text }) => text);
}

test('replies whose answers are lost go out once each, in their order, whatever is typed or shown meanwhile', async () => {
  const phone = await phones.open('maya', () => useReplySender(key));
  const field = () => phone.inbox.currentDrafts()[key];
  const { setDraft } = phone.inbox;
  const send = () => phone.view.current.send({ key, ...elena }, false);
  const before = (await textsTo(elena.number)).length;

  setDraft(key, 'See you at five');
  await phones.turn('/streams/mute', { muted: true });
  await phones.fault({ path: '/v1/messages', lose: 'after', delayMs: 200, times: 2 });
  const sending = send();
  expect(field()).toBe('');
  setDraft(key, 'Bring the cake');
  await eventually(() => expect(phone.view.current.sending).toBe(true));
  expect(await send()).toBeUndefined();
  await show(phone, FAMILY);
  expect(await sending).toMatchObject({ elsewhere: 'Message to Elena Moretti could not be sent.' });

  await show(phone, 'account-maya');
  expect(field()).toBe('See you at five\nBring the cake');
  expect(await send()).toBeUndefined();
  expect(field()).toBe('Bring the cake');
  expect(await send()).toBeUndefined();
  await phones.turn('/streams/mute', { muted: false });
  expect(field()).toBe('');
  expect((await textsTo(elena.number)).slice(before)).toEqual([
    'See you at five',
    'Bring the cake',
  ]);
});
