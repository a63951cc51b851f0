/*
 * Writes the explanations under the rules and the assistant switch. The rules footnote says first
 * what happens to an unanswered call, then either how competing groups are settled or that the
 * device is offline, and in a second paragraph which rows currently follow another. With the
 * assistant off, the first sentence instead says which calls still ring, sharing its wording with
 * the ringing lines.
 */
import { type CallRoutingSettings, type RingingCallers, ringingCallers } from '@/domain';
import { joinPresent } from '@/presentation';
import { type CallHandling, doNotDisturbLine, exceptDeclined } from './ringingLine';
import { ringsThroughLine } from './ruleOptions';
import type { RuleRow } from './ruleRows';

export const ownerCallAssistantFootnote =
  'Calls you answer or place start without the assistant. During a call, open Assistant and choose Take notes.';

export function assistantSwitchFootnote({ assistantEnabled }: CallRoutingSettings): string {
  return assistantEnabled
    ? 'Turn off and your assistant stops answering calls. Your rules are kept for when you turn it back on.'
    : 'Turn on and your assistant answers calls by these rules again.';
}

type Rules = CallHandling & {
  ownerAway: boolean;
  connected: boolean;
  rows: readonly RuleRow[];
};

/**
 * Sentences within the first paragraph are joined by a space; the note on followers is set apart
 * by a blank line and is absent when no row follows another.
 */
export function rulesFootnote(rules: Rules): string {
  const { connected } = rules;
  const sentences = [
    unansweredSentence(rules),
    connected
      ? 'The highest-priority matching contact group wins.'
      : 'Offline · Reconnect to change who it answers for.',
  ];
  return joinPresent([joinPresent(sentences, ' '), followsNote(rules.rows)], '\n\n');
}

/**
 * Do Not Disturb is tested first because only that sentence names who rings through. The other two
 * end with the exception for declined groups.
 */
function withoutAssistant(callers: RingingCallers, rules: Rules): string {
  if (callers === 'through') return `${doNotDisturbLine} ${ringsThroughLine(rules.audience)}`;
  const who = callers === 'known' ? 'Only callers in Contacts or a group' : 'Calls';
  return `${who} ring${exceptDeclined(rules)}`;
}

function unansweredSentence(rules: Rules): string {
  const { audience, routing } = rules;
  if (routing.assistantEnabled) {
    return audience === 'you'
      ? "If you don't pick up, your assistant takes the call."
      : 'If nobody picks up, the assistant takes the call.';
  }
  return `Your assistant isn't answering calls, so these rules wait. ${withoutAssistant(ringingCallers(rules), rules)}`;
}

function followsNote(rows: readonly RuleRow[]): string | undefined {
  // Rows that follow nothing contribute an empty array, which `flatMap` drops. The set names each
  // target once, in the order of the rows.
  const targets = new Set(rows.flatMap(({ follows }) => follows?.title ?? []));
  const parts = [...targets].map((target) => {
    const followers = rows.filter(({ follows }) => follows?.title === target);
    // One follower can need the plural verb too, when its `follows` is marked plural.
    const plural = followers.length > 1 || followers.some(({ follows }) => follows?.plural);
    const titles = followers.map(({ title }) => title);
    // The last title is joined with "and", the earlier ones with commas. Rows A, B and C that
    // follow X give "For now, A, B and C follow X."
    const named = joinPresent([titles.slice(0, -1).join(', '), titles.at(-1)], ' and ');
    return `${named} ${plural ? 'follow' : 'follows'} ${target}`;
  });
  return parts.length > 0 ? `For now, ${parts.join(', and ')}.` : undefined;
}
