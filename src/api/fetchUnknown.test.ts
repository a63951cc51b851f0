import { fetchUnknown } from './fetchUnknown';

test('a stream that was only tried is closed by aborting its request', async () => {
  const sent = jest
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(new Response(new ReadableStream()));
  await fetchUnknown({ path: '/v1/sync/events' }, new AbortController().signal);
  expect(sent.mock.lastCall![1]!.signal!.aborted).toBe(true);
});

const brokenBody = new ReadableStream({ start: (body) => body.error(new Error('terminated')) });

test.each<[BodyInit, unknown]>([
  ['', undefined],
  ['null', null],
  ['{"ended": tr', 'broke off'],
  [brokenBody, 'broke off'],
  ['<html>Sign in to this Wi-Fi</html>', 'broke off'],
])('a success of %j is no other than it says', async (body, expected) => {
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(body));
  const answer = fetchUnknown({ path: '/v1/calls/end', body: {} }, new AbortController().signal);
  if (expected === 'broke off') await expect(answer).rejects.toThrow('Network request failed');
  else expect(await answer).toBe(expected);
});
