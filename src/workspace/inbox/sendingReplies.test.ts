/*
 * Follows the preview line of one conversation on Home while replies in it fail, are erased, are
 * half typed or are overtaken by an incoming text. The phone is closed and opened in between, to
 * see what of this survives a restart.
 */
import { messagePreviewLine } from '@/presentation';
import { eventually, startPhones, type Phones } from '../phone.fixture';

const ELENA = '+12025550119';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterAll(() => phones.close());

test('Home says that a reply didn’t go out until its words are erased or they write again', async () => {
  const { selectPeople, useUnsentReplies, useVizezState, withRepliesUnderWay } = phones.app;
  const open = () =>
    phones.open('maya', () => withRepliesUnderWay(useVizezState(selectPeople), useUnsentReplies()));
  let phone = await open();
  const shown = () => {
    const elena = phone.view.current.find(({ numbers }) => numbers.includes(ELENA))!;
    return messagePreviewLine(elena.conversations[0]!.messages.at(-1)).text;
  };
  const settled = shown();
  const key = phone.view.current.find(({ numbers }) => numbers.includes(ELENA))!.conversations[0]!
    .key;
  async function failToSend(outcome: 'unsent' | 'refused') {
    phone.inbox.setDraft(key, 'On my way');
    // The outcome is given by hand, so the failure doesn't depend on any answer from the service.
    phone.inbox.finishSending(phone.inbox.sendDraft(key)!.id, outcome);
    await eventually(() => expect(shown()).toBe('Message not sent'));
  }

  await failToSend('refused');
  phone.close();
  phone = await open();
  await eventually(() => expect(shown()).toBe('Message not sent'));
  // An empty draft means that the owner has erased the returned words, and with them the failure
  // goes.
  phone.inbox.setDraft(key, '');
  await eventually(() => expect(shown()).toBe(settled));

  phone.inbox.setDraft(key, 'Only half written');
  phone.close();
  phone = await open();
  // Once the draft is back, the stored state has been read. Without this wait the next check could
  // pass merely because nothing was loaded yet.
  await eventually(() => expect(phone.inbox.currentDrafts()[key]).toBe('Only half written'));
  expect(shown()).toBe(settled);

  await failToSend('unsent');
  // A text that is newer than the failed reply takes its place as the latest event.
  await phones.turn('/texts/receive', { from: ELENA, text: 'Where are you?' });
  await eventually(() => expect(shown()).toBe('Where are you?'));
});
