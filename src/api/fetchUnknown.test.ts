/*
 * Checks what `fetchUnknown` makes of an answer, with `fetch` replaced: which answers give a
 * value, which are thrown, and that a stream it only tried is ended.
 */
import { fetchUnknown } from './fetchUnknown';

test('a stream that was only tried is closed by aborting its request', async () => {
  const sent = jest
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(new Response(new ReadableStream()));
  // A GET whose path ends in `/events` is a probe: its 200 returns with the body unread, then the
  // probe's own controller aborts, not the caller's.
  await fetchUnknown({ path: '/v1/sync/events' }, new AbortController().signal);
  expect(sent.mock.lastCall![1]!.signal!.aborted).toBe(true);
});

const brokenBody = new ReadableStream({ start: (body) => body.error(new Error('terminated')) });

const page = '<html>Not here</html>';
const lost = { message: 'Network request failed' };

// A 200 that is cut off, broken or a page counts as a lost connection, while an empty one is
// simply no answer.
test.each<[number, BodyInit, unknown]>([
  [200, '', undefined],
  [200, 'null', null],
  [200, '{"ended": tr', lost],
  [200, brokenBody, lost],
  [200, page, lost],
  [404, page, { message: 'Zandle is having trouble right now. Try again in a moment.' }],
  [404, '', { status: 404 }],
  [429, page, { status: 429 }],
  [502, page, { status: 502 }],
])('an answer of %d with %j is taken for what it says', async (status, body, expected) => {
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(body, { status }));
  const request = { path: '/v1/calls/end', body: {} };
  const answer = await fetchUnknown(request, new AbortController().signal).catch((error) => error);
  // `toMatchObject` takes only objects, so `undefined` and `null` are compared as they are.
  if (expected) expect(answer).toMatchObject(expected);
  else expect(answer).toBe(expected);
});
