import { fetchUnknown } from './fetchUnknown';

test('a stream that was only tried is closed by aborting its request', async () => {
  const sent = jest
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(new Response(new ReadableStream()));
  await fetchUnknown({ path: '/v1/sync/events' }, new AbortController().signal);
  expect(sent.mock.lastCall![1]!.signal!.aborted).toBe(true);
});
