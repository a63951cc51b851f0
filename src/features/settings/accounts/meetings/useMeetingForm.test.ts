/*
 * Runs two meeting forms against the sandbox service to show that an unconfirmed start in one
 * doesn't hold up the other. Faults are set first, then both forms start, and the bots in the
 * sandbox account show which start arrived.
 */
import { meetingBotsOf } from '../../../../../sandbox/endpoints/meetings';
import { settled } from '@/state/renderHook.fixture';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

let phones: Phones;
beforeAll(async () => void (phones = await startPhones()));
afterAll(() => phones.close());

test('notes for another meeting start while the start of the first is still checked', async () => {
  const { useMeetingForm } = await import('./useMeetingForm');
  const links = ['meet.google.com/abc-defg-hij', 'meet.google.com/klm-nopq-rst'];
  // As when the page is left and opened anew.
  const phone = await phones.open('maya', function useForms() {
    return [useMeetingForm([], { url: links[0] }), useMeetingForm([], { url: links[1] })] as const;
  });
  for (const form of phone.view.current) form.setAccepted(true);
  await settled();
  await phones.fault({ path: '/v1/meetings/start', lose: 'before', times: 2 });
  // With syncs lost as well, the first start stays in checking while the second goes out.
  await phones.fault({ path: '/v1/sync', lose: 'before', times: 100 });
  void phone.view.current[0].start();
  await eventually(() => expect(phone.view.current[0].checking).toBe(true));

  void phone.view.current[1].start();
  const started = () =>
    [...meetingBotsOf(phones.sandbox.account('account-maya')).values()].map(
      (bot) => bot.meetingUrl,
    );
  await eventually(() => expect(started()).toEqual([`https://${links[1]}`]));
  await phones.turn('/faults/clear', {});
  await eventually(() => expect(phone.view.current[0].error).toBeTruthy());
  // The first start has ended in an error by now, and clearing the faults hasn't made it start
  // late.
  expect(started()).toHaveLength(1);
});
