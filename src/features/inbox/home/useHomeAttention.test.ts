/*
 * Checks the unread counts of useHomeAttention against phones started by the fixture. Texts from a
 * name and a short code that came before the first opening count as read, while one from an
 * ordinary number doesn't. The steps build on each other: one more text arrives after the opening,
 * and a restart must then give the same counts.
 */
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
});
afterAll(() => phones.close());

test('a new phone counts a bank’s old texts as read, and the next one not, also after a restart', async () => {
  const { useHomeAttention } = await import('./useHomeAttention');
  const { selectPeople, useVizezState } = phones.app;
  const receive = (from: string) => phones.turn('/texts/receive', { from, text: 'Code 4821' });
  // Holds the counts of each render, so a wrong number that is put right a moment later is still
  // found. It is emptied before the restart to leave out the first phone's renders.
  let shown: Record<string, number>[] = [];
  const open = () =>
    phones.open('maya', () => {
      const { unreadCount } = useHomeAttention();
      const conversations = useVizezState(selectPeople).flatMap((person) => person.conversations);
      const counts = Object.fromEntries(conversations.map((one) => [one.number, unreadCount(one)]));
      shown.push(counts);
      return counts;
    });
  for (const from of ['HSBC', '72975', '+12025550119']) await receive(from);
  const phone = await open();
  const old = { HSBC: 0, '72975': 0, '+12025550119': 1 };
  await eventually(() => expect(phone.view.current).toEqual(old));
  await receive('HSBC');
  await eventually(() => expect(phone.view.current).toEqual({ ...old, HSBC: 1 }));
  phone.close();
  shown = [];
  const restarted = await open();
  await eventually(() => expect(restarted.view.current).toEqual({ ...old, HSBC: 1 }));
  // Not even for a moment.
  expect(shown.filter((counts) => counts['72975'])).toEqual([]);
});
