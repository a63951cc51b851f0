import { z } from 'zod';
import { textLimit } from '../base/textLimit';

import { isE164Number } from '../base/e164';
import { changedNumbers, NumberList } from '../base/numberList';
import { sameData } from '../base/sameData';
import { AssistantModelChoice } from '../calls/assistant/assistantModels';

/** Names a contact group, a brief item or another thing that the owner lists in settings. */
export const ShortKey = z.string().regex(/^[a-z0-9][a-z0-9_-]{0,39}$/);

/** What happens when a member of a group calls. */
export const GroupIncomingBehavior = z.enum(['ring', 'screen', 'assistant_only', 'blocked']);
export type GroupIncomingBehavior = z.infer<typeof GroupIncomingBehavior>;

/** What the assistant does for them while the owner is away: handle the call, or take a message. */
export const GroupAwayHandling = z.enum(['handle', 'intake']);
export type GroupAwayHandling = z.infer<typeof GroupAwayHandling>;

export const GroupRule = z.object({
  assistantModels: AssistantModelChoice.optional(),
  incoming: GroupIncomingBehavior,
  whenAway: GroupAwayHandling,
  /** Keys of the owner's brief items that the assistant may tell these callers. */
  disclosure: z.array(ShortKey).max(20),
  ringThroughDnd: z.boolean(),
});
export type GroupRule = z.infer<typeof GroupRule>;

export const ContactGroup = z.object({
  id: ShortKey,
  name: z.string().min(1).check(textLimit(40)),
  rule: GroupRule,
  numbers: NumberList,
});
export type ContactGroup = z.infer<typeof ContactGroup>;

/** The owner's groups in the owner's order: a caller's first group gives the rule. */
export const ContactGroups = z.object({ groups: z.array(ContactGroup).max(20) });
export type ContactGroups = z.infer<typeof ContactGroups>;

/** The group that new accounts find named "Clients". Older ones have it as "VIP". */
export const seededClientsId = 'vip';

export const defaultContactGroups: ContactGroups = {
  groups: [
    seededGroup('family', 'Family', 'handle'),
    seededGroup('work', 'Work', 'intake'),
    seededGroup(seededClientsId, 'Clients', 'handle'),
  ],
};

function seededGroup(id: string, name: string, whenAway: GroupAwayHandling): ContactGroup {
  const rule: GroupRule = { incoming: 'ring', whenAway, disclosure: [], ringThroughDnd: false };
  return { id, name, rule, numbers: [] };
}

/**
 * The rule without the settings that have no effect beside its others. What a newer app has stored
 * in it, words too, stays as it is.
 */
export function effectiveGroupRule(rule: GroupRule): GroupRule {
  const blocked = rule.incoming === 'blocked';
  const whenAway = blocked ? 'intake' : rule.whenAway;
  const effective: GroupRule = {
    ...rule,
    whenAway,
    disclosure: whenAway === 'intake' ? [] : [...new Set(rule.disclosure)],
    ringThroughDnd: rule.ringThroughDnd && !blocked && rule.incoming !== 'assistant_only',
  };
  return sameData(effective, rule) ? rule : effective;
}

/** Adds numbers to a group or takes them out. */
export function setGroupMembership(
  document: ContactGroups,
  groupId: string,
  numbers: readonly string[],
  add: boolean,
): ContactGroups {
  const groups = document.groups.map((group) =>
    group.id === groupId
      ? { ...group, numbers: changedNumbers(group.numbers, numbers, add) }
      : group,
  );
  return sameData(groups, document.groups) ? document : { ...document, groups };
}

export function groupsForNumber(
  document: ContactGroups,
  number: string | undefined,
): ContactGroup[] {
  if (!isE164Number(number)) return [];
  return document.groups.filter((group) => group.numbers.includes(number));
}

/** The rule for a caller who is in several groups, given in the owner's order. */
export function mergeGroupRules(rules: readonly GroupRule[]): GroupRule | undefined {
  return rules[0] && effectiveGroupRule(rules[0]);
}
