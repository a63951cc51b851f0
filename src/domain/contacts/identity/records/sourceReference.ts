import { z } from 'zod';
import { DevicePlatform, Id } from './values';

const GoogleReference = z.object({
  _tag: z.literal('Google'),
  connectionId: Id,
  contactId: Id,
  resourceNames: z.array(z.string()),
  etag: z.string().optional(),
});

const DeviceReference = z.object({
  _tag: z.literal('Device'),
  platform: DevicePlatform,
  /** The connection through which the address book was read, or the device itself in older records. */
  deviceId: Id,
  accountId: Id,
  recordId: Id,
  sourceId: z.string().optional(),
});

/** A contact that the service itself keeps. */
const ManualReference = z.object({ _tag: z.literal('Manual'), contactId: Id });

/** Where a contact source lives. */
export const ContactIdentitySourceReference = z.discriminatedUnion('_tag', [
  GoogleReference,
  DeviceReference,
  ManualReference,
]);
export type ContactIdentitySourceReference = z.infer<typeof ContactIdentitySourceReference>;

export function googleContactSourceId(connectionId: string, contactId: string): string {
  return `google:${JSON.stringify([connectionId, contactId])}`;
}

export function manualContactSourceId(contactId: string): string {
  return `manual:${contactId}`;
}

/** Two references with one key are the same contact in the same place. */
export function referenceKey(reference: ContactIdentitySourceReference): string {
  switch (reference._tag) {
    case 'Google':
      return JSON.stringify(['Google', reference.connectionId, reference.contactId]);
    case 'Device':
      return JSON.stringify([
        'Device',
        reference.platform,
        reference.deviceId,
        reference.accountId,
        reference.recordId,
      ]);
    case 'Manual':
      return JSON.stringify(['Manual', reference.contactId]);
  }
}
