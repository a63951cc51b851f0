import { z } from 'zod';

export const CONTACT_RESYNC_INTERVAL_MS = 6 * 60 * 60 * 1000;
const FIRST_RETRY_MS = 15 * 60 * 1000;
export const MOST_RESYNC_FAILURES = 6;

export const ContactsPermission = z.enum([
  'undetermined',
  'granted',
  'limited',
  'denied',
  'restricted',
  'unavailable',
  'blocked',
]);
export type ContactsPermission = z.infer<typeof ContactsPermission>;

export const ContactResyncRecord = z.object({
  attemptedAt: z.number(),
  /** Attempts in a row that didn't get to their end. */
  failures: z.number(),
  permission: ContactsPermission.optional(),
});
export type ContactResyncRecord = z.infer<typeof ContactResyncRecord>;

export type ContactResyncOptions = {
  /** The owner asked for it. */
  explicit?: boolean;
  permission?: ContactsPermission;
  /** What the contact source recorded of its last read; they count until a record is stored. */
  previous?: ContactsPermission;
  checkpoint?: string | number;
};

export function isResyncDue(
  record: ContactResyncRecord,
  { explicit, permission }: ContactResyncOptions,
  now: number,
): boolean {
  const { attemptedAt, failures } = record;
  if (explicit || (permission !== undefined && permission !== record.permission)) return true;
  if (attemptedAt <= 0 || attemptedAt > now) return true;
  const retryMs = failures > 0 ? FIRST_RETRY_MS * 2 ** (failures - 1) : Infinity;
  return now - attemptedAt >= Math.min(retryMs, CONTACT_RESYNC_INTERVAL_MS);
}

export function contactsAccessWithdrawn(permission: ContactsPermission): boolean {
  return permission === 'denied' || permission === 'restricted' || permission === 'undetermined';
}

/** Only an address book that was read before is read again without the owner asking. */
export function contactForegroundPlan({
  source,
  cachedContacts,
  permission,
}: {
  source: { deviceBaseline: boolean; needsRefresh?: boolean } | null | undefined;
  /** How many device contacts are saved. */
  cachedContacts: number;
  permission: ContactsPermission;
}): 'throttled' | 'none' {
  const wasRead = source?.deviceBaseline || source?.needsRefresh || cachedContacts > 0;
  return wasRead && permission !== 'unavailable' ? 'throttled' : 'none';
}
