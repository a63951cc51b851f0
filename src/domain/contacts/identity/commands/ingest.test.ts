/*
 * Checks how incoming contact records meet a source that is already known: which ones update it,
 * which change nothing and which are refused. Each case runs the whole Ingest command on a state
 * that holds the one source 'a' at revision 2, so revision 3 is newer and revision 1 is older.
 */
import { apply, refusal, source, stateOf } from '../identityState.fixture';
import type { ContactIdentitySourceRecord } from '../records/identityState';

const known = source('a', { displayName: 'Ann', phones: ['+14155550100'] }, { revision: 2 });
const reference = known.reference;

function ingest(...records: ContactIdentitySourceRecord[]) {
  return apply(stateOf([known]), { _tag: 'Ingest', records }).state;
}

test('a known contact that comes under another id keeps its identity and answers to both', () => {
  const state = ingest(
    source('b', { displayName: 'Anna' }, { reference, revision: 3, createdAt: 9 }),
  );
  // The new data replaces the old whole, so Ann's phone is gone. The id 'a' and the first-seen
  // time stay, and the 9 that came with the record is ignored.
  expect(state.sources).toEqual([
    { ...known, revision: 3, data: source('', { displayName: 'Anna' }).data },
  ]);
  expect(state.sourceAliases).toEqual([{ aliasId: 'b', sourceId: 'a' }]);
  const { projection } = apply(state, { _tag: 'SetSelf', sourceIds: ['b'], value: 'me' });
  expect(projection.me).toEqual(['a']);
});

test('the same record again changes nothing, whatever the order of its fields', () => {
  const { data, ...rest } = known;
  const state = stateOf([known]);
  // An undefined field and another field order don't count as a difference, so the source remains
  // the same object.
  const again = apply(state, { _tag: 'Ingest', records: [{ data, selfHint: undefined, ...rest }] });
  expect(again.state.sources[0]).toBe(known);
});

test('what is gone keeps no data, even when the record still has some', () => {
  const gone = { ...known, revision: 3, availability: 'unavailable' as const };
  expect(ingest(gone).sources).toEqual([{ ...gone, data: source('').data }]);
});

// The fields are laid over the known record, so what a row leaves out still matches it. The last
// 'SourceConflict' row has a new id and reference but still carries the anchor of 'a'.
test.each<[string, Partial<ContactIdentitySourceRecord>, string]>([
  [
    'other content of the same revision',
    { data: source('', { displayName: 'Bob' }).data },
    'SourceRevisionConflict',
  ],
  ['an older revision', { revision: 1 }, 'SourceRevisionConflict'],
  ['another scope', { scope: 'cloud', revision: 3 }, 'SourceRevisionConflict'],
  [
    'another contact under a known id',
    { reference: { _tag: 'Manual', contactId: 'x' } },
    'SourceConflict',
  ],
  [
    'a new contact with a known anchor',
    { id: 'x', reference: { _tag: 'Manual', contactId: 'x' } },
    'SourceConflict',
  ],
  ['a contact of another owner', { ownerId: 'other' }, 'WrongOwner'],
])('%s is refused', (_, fields, reason) => {
  expect(() => ingest({ ...known, ...fields })).toThrow(refusal(reason as 'SourceConflict'));
});
