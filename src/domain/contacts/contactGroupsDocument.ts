/*
 * Reads contact group documents from unknown values and brings them into one tidy form. Reading
 * what is stored falls back to the default groups, while accepting a new document throws
 * ContactGroupsRejected with a message. Both decode first and then normalize, but only acceptance
 * goes on to demand filled, distinct names and distinct ids. Grants for brief items are pruned
 * separately, on a document that is already decoded.
 */
import { decode } from '../base/record';
import { sameData } from '../base/sameData';
import { taggedError } from '../base/taggedError';
import {
  type ContactGroup,
  ContactGroups,
  defaultContactGroups,
  effectiveGroupRule,
  seededClientsId,
} from './contactGroups';

export class ContactGroupsRejected extends taggedError('ContactGroupsRejected')<{
  message: string;
}> {}

export function normalizeContactGroups(document: ContactGroups): ContactGroups {
  return {
    groups: withClientsName(document.groups).map(({ id, name, rule, numbers }) => ({
      id,
      name: name.trim(),
      rule: effectiveGroupRule(rule),
      numbers: [...new Set(numbers)],
    })),
  };
}

/** Gives the "VIP" group of older accounts its present name, unless another group has that. */
function withClientsName(groups: readonly ContactGroup[]): readonly ContactGroup[] {
  const vip = groups.find(({ id, name }) => id === seededClientsId && name.trim() === 'VIP');
  if (!vip) return groups;
  // Renaming here would give two groups the same name. So the old group keeps its name if it has
  // numbers, which would otherwise be lost, and is dropped if it has none.
  if (groups.some(({ name }) => nameKey(name) === 'clients')) {
    return vip.numbers.length > 0 ? groups : groups.filter((group) => group !== vip);
  }
  return groups.map((group) => (group === vip ? { ...vip, name: 'Clients' } : group));
}

function nameKey(name: string): string {
  return name.trim().toLowerCase();
}

export function storedContactGroups(value: unknown): ContactGroups {
  const document = decode(ContactGroups, value);
  return document ? normalizeContactGroups(document) : defaultContactGroups;
}

export function acceptContactGroups(value: unknown): ContactGroups {
  const decoded = decode(ContactGroups, value);
  if (!decoded) {
    throw new ContactGroupsRejected({ message: "Check each group's name and rules." });
  }
  // The checks below must see the normalized names: '   ' passes the schema's minimum of one
  // character and becomes empty only here.
  const document = normalizeContactGroups(decoded);
  const { groups } = document;
  if (groups.some(({ name }) => name === '')) {
    throw new ContactGroupsRejected({ message: 'Give every group a name.' });
  }
  // Names are compared without case, so 'Work' and 'work ' share the key 'work': one key for two
  // groups, and the document is refused.
  if (new Set(groups.map(({ name }) => nameKey(name))).size < groups.length) {
    throw new ContactGroupsRejected({ message: 'Each group needs its own name.' });
  }
  if (new Set(groups.map(({ id }) => id)).size < groups.length) {
    throw new ContactGroupsRejected({ message: 'Each group needs its own identity.' });
  }
  return document;
}

/** Takes back what groups may hear of brief items that are gone. */
export function keepBriefGrants(
  document: ContactGroups,
  briefItemKeys: readonly string[],
): ContactGroups {
  const groups = document.groups.map((group) => ({
    ...group,
    rule: {
      ...group.rule,
      disclosure: group.rule.disclosure.filter((key) => briefItemKeys.includes(key)),
    },
  }));
  // The map above builds new objects even when no key was removed, so the comparison is by content
  // and hands back the old document if nothing changed.
  return sameData(groups, document.groups) ? document : { ...document, groups };
}
