// Only a service runs this, never the app.

import { z } from 'zod';

export const ownerDatabaseTokenExpiresInSeconds = 900;

export const OwnerSchemaVersion = z.string().regex(/^[0-9a-f]{64}$/);

/** What the service answers once an owner has a database of their own. */
export const OwnerDataProvisionResponse = z.object({
  databaseName: z.string().regex(/^owner-[0-9a-f]{47}$/),
  databaseUrl: z.string().regex(/^libsql:\/\/[^/\s]+$/),
  token: z.string().min(1),
  expiresInSeconds: z.literal(ownerDatabaseTokenExpiresInSeconds),
  schemaVersion: OwnerSchemaVersion,
  ownerProfileName: z.string().min(1).optional(),
  initialCallRecordingMode: z.literal('none').optional(),
});
export type OwnerDataProvisionResponse = z.infer<typeof OwnerDataProvisionResponse>;
