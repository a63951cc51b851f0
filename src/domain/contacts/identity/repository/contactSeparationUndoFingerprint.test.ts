/*
 * Fixes the stored form of the undo fingerprint and checks which changes alter it. Ann's sources a
 * and b are one person through their phone number, c is somebody else and d stands apart. The
 * second command separates a from c, and the later tests branch off from that state.
 */
import { apply, source, stateOf } from '../identityState.fixture';
import type { ContactIdentityState } from '../records/identityState';
import { contactSeparationUndoFingerprint } from './contactSeparationUndoFingerprint';

const ann = { displayName: 'Ann', phones: ['+14155550100'] };
const joined = apply(
  stateOf([source('b', ann), source('a', ann), source('c'), source('d')], {
    sourceAliases: [{ aliasId: 'a2', sourceId: 'a' }],
    selfDecisions: [{ sourceId: 'c', value: 'not-me', revision: 0 }],
  }),
  { _tag: 'PreferAnchor', anchorId: 'anchor-a' },
);
const { state } = apply(joined.state, { _tag: 'Separate', left: ['a'], right: ['c'] });

function fingerprint(after: ContactIdentityState) {
  return contactSeparationUndoFingerprint(after, 'separation:command-2');
}

test('the text is stored, so its form is fixed', () => {
  // Source b is in the text because it shares a person with a, while d is missing. The anchor that
  // was never preferred shows null, since JSON writes undefined in an array that way.
  expect(fingerprint(state)).toBe(
    '{"sources":[{"id":"b","revision":1},{"id":"a","revision":1},{"id":"c","revision":1}],' +
      '"people":[{"id":"anchor-a","sourceIds":["a","b"],"anchorIds":["anchor-a","anchor-b"]},' +
      '{"id":"anchor-c","sourceIds":["c"],"anchorIds":["anchor-c"]}],' +
      '"anchors":[["anchor-b","b",1,null],["anchor-a","a",1,1],["anchor-c","c",1,null]],' +
      '"aliases":[["a2","a"]],' +
      '"assertions":[["automatic:1:[\\"a\\",\\"b\\"]","a","b","automatic",false,1,1,1,["a"],["b"]]],' +
      '"separations":[["separation:command-2",["a"],["c"],false,"not-same",2]],' +
      '"selfDecisions":[["c","not-me",0]]}',
  );
});

test('it tells what happens around the separation, and nothing else', () => {
  const elsewhere = apply(state, { _tag: 'SetSelf', sourceIds: ['d'], value: 'me' });
  expect(fingerprint(elsewhere.state)).toBe(fingerprint(state));
  // Anchor b belongs to the person on the left side, so its preference counts.
  const nearby = apply(state, { _tag: 'PreferAnchor', anchorId: 'anchor-b' });
  expect(fingerprint(nearby.state)).not.toBe(fingerprint(state));

  const separationId = 'separation:command-2';
  // A cleared separation has no fingerprint, as there is nothing left to undo.
  expect(
    fingerprint(apply(state, { _tag: 'ClearSeparation', separationId }).state),
  ).toBeUndefined();
});
