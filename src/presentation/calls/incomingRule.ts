import type { GroupRule, LiveCallRecord } from '@/domain';

/** What may happen when someone calls, in the words of the personal account. */
export const ruleOptionLabels = {
  'me-then-assistant': 'Me, then assistant',
  'assistant-screens': 'Assistant screens',
  'assistant-if-busy': 'Assistant if busy',
  decline: 'Decline quietly',
  /** Saved before the other choices existed. */
  'assistant-only': 'Assistant answers',
};

/** How an account stands under Do Not Disturb, wherever its state is named in a line. */
export const doNotDisturbState = "Do Not Disturb · Calls don't ring";

export function optionForRule(
  rule: Pick<GroupRule, 'ringThroughDnd'> & { incoming: string },
): keyof typeof ruleOptionLabels {
  if (rule.incoming === 'blocked') return 'decline';
  if (rule.incoming === 'screen') return 'assistant-screens';
  if (rule.incoming === 'assistant_only') return 'assistant-only';
  return rule.ringThroughDnd ? 'me-then-assistant' : 'assistant-if-busy';
}

/** The rule as it stood when the call arrived. */
export function savedIncomingRuleLabel(saved: LiveCallRecord['incomingRule']): string | undefined {
  if (saved?.version !== 1) return undefined;
  const { group, caller } = saved;
  if (group) return `${group.name} · ${ruleOptionLabels[optionForRule(group.rule)]}`;
  return caller === 'unknown' ? 'Unknown caller' : 'Other contacts';
}
