/*
 * Exercises migrateContactConnection on documents with no, one or several earlier sources and
 * connections for the device's platform. The helpers build contacts that differ in device but
 * share account and record, so that moving them to one connection makes their references equal and
 * folds them. The expectations then follow the merged id through sources, aliases, separations,
 * decisions, labels and the connection.
 */
import { source, stateOf } from '../identityState.fixture';
import type { ContactIdentityState } from '../records/identityState';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import { migrateContactConnection } from './migrateContactConnection';

const device = { deviceId: 'new phone', platform: 'android' } as const;
/**
 * The same id as in documentWith, so expected values hold whether the connection id was stored or
 * newly made.
 */
const newId = () => 'made';

function contact(
  id: string,
  deviceId: string,
  displayName: string,
  createdAt: number,
  revision = 1,
) {
  return source(
    id,
    { displayName },
    {
      createdAt,
      revision,
      reference: { _tag: 'Device', platform: 'android', deviceId, accountId: 'a', recordId: '1' },
    },
  );
}

function connection(id: string, fields: Partial<ContactConnection> = {}): ContactConnection {
  return { id, deviceId: id, platform: 'android', generation: 1, permission: 'granted', ...fields };
}

/**
 * Each label names its source, which shows whose label remains after a fold.
 */
function documentWith(
  identity: ContactIdentityState,
  connections: ContactConnection[],
): ContactSourceDocument {
  return {
    version: 1,
    deviceBaseline: true,
    connectionId: 'made',
    identity,
    connections,
    sourceLabels: identity.sources.map(({ id }) => ({ sourceId: id, label: `Label of ${id}` })),
  };
}

test('a first device begins without anything to go on', () => {
  const { document, connection: made } = migrateContactConnection(
    { ...documentWith(stateOf([]), []), connectionId: undefined },
    device,
    newId,
  );
  expect(made).toEqual({
    ...connection('made', device),
    permission: 'unavailable',
    status: 'idle',
  });
  expect(document).toMatchObject({ connectionId: 'made', connections: [made] });
  // The second run finds the connection made by the first: its generation rises from 1 to 2, while
  // the identity stays the very same object.
  const again = migrateContactConnection(document, device, newId);
  expect(again.connection).toEqual({ ...made, generation: 2 });
  expect(again.document.identity).toBe(document.identity);
});

test('nothing is put in order anew when nothing moves', () => {
  // The fold creates a collator just before it sorts, so an uncalled spy proves that it returned
  // early.
  const compared = jest.spyOn(Intl, 'Collator');
  const identity = stateOf([contact('b', 'made', 'Ben', 1), source('a')]);
  const { document } = migrateContactConnection(documentWith(identity, []), device, newId);
  expect(document.identity).toBe(identity);
  expect(compared).not.toHaveBeenCalled();
  compared.mockRestore();
});

// 'early' has the lower creation time and gives the id, while 'late' has the higher checkpoint, 20
// against 10, and gives the content.
test('a contact read through two devices becomes one, as it was read last', () => {
  const other = source('other');
  const before = documentWith(
    stateOf([contact('late', 'tablet', 'Ann', 5), contact('early', 'phone', 'Anna', 2, 4), other], {
      separations: [
        { id: '1', left: ['late'], right: ['other'], cleared: false, origin: 'undo', createdAt: 0 },
        { id: '2', left: ['late'], right: ['early'], cleared: false, origin: 'undo', createdAt: 0 },
      ],
      selfDecisions: [
        { sourceId: 'late', value: 'not-me', revision: 2 },
        { sourceId: 'early', value: 'me', revision: 1 },
      ],
    }),
    [
      connection('phone', { checkpoint: '10', generation: 7 }),
      connection('tablet', { checkpoint: '20', permission: 'limited', visibleSourceIds: ['late'] }),
      connection('mac', { platform: 'macos' }),
    ],
  );
  const { document, connection: made } = migrateContactConnection(before, device, newId);
  const { identity } = document;
  expect(identity.revision).toBe(1);
  // The name 'Ann' comes from 'late'; the creation time 2 and the higher revision 4 come from
  // 'early'.
  expect(identity.sources).toEqual([other, contact('early', 'made', 'Ann', 2, 4)]);
  expect(identity.sourceAliases).toEqual([{ aliasId: 'late', sourceId: 'early' }]);
  expect(identity.anchors.map(({ id }) => id)).toEqual(['anchor-early', 'anchor-other']);
  // Separation 2 would have 'early' on both sides after the fold, so it is dropped.
  expect(identity.separations).toMatchObject([{ id: '1', left: ['early'], right: ['other'] }]);
  // Both decisions now concern 'early', and the one with the higher revision remains.
  expect(identity.selfDecisions).toEqual([{ sourceId: 'early', value: 'not-me', revision: 2 }]);
  expect(document.sourceLabels).toEqual([
    { sourceId: 'early', label: 'Label of early' },
    { sourceId: 'other', label: 'Label of other' },
  ]);
  // The generation is the highest earlier one, 7, plus one. Permission, checkpoint and visible ids
  // come from 'tablet', the last in the list, with 'late' renamed to 'early'.
  expect(made).toEqual({
    ...connection('made', device),
    generation: 8,
    permission: 'limited',
    status: 'active',
    checkpoint: '20',
    visibleSourceIds: ['early'],
  });
  expect(document.connections).toEqual([before.connections[2], made]);
});

// 'b' has the higher revision and its connection is listed last, yet its checkpoint 10 is below
// 20, so neither its name nor its revision 9 is taken.
test('what was read earlier doesn’t replace what was read later', () => {
  const identity = stateOf([contact('a', 'phone', 'Ann', 1), contact('b', 'tablet', 'Old', 2, 9)]);
  const connections = [
    connection('phone', { checkpoint: '20' }),
    connection('tablet', { checkpoint: '10' }),
  ];
  const { document } = migrateContactConnection(documentWith(identity, connections), device, newId);
  expect(document.identity.sources).toEqual([contact('a', 'made', 'Ann', 1)]);
});
