/*
 * Fills one conversation with 10,001 incoming texts, opens it as selected and focused, and checks
 * that the service's marker still reaches the newest one.
 */
import { conversationKey } from '@/domain';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { phoneOf } from '../../../sandbox/phone';

// Its views need a phone's own animations.
jest.mock('@/features/call', () => ({ useCoveredByCall: () => false }));

const ELENA = '+12025550119';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
});
afterAll(() => phones.close());

test('a conversation with more texts than the service takes at once is read all the same', async () => {
  const { messages } = phoneOf(phones.sandbox.accounts.get('account-maya')!);
  const text = (await phones.turn('/texts/receive', { from: ELENA, text: 'Hi' })) as { id: string };
  const first = messages.get(text.id)!;
  // Each copy has an id of its own and a createdAt one higher than the last, so "text-10000" is
  // the newest.
  for (let place = 1; place <= 10_000; place += 1) {
    const id = `text-${place}`;
    messages.set(id, { ...first, id, createdAt: first.createdAt + place });
  }
  const { useReadMarking } = await import('./useReadMarking');
  const { selectPersonThread, useVizezState } = await import('@/workspace');
  const select = selectPersonThread(`number:${ELENA}`);
  const phone = await phones.open('maya', () => {
    const conversations = useVizezState(select)?.conversations ?? [];
    useReadMarking(conversations, conversationKey(first.lineId, ELENA), true);
    return conversations[0]?.incoming.length;
  });
  // The texts have to be loaded first. Until then there is no conversation, and the view gives
  // undefined.
  await eventually(() => expect(phone.view.current).toBe(10_001));
  // The marker stands at the time of the newest text, so older ones are covered without being
  // named.
  await eventually(() =>
    expect(phone.vizez.conversationReads).toMatchObject([{ through: first.createdAt + 10_000 }]),
  );
});
