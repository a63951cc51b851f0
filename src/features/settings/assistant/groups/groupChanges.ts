import {
  type ContactGroup,
  type ContactGroups,
  effectiveGroupRule,
  type GroupRule,
  seededClientsId,
  uniqueShortKey,
} from '@/domain';
import { requireSeen } from '../saves/reviewedText';

// A change runs again on a newer document after a conflict, so it reads nothing but its argument.
// What a newer app has stored beside the fields known here stays: the document is saved as a whole.

export type GroupsChange = (document: ContactGroups) => ContactGroups;
export type GroupEdit = (group: ContactGroup) => ContactGroup;

export function addGroup(name: string): GroupsChange {
  return (document) => {
    const { groups } = document;
    const id = uniqueShortKey(name, [seededClientsId, ...groups.map((group) => group.id)]);
    const rule: GroupRule = {
      incoming: 'ring',
      whenAway: 'intake',
      disclosure: [],
      ringThroughDnd: false,
    };
    return { ...document, groups: [...groups, { id, name: name.trim(), rule, numbers: [] }] };
  };
}

export function changeGroup(id: string, edit: GroupEdit): GroupsChange {
  return (document) => ({
    ...document,
    groups: document.groups.map((group) => (group.id === id ? edit(group) : group)),
  });
}

export function removeGroup(id: string): GroupsChange {
  return (document) => ({
    ...document,
    groups: document.groups.filter((group) => group.id !== id),
  });
}

export function raiseGroup(id: string): GroupsChange {
  return (document) => {
    const groups = [...document.groups];
    const index = groups.findIndex((group) => group.id === id);
    if (index < 1) return document;
    groups.splice(index - 1, 0, ...groups.splice(index, 1));
    return { ...document, groups };
  };
}

/** Takes only the order. Groups that it doesn't know go last. */
export function orderGroups(order: readonly ContactGroup[]): GroupsChange {
  const places = new Map(order.map(({ id }, index) => [id, index]));
  return (document) => {
    const { groups } = document;
    const place = ({ id }: ContactGroup) => places.get(id) ?? Math.max(groups.length, order.length);
    return { ...document, groups: groups.toSorted((one, other) => place(one) - place(other)) };
  };
}

export function setGroupRule(fields: Partial<GroupRule>): GroupEdit {
  return (group) => ({ ...group, rule: effectiveGroupRule({ ...group.rule, ...fields }) });
}

export function allowBriefItem(key: string, allowed: boolean): GroupEdit {
  return (group) => {
    const granted = group.rule.disclosure;
    const disclosure = allowed
      ? [...new Set([...granted, key])]
      : granted.filter((other) => other !== key);
    return { ...group, rule: { ...group.rule, disclosure } };
  };
}

export function renameGroup(value: string, shown: string): GroupEdit {
  return (group) => {
    if (group.name === value) return group;
    requireSeen(group.name, shown);
    return { ...group, name: value || group.name };
  };
}
