/*
 * Holds the wording of the rule options and the logic that decides which of them can be picked.
 * The wordings table is keyed by option and then by audience, so the same option can speak of you
 * or of members. listedOptions sets the display order, and groupChoices is the part of it that a
 * group may store. ruleForOption turns a picked option into rule fields, while optionChoices turns
 * options into menu or page entries with a reason on the closed ones.
 */
import type { GroupRule } from '@/domain';
import { ruleOptionLabels } from '@/presentation';

/** Whom a call rings: the owner, or the members of a shared account. */
export type Audience = 'you' | 'members';

/**
 * 'at-once' is added by hand because it has no entry in ruleOptionLabels; its labels are written
 * out in wordings.
 */
export type RuleOption = keyof typeof ruleOptionLabels | 'at-once';

type Wording = { label: string; description: string; short: string };

const declining: Wording = {
  label: ruleOptionLabels.decline,
  description: 'Nobody is rung.',
  short: 'Nobody is rung.',
};

const olderChoice = 'Saved before these choices. Pick one to replace it.';
const answering: Wording = {
  label: ruleOptionLabels['assistant-only'],
  description: olderChoice,
  short: olderChoice,
};

/**
 * The Record type makes the compiler demand both audiences for every option, so a new option can't
 * be added without its words.
 */
const wordings: Record<RuleOption, Record<Audience, Wording>> = {
  'me-then-assistant': {
    you: {
      label: ruleOptionLabels['me-then-assistant'],
      description: "Rings you first. If you don't pick up, the assistant answers.",
      short: 'Rings you, then the assistant.',
    },
    members: {
      label: 'Members, then assistant',
      description: 'Rings members first. If nobody picks up, the assistant answers.',
      short: 'Rings members, then the assistant.',
    },
  },
  'at-once': {
    you: {
      label: 'Me and assistant at once',
      description: 'Rings you while the assistant finds out why.',
      short: 'Rings you while it finds out why.',
    },
    members: {
      label: 'Members and assistant at once',
      description: 'Rings members while the assistant finds out why.',
      short: 'Rings members while it finds out why.',
    },
  },
  'assistant-screens': {
    you: {
      label: ruleOptionLabels['assistant-screens'],
      description: 'The assistant finds out why, then handles it or brings you in.',
      short: 'Finds out why, then handles it or brings you in.',
    },
    members: {
      label: ruleOptionLabels['assistant-screens'],
      description: 'The assistant finds out why, then handles it or brings someone in.',
      short: 'Finds out why, then handles it or brings someone in.',
    },
  },
  'assistant-if-busy': {
    you: {
      label: ruleOptionLabels['assistant-if-busy'],
      description: "Rings you if you're available; otherwise the assistant answers.",
      short: "Rings you if you're available.",
    },
    members: {
      label: ruleOptionLabels['assistant-if-busy'],
      description: 'Rings members who are available; otherwise the assistant answers.',
      short: 'Rings members who are available.',
    },
  },
  decline: { you: declining, members: declining },
  'assistant-only': { you: answering, members: answering },
};

/**
 * The order here is the order on screen. 'assistant-only' is left out because it is shown just
 * where it is already the current option.
 */
const listedOptions: readonly RuleOption[] = [
  'me-then-assistant',
  'at-once',
  'assistant-screens',
  'assistant-if-busy',
  'decline',
];

/**
 * 'at-once' is listed but can't be stored, so code that offers real choices must use this list and
 * not listedOptions.
 */
export const groupChoices = listedOptions.filter((id) => id !== 'at-once');

const atOnceReason = (audience: Audience) =>
  `Not available yet. Zandle can't ring ${audience} and the assistant at the same time.`;

/**
 * Worded for the owner alone. The reason key exists on the 'at-once' entry only, since spreading
 * false adds nothing.
 */
export const ruleOptions = listedOptions.map((id) => {
  const { label, description } = wordings[id].you;
  return { id, label, description, ...(id === 'at-once' && { reason: atOnceReason('you') }) };
});

export function optionLabel(option: RuleOption, audience: Audience = 'you'): string {
  return wordings[option][audience].label;
}

export function ringsThroughLine(audience: Audience): string {
  return `Only groups set to ${optionLabel('me-then-assistant', audience)} ring ${audience}.`;
}

/**
 * Gives just the fields that the option decides. 'me-then-assistant' yields ring with
 * ringThroughDnd true, and 'assistant-if-busy' yields ring with false. The blocked and screen
 * results carry no ringThroughDnd, so a caller that must clear an older true has to supply false
 * itself, as groupRuleChange does.
 */
export function ruleForOption(option: RuleOption): Partial<GroupRule> {
  if (option === 'decline') return { incoming: 'blocked' };
  if (option === 'assistant-screens') return { incoming: 'screen' };
  return { incoming: 'ring', ringThroughDnd: option === 'me-then-assistant' };
}

export type OptionChoice = {
  id: RuleOption;
  label: string;
  detail: string;
  selected: boolean;
  disabled: boolean;
};

/** Every option, those that can't be picked with their reason. A menu has room for fewer words. */
export function optionChoices(
  current: RuleOption,
  allowed: readonly RuleOption[],
  { title }: { title?: string } = {},
  audience: Audience = 'you',
  mode: 'full' | 'menu' = 'full',
): OptionChoice[] {
  const inMenu = mode === 'menu';
  // The 'at-once' reason comes first because it holds whatever the title. Without a title there is
  // no reason to give, and the entry falls back to its usual wording.
  function reason(id: RuleOption): string | undefined {
    if (id === 'at-once') return inMenu ? 'Not available yet' : atOnceReason(audience);
    if (!title) return undefined;
    return inMenu ? `Not for ${title} yet` : `Not available for ${title} yet.`;
  }
  // An older saved choice is put on top so that the current option is visible; it disappears once
  // another is picked.
  const ids = current === 'assistant-only' ? [current, ...listedOptions] : listedOptions;
  return ids.map((id) => {
    const { label, description, short } = wordings[id][audience];
    const selected = id === current;
    // An option must be storable and also allowed by the caller. 'assistant-only' is not in
    // groupChoices, so it is disabled even when it is selected.
    const disabled = !(groupChoices.some((choice) => choice === id) && allowed.includes(id));
    // The selected entry keeps its own description although it may be disabled, because it tells
    // what is in force now.
    const refusal = disabled && !selected ? reason(id) : undefined;
    return { id, label, detail: refusal ?? (inMenu ? short : description), selected, disabled };
  });
}
