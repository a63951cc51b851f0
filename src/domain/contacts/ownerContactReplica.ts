import { isPlainObject } from '../base/plainObject';

/** Whether a contact entry of the workspace has the four texts that make it worth showing. */
export function isOwnerContactReplicaRecord(
  value: unknown,
): value is { id: string; name: string; detail: string; source: string } {
  return (
    isPlainObject(value) &&
    ['id', 'name', 'detail', 'source'].every((field) => typeof value[field] === 'string')
  );
}
