/*
 * Closes a phone with a text on its way, opens another from the same fixture, and expects the
 * failure notice to give the person's name, not the number.
 */
import { conversationKey } from '@/domain';
import { hostedSnackbar, registerSnackbarHost } from '@/ui/snackbars/snackbarQueue';
import { eventually, startPhones, type Phones } from '../phone.fixture';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterAll(() => phones.close());

test('whose text failed while the app was closed is told by their name', async () => {
  const host = { inModal: false };
  registerSnackbarHost(host);
  const key = conversationKey('line-maya', '+12025550119');
  const phone = await phones.open();
  phone.inbox.setDraft(key, 'On my way');
  phone.inbox.sendDraft(key);
  // Closing before the writes are done could leave the next phone with no text to follow.
  await phones.app.waitForConversationDraftWrites();
  phone.close();
  await phones.open();
  const message = 'Message to Elena Moretti could not be sent.';
  await eventually(() => expect(hostedSnackbar(host)?.message).toBe(message));
});
