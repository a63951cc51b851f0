/*
 * Runs channel switches on a simulated phone and compares the sentence given, the stored
 * selection, the updater's channel and the number of reloads. Each case starts on preview 7, so a
 * failed switch to another preview must leave 7 in both records, while a failed one to main must
 * leave main.
 */
import { plugInSimulatedPhone, simulatedPhone as phone } from '@/platform/simulated/phone';
import { developerAccess } from './developerAccess';
import {
  askChannel,
  releasePreviewChannel,
  selectedChannel,
  storeSelection,
} from './releaseChannel';
import { switchReleasePreview } from './switchReleasePreview';

/** What each look at the device finds, in turn; then no call. */
let mockIdle: boolean[] = [];
// Jest lifts this call above the imports and lets the factory use outer variables whose names
// begin with `mock`. With [true, false] the look before the download passes and the one after it
// finds a call.
jest.mock('../callSafety', () => ({ noCallOnDevice: async () => mockIdle.shift() ?? true }));

const [seven, eight] = ['preview-pr-7', 'preview-pr-8'];
plugInSimulatedPhone();

beforeEach(async () => {
  Object.assign(phone, { overTheAir: 'new', reloads: 0, failing: [] });
  await Promise.all([askChannel(seven), storeSelection(seven)]);
});

test.each([
  [eight, {}, [], 'The release is ready.', eight, 1],
  [eight, {}, [false], 'End your current call', seven, 0],
  [eight, {}, [true, false], 'The release is downloaded.', eight, 0],
  [eight, { overTheAir: 'none' }, [], 'No compatible update', seven, 0],
  [eight, { overTheAir: 'rolled-back' }, [], 'was rolled back', seven, 0],
  [eight, { overTheAir: 'withdrawn' }, [], 'could not be downloaded', seven, 0],
  ['preview-pr-012', {}, [], 'link is invalid', seven, 0],
  ['main', { overTheAir: 'none' }, [], 'You are running main.', 'main', 0],
  ['main', { overTheAir: 'rolled-back' }, [], 'The release is ready.', 'main', 1],
  ['main', { failing: ['checkForUpdate'] }, [], 'could not do that', 'main', 0],
])('to %s with %j %j: %s', async (channel, switches, idle, words, selected, reloads) => {
  // Applied after the setup has put the phone on preview 7, so a simulated failure strikes only
  // the switch itself.
  Object.assign(phone, switches);
  mockIdle = idle;
  // A failure is reduced to its message, so returned and thrown sentences are compared alike.
  expect(await switchReleasePreview(channel).catch(({ message }) => message)).toContain(words);
  // `selected` stands twice because the stored channel and the updater's must agree; a null
  // override reads as main.
  expect([await selectedChannel(), phone.updateChannel ?? 'main', phone.reloads]).toEqual([
    selected,
    selected,
    reloads,
  ]);
});

test('an installation without access goes back to main', async () => {
  expect((await developerAccess()).allowed).toBe(false);
  // The setup left preview 7 in both records, so these values can only come from the refusal's
  // reset.
  expect([await selectedChannel(), phone.updateChannel]).toEqual(['main', null]);
});

test('only a pull request’s number names a channel', () => {
  expect(['7', '0', '07', ' 7', '9007199254740993'].map(releasePreviewChannel)).toEqual([
    seven,
    null,
    null,
    null,
    null,
  ]);
});
