// No screen places this panel: a phone has the pages of the same settings.

import { Fragment, useState } from 'react';
import { View } from 'react-native';
import type { ContactGroup } from '@/domain';
import { useOptimisticSetting } from '@/features/settings-kit';
import { Pressable } from '@/platform/pressable';
import { countriesOf, joinPresent, optionForRule } from '@/presentation';
import { Footnote, Glyph, GlyphButton, useTokens } from '@/ui';
import { useVizezActions, useVizezShallow } from '@/workspace';
import { changeGroup, type GroupEdit, orderGroups, raiseGroup } from '../groups/groupChanges';
import { groupSummary } from '../groups/groupWording';
import { callersOf, membersOf } from '../rules/ruleCounts';
import { GroupAwayChoice, GroupBriefGrants } from './GroupRules';
import { groupNote } from '../rules/ruleNotes';
import { Line, PanelFrame, Region, TwoLines } from './panelPieces';

/**
 * Priority and rules are saved by separate routes. Raising a group goes through one optimistic
 * setting for the whole order, while edits inside an expanded group go straight to
 * updateContactGroups and are tracked by the rule controls themselves.
 */
export function ContactGroupsSettings() {
  // The selector builds a new object on each run, so it needs the shallow comparison. Compared by
  // identity, every store change would look like a change to these fields.
  const { stored, briefItems, connected } = useVizezShallow((vizez) => ({
    stored: vizez.contactGroups,
    briefItems: vizez.ownerAvailability.briefItems,
    connected: vizez.connected,
  }));
  const { space, touchTarget } = useTokens();
  const { updateContactGroups } = useVizezActions();
  // The optimistic value is the list of groups in its new order. The save turns that list into a
  // change which is applied to whatever is stored at that moment.
  const order = useOptimisticSetting(
    stored.groups,
    (chosen) => updateContactGroups(orderGroups(chosen)),
    undefined,
    "Couldn't save contact-group priority.",
  );
  // One id is held, so opening a group closes the one that was open.
  const [expandedId, expand] = useState<string>();
  // The display runs the chosen order through the same orderGroups function as the save, so a
  // raised group moves on screen before the save has finished.
  const shown = orderGroups(order.value)(stored);
  const disabled = order.saving || !connected;
  return (
    <PanelFrame title="Contact groups" busy={order.saving}>
      <Footnote>
        How the assistant answers each group while you're busy or away. Who rings you is set in Who
        it answers for; add people to a group from their contact.
      </Footnote>
      <Footnote>
        Highest priority first. For someone in several groups, only the first matching group's rule
        and sharing permissions apply.
      </Footnote>
      {shown.groups.map((group, index) => {
        const { id, name, rule } = group;
        // A blocked group has no rules to show. Checking this here as well closes a group that
        // becomes blocked while its id is still the expanded one.
        const expanded = id === expandedId && rule.incoming !== 'blocked';
        // The promise is returned because the rule controls build their saving and failed states
        // from it.
        const edit = (change: GroupEdit) => updateContactGroups(changeGroup(id, change));
        // The new order is worked out from the displayed groups, not the stored ones, so it starts
        // from what the user sees.
        const raise = () => order.set(raiseGroup(id)(shown).groups);
        // The first group has nowhere to rise, so its button is left out. The fixed-width box
        // stays, which keeps the headings the same width in each row.
        return (
          <Fragment key={id}>
            <Line>
              <GroupHeading
                group={group}
                expanded={expanded}
                onPress={() => expand(expanded ? undefined : id)}
              />
              <View style={{ width: touchTarget }}>
                {index > 0 && <RaiseGroup name={name} disabled={disabled} onPress={raise} />}
              </View>
            </Line>
            {expanded && (
              <View style={{ paddingStart: space.lg }}>
                <Region label={`${name} rules`}>
                  <GroupAwayChoice {...{ group, disabled, edit }} />
                  <GroupBriefGrants {...{ group, briefItems, disabled, edit }} />
                </Region>
              </View>
            )}
          </Fragment>
        );
      })}
    </PanelFrame>
  );
}

type GroupHeadingProps = { group: ContactGroup; expanded: boolean; onPress: () => void };

/**
 * Shows who is in the group and how it is handled, and opens its rules when pressed.
 */
function GroupHeading({ group, expanded, onPress }: GroupHeadingProps) {
  const { colors } = useTokens();
  const { routing, contacts, names } = useVizezShallow((vizez) => ({
    routing: vizez.routingSettings,
    contacts: vizez.contacts,
    names: vizez.names,
  }));
  // The people are found by matching the group's numbers against callers built from contacts,
  // names and countries. The inner hook call is allowed as an argument because it runs on each
  // render, ahead of the return for blocked groups.
  const { people } = membersOf(
    callersOf(contacts, names, useVizezShallow(countriesOf)),
    group.numbers,
  );
  const note = groupNote(routing, optionForRule(group.rule));
  const detail = joinPresent([groupSummary(group, people), note]);
  const texts = <TwoLines title={group.name} detail={detail} />;
  // Returned without a press target, in step with the panel, which does not expand a blocked
  // group.
  if (group.rule.incoming === 'blocked') return texts;
  return (
    <Pressable
      role="button"
      aria-label={group.name}
      aria-expanded={expanded}
      onPress={onPress}
      style={{ flex: 1 }}
    >
      <Line>
        {texts}
        <Glyph
          name={expanded ? 'keyboard_arrow_up' : 'keyboard_arrow_down'}
          color={colors.labelSecondary}
        />
      </Line>
    </Pressable>
  );
}

type RaiseGroupProps = { name: string; disabled: boolean; onPress: () => void };

/**
 * The label includes the group name, since otherwise each arrow would sound the same to a screen
 * reader.
 */
export function RaiseGroup({ name, ...button }: RaiseGroupProps) {
  return <GlyphButton {...button} label={`Move ${name} up in priority`} glyph="arrow_upward" />;
}
