/*
 * Marks two senders as read through separate instances of one namespace, and checks with a third
 * that both were stored.
 */
import { createSenderReads } from './senderReads';

const read = (peer: string) => ({ lineId: 'line', peer, through: 1, idsAtThrough: ['text'] });

test('a sender read before the stored ones are loaded is added to them', async () => {
  await createSenderReads('maya').mark(read('72975'));
  // This instance hasn't loaded anything yet, so `mark` has to read the first sender before it
  // saves the whole list.
  await createSenderReads('maya').mark(read('PARCELS'));

  const restarted = createSenderReads('maya');
  await restarted.load();
  const peers = [...restarted.store.get().values()].map(({ peer }) => peer);
  expect(peers.toSorted()).toEqual(['72975', 'PARCELS']);
});
