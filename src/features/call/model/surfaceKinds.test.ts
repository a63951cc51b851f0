/*
 * Checks which body and which dock the call surface picks. Each body case changes a few fields of
 * one base input, so a row shows just what makes the difference.
 */
import { bodyFor, dockFor, type BodyInputs, type CallBodyKind } from './surfaceKinds';

const roomy: BodyInputs = {
  stage: 'live',
  keypad: false,
  expanded: false,
  tight: false,
  hasSummary: true,
  transcriptShown: true,
  fitsTurns: true,
  transcriptHidden: false,
};
/**
 * The two flags go together: a live call's body reads `transcriptShown`, the other stages read
 * `transcriptHidden`.
 */
const hidden = { transcriptShown: false, transcriptHidden: true };

// Hiding doesn't empty every stage: an ended or dialing call still gets "recent" or "turns" with
// the transcript hidden.
test.each<[Partial<BodyInputs>, CallBodyKind]>([
  [{}, 'recent'],
  [{ keypad: true, ...hidden }, 'keypad'],
  [{ expanded: true, ...hidden }, 'none'],
  [{ expanded: true }, 'turns'],
  [{ fitsTurns: false, tight: true }, 'latest'],
  [{ fitsTurns: false }, 'turns'],
  [{ stage: 'request' }, 'recent'],
  [{ stage: 'request', fitsTurns: false }, 'summary'],
  [{ stage: 'request', hasSummary: false }, 'none'],
  [{ stage: 'request', hasSummary: false, expanded: true }, 'turns'],
  [{ stage: 'request', expanded: true, ...hidden }, 'none'],
  [{ stage: 'listening' }, 'recent'],
  [{ stage: 'listening', fitsTurns: false }, 'turns'],
  [{ stage: 'introducing' }, 'turns'],
  [{ stage: 'introducing', ...hidden }, 'none'],
  [{ stage: 'ended', ...hidden }, 'recent'],
  [{ stage: 'dialing', ...hidden }, 'turns'],
])('the body of %j is "%s"', (inputs, kind) => {
  expect(bodyFor({ ...roomy, ...inputs })).toBe(kind);
});

// `beat` changes the dock of an ended call alone; a live one stays "live" with it.
test('only an ended call that went well gets the check mark', () => {
  expect(dockFor('ended', { beat: true })).toBe('ended');
  expect(dockFor('ended', { beat: false })).toBe('end');
  expect(dockFor('live', { beat: true })).toBe('live');
});
