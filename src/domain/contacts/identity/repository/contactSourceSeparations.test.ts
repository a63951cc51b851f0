/*
 * Checks what the owner may do about an open separation, depending on how far the device contact
 * in it can be seen. `documentWith` builds one document holding one separation, and each case
 * bends either the source or its connection before projecting it. The manual contact stays
 * untouched, so differences in the result come from the device side.
 */
import { source, stateOf } from '../identityState.fixture';
import type { ContactIdentitySourceRecord } from '../records/identityState';
import type { ContactConnection, ContactSourceDocument } from './contactSourceDocument';
import { projectContactSourceSeparations } from './contactSourceSeparations';

/**
 * Readable and read to a checkpoint, so an unavailable source counts as removed unless a case
 * changes this.
 */
const connection: ContactConnection = {
  id: 'connection',
  deviceId: 'phone',
  platform: 'android',
  generation: 1,
  permission: 'granted',
  status: 'active',
  checkpoint: '1',
};

/** A document in which a manual contact is separated from a device contact. */
function documentWith(
  device: Partial<ContactIdentitySourceRecord>,
  read: Partial<ContactConnection>,
): ContactSourceDocument {
  const contact = source(
    'device',
    {},
    {
      reference: {
        _tag: 'Device',
        platform: 'android',
        deviceId: 'phone',
        accountId: 'account',
        recordId: '1',
      },
      ...device,
    },
  );
  const separation = { id: 'cut', left: ['device'], right: ['manual'], cleared: false };
  return {
    version: 1,
    deviceBaseline: true,
    identity: stateOf([contact, source('manual')], {
      separations: [{ ...separation, origin: 'not-same', createdAt: 0 }],
    }),
    connections: [{ ...connection, ...read }],
    sourceLabels: [],
  };
}

const gone = { availability: 'unavailable' } as const;
const both = { left: ['device'], canRelink: true, canUndo: true };
const undoOnly = { ...both, canRelink: false };
const neither = { ...undoOnly, canUndo: false };

// A removed source leaves its side but blocks nothing, a hidden one stays listed and prevents only
// relinking, and a blocked one prevents both. The same unavailable source is removed under the
// plain connection, yet hidden once `permission` is "limited" or `checkpoint` is undefined,
// because its absence then proves nothing. A deleted source is removed even without a checkpoint.
test.each<[string, object, Partial<ContactIdentitySourceRecord>, Partial<ContactConnection>]>([
  ['that is there', both, {}, {}],
  ['that is gone from the address book', { ...both, left: [] }, gone, {}],
  ['outside the owner’s selection', undoOnly, {}, { permission: 'limited', visibleSourceIds: [] }],
  ['within it', both, {}, { permission: 'limited', visibleSourceIds: ['device'] }],
  ['not seen since access narrowed', undoOnly, gone, { permission: 'limited' }],
  ['not seen since access came back', undoOnly, gone, { checkpoint: undefined }],
  ['deleted', { ...both, left: [] }, { availability: 'deleted' }, { checkpoint: undefined }],
  ['whose access is withdrawn', neither, gone, { status: 'revoked' }],
  ['of a device that is unknown', neither, {}, { deviceId: 'other' }],
  ['that may be the owner', neither, { selfHint: true }, {}],
])('a device contact %s', (_, expected, device, read) => {
  expect(projectContactSourceSeparations(documentWith(device, read))).toEqual([
    { separationId: 'cut', right: ['manual'], ...expected },
  ]);
});

// The early return comes before the identity is projected, so the source's foreign `ownerId` plays
// no part.
test('without an open separation nothing is looked at', () => {
  const document = documentWith({ ownerId: 'other' }, {});
  const [cut] = document.identity.separations;
  const identity = { ...document.identity, separations: cut ? [{ ...cut, cleared: true }] : [] };
  expect(projectContactSourceSeparations({ ...document, identity })).toEqual([]);
});
