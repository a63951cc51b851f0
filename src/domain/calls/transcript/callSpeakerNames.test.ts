/*
 * Checks the names shown for the sides of a call, and how the labels stored on a transcript
 * segment are turned into them.
 */
import { exampleCall } from '../callRecord.fixture';
import { callSegmentDisplayName, callSpeakerNames } from './callSpeakerNames';

// A placeholder such as `Caller` or `Unknown` is no name, so the number is shown. A blank
// `ownerDisplayName` still takes precedence over the account's name and ends as `Owner`.
test.each([
  [{ name: ' Ana Ruiz ' }, 'Sam Lee', 'Sam', 'Ana Ruiz'],
  [{ name: 'Caller' }, undefined, 'Owner', '+12025550123'],
  [{ name: ' ', ownerDisplayName: ' Maya  Lind ' }, 'Sam Lee', 'Maya', '+12025550123'],
  [{ name: 'Unknown', ownerDisplayName: ' ' }, 'Sam Lee', 'Owner', '+12025550123'],
])('%j and owner %s', (fields, ownerName, owner, remote) => {
  expect(callSpeakerNames(exampleCall(fields), ownerName)).toEqual({
    owner,
    remote,
    assistant: 'Assistant',
    unknown: 'Speaker',
  });
});

const names = callSpeakerNames(exampleCall(), 'Sam');

// A label of the segment's own wins over its participants, blank labels are dropped, and the
// speaker's side is the last resort.
test.each([
  [{ speakerDisplayName: ' Caller ', participantLabels: ['You'] }, 'Ana Ruiz'],
  [{ speakerDisplayName: 'Dr. Ode' }, 'Dr. Ode'],
  [{ speakerDisplayName: ' ', participantLabels: ['You', ' ', 'Them'] }, 'Sam / Ana Ruiz'],
  [{ participantLabels: [' '] }, 'Assistant'],
  [{}, 'Assistant'],
])('a segment with %j', (labels, name) => {
  expect(callSegmentDisplayName({ speaker: 'assistant', ...labels }, names)).toBe(name);
});
