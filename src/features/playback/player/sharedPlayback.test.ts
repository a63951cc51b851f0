/*
 * Drives the shared recording player with a mocked audio player beneath it. Presses and seeks go
 * in through the exported functions and statuses through `mockReport`; the outcome is read from
 * the hook's view, the mocked player's calls, the snackbar and the telemetry. The player lives at
 * module level and so outlasts a single test, which is why a new view and a new recording address
 * are made before each one. Work behind a press is asynchronous, so the tests settle before they
 * look.
 */
import type { PlayerStatus } from '@/platform/audioPlayer';
import { simulatedPhone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { track } from '@/telemetry';
import { showSnackbar } from '@/ui';
import {
  seekPlayback,
  stopPlayback,
  togglePlayback,
  usePlayback,
  usePlaybackSelect,
  useThreadAudioSession,
} from './sharedPlayback';

/**
 * Jest hoists the `jest.mock` calls above these declarations, and lets their factories use outer
 * variables only when the names begin with `mock`.
 */
let mockCookie: string | undefined;
let mockReport: (status: PlayerStatus) => void;
const mockPlayer = {
  replace: jest.fn(),
  play: jest.fn(),
  pause: jest.fn(),
  seekTo: jest.fn(async (_seconds: number) => {}),
  remove: jest.fn(),
};

// The cookie is read when headers are asked for, so a test can sign out and in again while it
// runs.
jest.mock('@/api', () => ({
  ...jest.requireActual('@/api/apiBaseUrl'),
  apiBaseUrl: () => 'https://service.example',
  authenticatedRequestHeaders: async () => ({ headers: { Cookie: mockCookie } }),
}));
jest.mock('@/platform/audioPlayer', () => ({
  // Stores the status callback and gives back the one mocked player, so calls are counted together
  // even after a player was removed and another made.
  createAudioPlayer: (report: typeof mockReport) => ((mockReport = report), mockPlayer),
}));
jest.mock('@/telemetry', () => ({ track: jest.fn() }));
jest.mock('@/ui', () => ({ showSnackbar: jest.fn() }));

/**
 * A real timer fires after the promise callbacks that are already waiting, so a short chain of
 * awaits has finished by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));
const snackbar = () => jest.mocked(showSnackbar).mock.lastCall?.[0];
const reported = () => jest.mocked(track).mock.calls.map(([, properties]) => properties?.state);

async function report(status: Partial<PlayerStatus> = {}) {
  // Defaults to a loaded, paused recording at 0 of 60 s. `status` is spread last, so a test names
  // just what differs.
  const still = { isBuffering: false, playing: false, didJustFinish: false, error: null };
  mockReport({ isLoaded: true, currentTime: 0, duration: 60, ...still, ...status });
  await settle();
}

/**
 * Holds only the next seek open; later ones resolve at once. The promise runs its callback
 * immediately, so `end` is set before the returned function can be called.
 */
function holdNextSeek(): () => void {
  let end: () => void;
  mockPlayer.seekTo.mockReturnValueOnce(new Promise((resolve) => (end = resolve)));
  return () => end();
}

/**
 * Counts on across the tests, so none of them meets an address that an earlier one has already
 * played or seen fail.
 */
let recordings = 0;
const newUrl = () => `/v1/calls/call-${++recordings}/recording/mixed`;
let url: string;
let view: ReturnType<typeof watch>;

/**
 * Holds a session and reads the playback in one view, so unmounting it also lets the session go.
 */
const watch = () =>
  renderHook(() => {
    useThreadAudioSession();
    return usePlayback(url);
  });

/**
 * Ends with the recording still loading and a start at 6 s waiting for it.
 */
async function buffering() {
  togglePlayback(url, 6);
  await settle();
  await report({ isLoaded: false, isBuffering: true, duration: 0 });
}

/**
 * The loaded report leads to the seek and the first play. Only `play` is cleared afterwards, so
 * later counts of `replace` and `seekTo` still include this first load.
 */
async function playing() {
  await buffering();
  await report();
  await report({ playing: true, currentTime: 7 });
  mockPlayer.play.mockClear();
}

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so `seekTo` still returns a promise.
  jest.clearAllMocks();
  mockCookie = 'session=1';
  url = newUrl();
  view = watch();
});
afterEach(() => view.unmount());

test('a recording plays from its rest position, and returns there after its end', async () => {
  await buffering();
  expect(mockPlayer.replace).toHaveBeenCalledWith({
    uri: `https://service.example${url}?format=mp3`,
    headers: { Cookie: 'session=1' },
  });
  expect(view.current).toMatchObject({ started: true, loading: true, position: 6 });
  // Sound has to wait for the loaded status and the seek to 6 s, or the start of the recording
  // would be heard.
  expect(mockPlayer.play).not.toHaveBeenCalled();

  await report();
  expect(mockPlayer.seekTo.mock.calls).toEqual([[6]]);
  expect(mockPlayer.play).toHaveBeenCalledTimes(1);
  await report({ playing: true, currentTime: 7 });
  expect(view.current).toMatchObject({ loading: false, playing: true, position: 7, duration: 60 });

  await report({ didJustFinish: true, currentTime: 60 });
  expect(mockPlayer.seekTo.mock.calls).toEqual([[6], [6]]);
  expect(view.current).toMatchObject({ playing: false, position: 6 });
  expect(reported()).toEqual(['playing', 'ended']);
});

// At 30 s the press resumes: still one load, and one play. At 59.75 of 60 s it counts as ended and
// is loaded anew, which makes two loads; no play follows, because the test reports no loaded
// status after that.
test.each([
  [30, { loads: 1, plays: 1 }],
  [59.75, { loads: 2, plays: 0 }],
])('a press while paused at %d s gives %j', async (currentTime, { loads, plays }) => {
  await playing();
  await report({ currentTime });
  togglePlayback(url, 6);
  await settle();
  expect(mockPlayer.replace).toHaveBeenCalledTimes(loads);
  expect(mockPlayer.play).toHaveBeenCalledTimes(plays);
});

test('a second press cancels a recording that is being prepared', async () => {
  togglePlayback(url);
  // Comes before the request headers have resolved, so the player has not been given a source yet.
  togglePlayback(url);
  await settle();
  expect(mockPlayer.replace).not.toHaveBeenCalled();
  expect(view.current.url).toBe('');
});

test('a second press leaves one that buffers paused at its start', async () => {
  await buffering();
  togglePlayback(url, 6);
  // The recording finishes loading after the second press, which must not start it.
  await report();
  expect(mockPlayer.play).not.toHaveBeenCalled();
  expect(view.current).toMatchObject({ url, loading: false, position: 6 });
});

test('a seek while it buffers takes the place of the waiting one', async () => {
  await buffering();
  // Nothing is loaded yet, so 20 replaces the waiting 6, and a single seek is made once the status
  // arrives.
  seekPlayback(url, 20, 6);
  await report();
  expect(mockPlayer.seekTo.mock.calls).toEqual([[20]]);
  expect(view.current.position).toBe(20);
  expect(mockPlayer.play).toHaveBeenCalledTimes(1);
});

test('a seek also outlasts one that is under way', async () => {
  const endSeek = holdNextSeek();
  await buffering();
  await report();
  // The seek to 6 is still open here. The one to 20 is made after it, and the position must not
  // fall back to 6 when the first ends.
  seekPlayback(url, 20, 6);
  await settle();
  endSeek();
  await settle();
  expect(mockPlayer.seekTo.mock.calls).toEqual([[6], [20]]);
  expect(view.current).toMatchObject({ position: 20, loading: false });
});

test('a seek never goes before the rest position, and ends a pause', async () => {
  await playing();
  await report({ currentTime: 30 });
  // 2 s lies before the rest position of 6 s, so the seek goes to 6.
  seekPlayback(url, 2, 6);
  await settle();
  expect(mockPlayer.seekTo).toHaveBeenLastCalledWith(6);
  expect(mockPlayer.play).toHaveBeenCalledTimes(1);
});

test('another recording leaves this one idle, and is not told its last status', async () => {
  await playing();
  const otherUrl = newUrl();
  const other = renderHook(() => usePlayback(otherUrl));
  togglePlayback(otherUrl);
  // Arrives before the headers for the other recording have resolved, so it still speaks of the
  // first one and must not show up as the other's position or duration.
  await report({ playing: true, currentTime: 8 });
  expect(view.current).toMatchObject({ url: '', playing: false });
  expect(other.current).toMatchObject({ loading: true, playing: false, duration: 0 });
  other.unmount();
});

test('a view of a slice is drawn only when that changes', async () => {
  await playing();
  const slice = renderHook(() => usePlaybackSelect(url, ({ position }) => position >= 10));
  for (const currentTime of [8, 9, 10, 11]) await report({ playing: true, currentTime });
  // Once on mounting at 7 s, where the slice is false, and once at 10 s, where it turns true. 8, 9
  // and 11 leave it unchanged.
  expect(slice.drawings).toBe(2);
  slice.unmount();
});

test('without a session nothing is fetched, and "Try again" loads once there is one', async () => {
  mockCookie = undefined;
  togglePlayback(url, 6);
  await settle();
  expect(snackbar()?.message).toBe('Sign in again to hear this recording.');
  expect(mockPlayer.replace).not.toHaveBeenCalled();
  mockCookie = 'session=2';
  // The action keeps the rest position of the failed press, hence the 6 below.
  snackbar()?.action?.onPress();
  await settle();
  expect(view.current).toMatchObject({ started: true, position: 6 });
});

test('a recording that fails twice says so twice, and is reported once', async () => {
  await buffering();
  await report({ error: 'unreadable' });
  expect(view.current.url).toBe('');
  // The second failure comes by another way, a rejected seek instead of an error status. Both show
  // a message, but telemetry hears of this address once.
  mockPlayer.seekTo.mockRejectedValueOnce(new Error('no seeking'));
  await buffering();
  await report();
  expect(showSnackbar).toHaveBeenCalledTimes(2);
  expect(snackbar()?.message).toBe('Recording is loading, try again.');
  expect(reported()).toEqual(['failed']);
});

test('a recording that fails offline says that there is no connection', async () => {
  simulatedPhone.network.set('NONE');
  await buffering();
  await report({ error: 'unreachable' });
  // The simulated network is shared, so it is put back before the expectation, which could
  // otherwise leave later tests offline if it failed.
  simulatedPhone.network.set('WIFI');
  expect(snackbar()?.message).toBe('You’re offline. Connect to hear this recording.');
});

// The functions read `url` and the snackbar when pressed, since neither has its value yet when
// this table is built.
test.each([
  ['the next press', () => togglePlayback(url, 6)],
  ['"Try again"', () => snackbar()?.action?.onPress()],
])('a recording that breaks off goes on from there with %s', async (_, press) => {
  await playing();
  await report({ playing: true, currentTime: 30 });
  await report({ error: 'unreachable' });
  expect(view.current).toMatchObject({ playing: false, loading: false, position: 30 });
  press();
  await settle();
  await report();
  // 30 is where the sound broke off; the rest position of 6 must not win over it.
  expect(mockPlayer.seekTo).toHaveBeenLastCalledWith(30);
  expect(mockPlayer.play).toHaveBeenCalledTimes(1);
});

test('stopping by a list stops only what it names', async () => {
  await playing();
  stopPlayback([]);
  // This screen owns another address and leaves while `view` still holds a session, so neither its
  // stop nor its letting go touches the playing recording.
  renderHook(() => useThreadAudioSession({ ownedUrl: newUrl() })).unmount();
  await settle();
  expect(view.current.playing).toBe(true);
  renderHook(() => useThreadAudioSession({ ownedUrl: url })).unmount();
  await settle();
  expect(view.current.url).toBe('');
  // Stopping by name unloads the recording but keeps the player, which goes only with the last
  // session.
  expect(mockPlayer.remove).not.toHaveBeenCalled();
});

test('when the last holder leaves, the player goes and a seek that ends later starts nothing', async () => {
  const endSeek = holdNextSeek();
  await buffering();
  await report();
  view.unmount();
  expect(mockPlayer.remove).toHaveBeenCalledTimes(1);
  // A new holder and recording come before the old seek ends, so its late result could be mistaken
  // for the new recording's. `afterEach` then unmounts this second view.
  view = watch();
  togglePlayback(newUrl());
  endSeek();
  await settle();
  expect(mockPlayer.play).not.toHaveBeenCalled();
});
