/*
 * Lists the few answering rules worth setting at the start, each opening a chooser with its
 * options. The rows come from the same useRules as the settings, and a choice is saved at once
 * through rules.choose, with no separate save step. Each row is its own component because each
 * needs its own optimistic setting.
 */
import {
  groupNote,
  optionChoices,
  ruleGlyphs,
  ruleIsFixed,
  useRules,
  type RuleRow,
} from '@/features/settings';
import { useOptimisticSetting } from '@/features/settings-kit';
import { joinPresent } from '@/presentation';
import { GroupedRow, GroupedSection } from '@/ui';
import type { OpenChooser } from './ChooserSheet';

type Rules = ReturnType<typeof useRules>;

/**
 * Clients count only when there are some: a missing count is taken as 0 and hides the row just as
 * a real 0 does.
 */
function isStartingRule(row: RuleRow): boolean {
  if (ruleIsFixed(row)) return false;
  if (row.id === 'clients') return (row.count ?? 0) > 0;
  return ['favourites', 'other', 'unknown'].includes(row.id);
}

export function StartingRules({ open }: { open: OpenChooser }) {
  const rules = useRules();
  // Filtered before drawing, so that first and last fit the rows that are really shown.
  const rows = rules.rows.filter(isStartingRule);
  return (
    <GroupedSection
      title="To start"
      footer="Change these for any group later in Who it answers for."
    >
      {rows.map((row, index) => (
        <RuleItem
          key={row.id}
          row={row}
          rules={rules}
          first={index === 0}
          last={index === rows.length - 1}
          open={open}
        />
      ))}
    </GroupedSection>
  );
}

type RuleItemProps = {
  row: RuleRow;
  rules: Rules;
  first: boolean;
  last: boolean;
  open: OpenChooser;
};

function RuleItem({ row, rules, open, ...place }: RuleItemProps) {
  const option = useOptimisticSetting(
    row.option,
    // An old option, which can be shown but no longer chosen.
    (value) => (value === 'assistant-only' ? undefined : rules.choose(row.id, value)),
    undefined,
    `Couldn't save the rule for ${row.title}.`,
    { retry: 'idempotent' },
  );
  // Built from the optimistic value and not from row.option, so the new choice is ticked while it
  // is still being saved.
  const choices = optionChoices(option.value, row.choices, row, rules.audience);
  const items = choices.map(({ id, label, detail, selected, disabled }) => ({
    label,
    detail,
    disabled,
    checked: selected,
    onChoose: () => option.set(id),
  }));
  // When no choice is selected, as can happen with an option no longer offered, the row falls back
  // to its own label.
  const label = choices.find(({ selected }) => selected)?.label ?? row.optionLabel;
  return (
    <GroupedRow
      {...place}
      title={row.title}
      detail={joinPresent([label, groupNote(rules.routing, row.option)])}
      glyph={ruleGlyphs[row.id]}
      disabled={!rules.editable}
      onPress={() => open({ title: row.title, items })}
    />
  );
}
