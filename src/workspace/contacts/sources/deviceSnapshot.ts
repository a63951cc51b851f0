import type { ContactsPermission } from '@/data';
import type { NativeContactRead } from '@/native';
import { ContactsAccessFailure, contactsAccessRefused } from '../contactsAccess';

export type SnapshotOptions = {
  read(): Promise<NativeContactRead>;
  permission(): Promise<ContactsPermission>;
  /** Whether the caller still wants the result. */
  current(): boolean;
  /** Forgets this device's sources in the document. */
  revoke(): Promise<unknown>;
  /** Drops every device contact that is shown. */
  purge(): void;
  observePermission(permission: ContactsPermission): Promise<void>;
};

/** Reads the address book. A read that fails or breaks off may mean that access is gone, so that is asked. */
export async function readDeviceContactSnapshot(
  options: SnapshotOptions,
): Promise<NativeContactRead> {
  let result: NativeContactRead;
  try {
    result = await options.read();
  } catch (failure) {
    if (options.current()) await probe(options);
    throw failure;
  }
  if (!result.truncated || !options.current()) return result;

  const permission = await probe(options);
  if (permission === undefined) return result;
  if (permission === 'blocked' || contactsAccessRefused(permission)) {
    throw new ContactsAccessFailure(permission);
  }
  return { ...result, permission };
}

/** The contacts leave the screen even when the document can't be written. */
export async function withdrawSources({
  revoke,
  purge,
}: Pick<SnapshotOptions, 'revoke' | 'purge'>): Promise<void> {
  try {
    await revoke();
  } finally {
    purge();
  }
}

async function probe(options: SnapshotOptions): Promise<ContactsPermission | undefined> {
  const permission = await options.permission().catch(() => undefined);
  if (permission && options.current()) await options.observePermission(permission);
  if (contactsAccessRefused(permission) && options.current()) await withdrawSources(options);
  return permission;
}
