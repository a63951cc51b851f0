/*
 * Checks that a recording track under the API base, given as a path or a full address, becomes an
 * MP3 address, and that other addresses throw.
 */
import { nativeRecordingUrl } from './recordingUrl';

const base = 'https://service.example/api/';
const track = '/v1/calls/call_1-a/recording/carrier-left';

test.each([track, `https://service.example/api${track}?format=wav`])(
  '%s is asked for as MP3',
  (path) => {
    // The second case carries `format=wav`, which is replaced, because the parameter is set and
    // not appended.
    expect(nativeRecordingUrl(path, base)).toBe(`https://service.example/api${track}?format=mp3`);
  },
);

test.each([
  `https://elsewhere.example/api${track}`,
  `https://service.example:8443/api${track}`,
  `http://service.example/api${track}`,
  `https://service.example${track}`,
  `/..${track}`,
  '/v1/calls/call.1/recording/mixed',
  '/v1/calls/call_1/recording/delete',
  'no address',
])('the session is not sent to %s', (path) => {
  expect(() => nativeRecordingUrl(path, base)).toThrow(
    'This recording source is not available from Zandle.',
  );
});
