/*
 * Builds the five caller rows of the rules page from two stored documents, and turns a choice on a
 * row back into a change of one of them. Clients is stored as a contact group, while the other
 * rows are derived from the routing flags assistantFirst and triageEnabled. Rows without choices
 * of their own name the row they follow. Changes are returned as functions of the stored document,
 * so the caller decides when they are applied and saved.
 */
import type { CallRoutingSettings, ContactGroups } from '@/domain';
import { optionForRule } from '@/presentation';
import { addGroup, changeGroup, type GroupsChange, setGroupRule } from '../groups/groupChanges';
import { clientsGroup } from '../groups/storedGroups';
import {
  type Audience,
  groupChoices,
  optionLabel,
  ruleForOption,
  type RuleOption,
} from './ruleOptions';

export type RuleRowId = 'favourites' | 'clients' | 'other' | 'unknown' | 'spam';

/** One kind of caller, and what happens when they call. */
export type RuleRow = {
  id: RuleRowId;
  title: string;
  option: RuleOption;
  optionLabel: string;
  /** None for a row that can't be changed. */
  choices: readonly RuleOption[];
  count?: number;
  /**
   * The row whose option this one copies; plural tells whether this row's own title takes a plural
   * verb, as in "Favorites follow" but "Unknown follows".
   */
  follows?: { title: string; plural: boolean };
};

type Rules = {
  groups: ContactGroups;
  routing: CallRoutingSettings;
  audience?: Audience;
  counts?: Partial<Record<RuleRowId, number>>;
};

/**
 * The routing flags are booleans, so these rows have two possible options: true is
 * 'assistant-screens' and false is 'assistant-if-busy'.
 */
const screeningChoices: readonly RuleOption[] = ['assistant-screens', 'assistant-if-busy'];
const screeningOption = (screens: boolean) => (screens ? 'assistant-screens' : 'assistant-if-busy');

export function ruleRows({ groups, routing, audience = 'you', counts = {} }: Rules): RuleRow[] {
  const assistantFirst = routing.assistantFirst === true;
  const contacts = screeningOption(assistantFirst);
  // Screening everyone includes unknown callers. With assistantFirst false and triageEnabled true,
  // contacts get 'assistant-if-busy' and unknown callers get 'assistant-screens'; with
  // assistantFirst true both are screened whatever triageEnabled says.
  const unknown = screeningOption(assistantFirst || routing.triageEnabled);
  // There may be no clients group yet. The row then shows 'assistant-if-busy' and a count of 0,
  // and the group is made when a rule is first chosen.
  const clients = clientsGroup(groups);
  const other = 'Other contacts';
  const rows: Omit<RuleRow, 'optionLabel'>[] = [
    {
      id: 'favourites',
      title: 'Favorites',
      option: contacts,
      choices: [],
      follows: { title: other, plural: true },
    },
    {
      id: 'clients',
      title: 'Clients',
      option: clients ? optionForRule(clients.rule) : 'assistant-if-busy',
      choices: groupChoices,
      count: clients?.numbers.length ?? 0,
    },
    { id: 'other', title: other, option: contacts, choices: screeningChoices },
    {
      id: 'unknown',
      title: 'Unknown',
      option: unknown,
      choices: assistantFirst ? [] : screeningChoices,
      follows: assistantFirst ? { title: other, plural: false } : undefined,
    },
    {
      id: 'spam',
      title: 'Likely spam',
      option: unknown,
      choices: [],
      follows: { title: 'Unknown', plural: false },
    },
  ];
  // A count passed in wins over the row's own, even when it is 0. For Clients the fallback is the
  // number of stored numbers, which can exceed the number of people.
  return rows.map((row) => ({
    ...row,
    optionLabel: optionLabel(row.option, audience),
    count: counts[row.id] ?? row.count,
  }));
}

export function ruleIsFixed({ choices }: Pick<RuleRow, 'choices'>): boolean {
  return choices.length === 0;
}

type RoutingChange = (routing: CallRoutingSettings) => CallRoutingSettings;

/** Which document a row's choice changes, and how. */
export function ruleChange(
  rowId: string,
  option: RuleOption,
): { groups?: GroupsChange; routing?: RoutingChange } {
  const screens = option === 'assistant-screens';
  // Changing 'other' leaves triageEnabled as it was, so the Unknown row returns to its earlier
  // choice when assistantFirst is turned off again. Rows that merely follow another end in the
  // default and change nothing.
  switch (rowId) {
    case 'clients':
      return { groups: setClientsRule(option) };
    case 'other':
      return { routing: (routing) => ({ ...routing, assistantFirst: screens }) };
    case 'unknown':
      return { routing: (routing) => ({ ...routing, triageEnabled: screens }) };
    default:
      return {};
  }
}

export function groupRuleChange(groupId: string, option: RuleOption): GroupsChange {
  // The false must come before the spread: 'me-then-assistant' overrides it with true, while
  // options that don't mention the field clear a true left by an earlier rule.
  return changeGroup(groupId, setGroupRule({ ringThroughDnd: false, ...ruleForOption(option) }));
}

function setClientsRule(option: RuleOption): GroupsChange {
  // The group is looked up when the change runs and not when it is made, so the change fits
  // whatever document is stored by then. After adding, the lookup is repeated because the new
  // group's id is needed for the rule.
  return (stored) => {
    const document = clientsGroup(stored) ? stored : addGroup('Clients')(stored);
    const clients = clientsGroup(document);
    return clients ? groupRuleChange(clients.id, option)(document) : document;
  };
}
