/*
 * Builds the page of rules for who the assistant answers for. Caller rows and stored groups both
 * pass through `ruleItem`, so they look and lock alike, while three smaller sections show the line
 * callers hear, the in-call note and the assistant switch. The rules hook supplies the values and
 * the handlers, and a choice made in a row goes back to it with the id of the row or group.
 * Sections without items are dropped before the page is drawn, as happens to the groups when there
 * are none.
 */
import { router } from 'expo-router';
import { useMemo } from 'react';
import {
  MaterialSettingsPage,
  type SettingsItem,
  type SettingsSection,
  withReadOnlyNote,
} from '@/features/settings-kit';
import { optionForRule } from '@/presentation';
import { leavingWithAccount } from '../../accountGone';
import { headedOptions } from '../header/ScopedScreenOptions';
import type { SettingGlyph } from '../summaries/settingGlyphs';
import { peopleCount } from '../summaries/settingSummaries';
import {
  assistantSwitchFootnote,
  ownerCallAssistantFootnote,
  rulesFootnote,
} from './ruleFootnotes';
import { ruleGlyphs } from './ruleGlyphs';
import { contactsNote, groupNote } from './ruleNotes';
import { groupChoices, optionChoices, optionLabel, type RuleOption } from './ruleOptions';
import { ruleIsFixed, type RuleRow } from './ruleRows';
import { rulesTitle } from './rulesHeading';
import { type RulesView, useRules } from './useRules';

export const RulesScreen = leavingWithAccount(RulesPage);

function RulesPage() {
  const rules = useRules();
  const { heading } = rules;
  // The options are rebuilt only when the heading changes, so other updates to the rules keep the
  // same object.
  const options = useMemo(() => headedOptions({ title: rulesTitle }, heading), [heading]);
  const sections = [
    callersSection(rules),
    groupsSection(rules),
    hearSection(rules),
    duringCallsSection,
    switchSection(rules),
  ];
  return (
    <MaterialSettingsPage
      options={options}
      sections={sections.filter(({ items }) => items.length > 0)}
    />
  );
}

/**
 * What caller rows and stored groups have in common, so that one function can draw both. The id is
 * widened to a string because a group's id is made up at run time.
 */
type Rule = Pick<RuleRow, 'title' | 'option' | 'choices' | 'count'> & {
  id: string;
  note?: string;
  look: SettingGlyph;
  onSelect: (option: RuleOption) => unknown;
};

function ruleItem({ audience, editable, routing }: RulesView, rule: Rule): SettingsItem {
  const { id, title, option, choices, count, note, look, onSelect } = rule;
  // The count is compared with undefined, not tested for truth, so a rule about 0 people still
  // shows its count.
  const tile = { id, title, ...look, value: count === undefined ? undefined : peopleCount(count) };
  // A fixed rule becomes an info row that names its option and has no handler, so it can't be
  // changed from here.
  if (ruleIsFixed(rule)) return { ...tile, kind: 'info', detail: optionLabel(option, audience) };
  return {
    ...tile,
    kind: 'choice',
    detail: note,
    options: optionChoices(option, choices, { title }, audience, 'menu'),
    selected: option,
    disabled: !editable,
    quiet: !routing.assistantEnabled,
    onSelect,
  };
}

/**
 * The rows keep the order the hook gives them. The "other" row has a note about contacts; the rest
 * have one that depends on their option.
 */
const callersSection = (rules: RulesView): SettingsSection => ({
  id: 'groups',
  title: 'When someone calls',
  footer: withReadOnlyNote(rulesFootnote(rules), rules.scope),
  items: rules.rows.map((row) =>
    ruleItem(rules, {
      ...row,
      note: row.id === 'other' ? contactsNote(rules) : groupNote(rules.routing, row.option),
      look: ruleGlyphs[row.id],
      // Each handler closes over the id of its row, since the item reports nothing but the chosen
      // option.
      onSelect: (option) => rules.choose(row.id, option),
    }),
  ),
});

/**
 * A stored group keeps a rule, not an option, so the rule is translated for both the selection and
 * the note. The "group:" prefix keeps a group's id from matching that of a caller row, and the
 * handler still sends the bare id.
 */
const groupsSection = (rules: RulesView): SettingsSection => ({
  id: 'stored',
  title: 'Groups',
  items: rules.groups.map(({ id, name, rule }) =>
    ruleItem(rules, {
      id: `group:${id}`,
      title: name,
      option: optionForRule(rule),
      choices: groupChoices,
      note: groupNote(rules.routing, optionForRule(rule)),
      count: rules.groupCounts[id],
      look: ruleGlyphs.group,
      onSelect: (option) => rules.chooseForGroup(id, option),
    }),
  ),
});

/**
 * The row shows the public line itself as its title, in quotation marks, and leads to the
 * availability page.
 */
const hearSection = ({ publicLine }: RulesView): SettingsSection => ({
  id: 'hear',
  title: 'What callers hear',
  items: [
    {
      id: 'callers-hear',
      kind: 'nav',
      title: `“${publicLine}”`,
      voice: 'assistant',
      detail: "While you're busy or away",
      ...ruleGlyphs.callersHear,
      onPress: () => router.push('/availability'),
    },
  ],
});

/**
 * Depends on nothing in the rules, so it is one constant rather than a function like the others.
 */
const duringCallsSection: SettingsSection = {
  id: 'calls',
  title: 'During calls',
  footer: ownerCallAssistantFootnote,
  items: [
    {
      id: 'assistant-invitation',
      kind: 'info',
      title: 'When you invite it',
      ...ruleGlyphs.addToEveryCall,
    },
  ],
};

/**
 * Turning this off leaves the rules above editable: they go quiet through `quiet`, while
 * `disabled` follows `editable` alone.
 */
const switchSection = ({ routing, editable, setAssistant }: RulesView): SettingsSection => ({
  id: 'assistant',
  footer: assistantSwitchFootnote(routing),
  items: [
    {
      id: 'use-assistant',
      kind: 'toggle',
      title: 'Use assistant',
      ...ruleGlyphs.assistant,
      value: routing.assistantEnabled,
      disabled: !editable,
      onChange: setAssistant,
    },
  ],
});
