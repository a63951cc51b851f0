// No screen places this panel: a phone has the pages of the same settings.

import type { BriefItem, ContactGroup, GroupAwayHandling } from '@/domain';
import { useOptimisticSetting } from '@/features/settings-kit';
import { CaptureToggle, Filters, Footnote } from '@/ui';
import { allowBriefItem, type GroupEdit, setGroupRule } from '../groups/groupChanges';
import { awayHandlingOptions } from '../groups/groupWording';
import { Label, LiveNote } from './panelPieces';

/**
 * A control describes its change as a GroupEdit, and the panel binds it to the right group and
 * saves it. The returned promise must reject on failure, or the control cannot show that the save
 * failed.
 */
type GroupProps = {
  group: ContactGroup;
  disabled: boolean;
  edit: (edit: GroupEdit) => Promise<void>;
};

export function GroupAwayChoice({ group, disabled, edit }: GroupProps) {
  // The edit carries only whenAway, so the control does not send the group's other rule fields
  // back with it.
  const handling = useOptimisticSetting(
    group.rule.whenAway,
    (whenAway: GroupAwayHandling) => edit(setGroupRule({ whenAway })),
    undefined,
    `Couldn't save how ${group.name} are handled while you're away.`,
  );
  const label = "While you're busy or away";
  return (
    <>
      <Label>{label}</Label>
      <Filters
        label={label}
        options={awayHandlingOptions}
        value={handling.value}
        disabled={disabled || handling.saving}
        onChange={handling.set}
      />
      {handling.failed && <LiveNote>This group's handling hasn't been saved.</LiveNote>}
    </>
  );
}

/**
 * Sharing applies only to groups the assistant handles. The check reads the group's stored rule,
 * not the optimistic choice next to it, so the list appears or goes once that save has reached the
 * store.
 */
export function GroupBriefGrants({
  briefItems,
  ...grant
}: GroupProps & { briefItems: readonly BriefItem[] }) {
  if (grant.group.rule.whenAway !== 'handle') return null;
  return (
    <>
      <Label>They may hear</Label>
      {briefItems.map((item) => (
        <GroupBriefGrant key={item.key} item={item} {...grant} />
      ))}
      <Footnote>Add items to your away brief to share more.</Footnote>
    </>
  );
}

/**
 * Each item is its own component because it needs its own optimistic hook, and hooks cannot be
 * called in a loop of changing length. It also means that saving one item locks that toggle and
 * not its neighbours.
 */
export function GroupBriefGrant({ group, item, disabled, edit }: GroupProps & { item: BriefItem }) {
  const { value, saving, set } = useOptimisticSetting(
    group.rule.disclosure.includes(item.key),
    (allowed) => edit(allowBriefItem(item.key, allowed)),
    undefined,
    `Couldn't save what ${group.name} may hear about ${item.label}.`,
  );
  return (
    <CaptureToggle label={item.label} value={value} disabled={disabled || saving} onChange={set} />
  );
}
