/*
 * Gathers what the rules page shows and the actions it offers, for a personal or a shared account.
 * Settings and contacts are read from the workspace state, people are counted from them, and the
 * rows and heading are built by the plain functions of this folder. Changes take two ways back:
 * group changes go to updateContactGroups as functions, and routing changes go through
 * saveRouting, which sends the whole document and runs one save after another.
 */
import { useMemo } from 'react';
import { useSharedWorkspaces } from '@/data';
import { effectiveAvailabilityState } from '@/domain';
import { useRouteTexts } from '@/platform/routeTexts';
import { countriesOf } from '@/presentation';
import { useVizezActions, useVizezShallow, useWorkspaceSelector } from '@/workspace';
import { publicLineShown } from '../availability/availabilityWording';
import { otherStoredGroups } from '../groups/storedGroups';
import { useDocumentSaves } from '../saves/useDocumentSaves';
import { useSettingsAccess } from '../saves/useSettingsSave';
import { useStatusTime } from '../summaries/useStatusTime';
import { callersOf, ruleCounts } from './ruleCounts';
import type { Audience, RuleOption } from './ruleOptions';
import { groupRuleChange, ruleChange, ruleRows } from './ruleRows';
import { rulesHeading } from './rulesHeading';

export type RulesView = ReturnType<typeof useRules>;

export function useRules() {
  const access = useSettingsAccess();
  const { account, shared } = access.scope;
  // The fields not named here, doNotDisturb, publicLine and sharesContacts, stay in state and are
  // passed on unchanged in the result.
  const { groups, routing, availability, contacts, names, lines, ...state } = useVizezShallow(
    (vizez) => ({
      groups: vizez.contactGroups,
      routing: vizez.routingSettings,
      doNotDisturb: vizez.doNotDisturb,
      availability: vizez.ownerAvailability,
      contacts: vizez.contacts,
      names: vizez.names,
      lines: vizez.lines,
      publicLine: publicLineShown(vizez.ownerAvailability),
      sharesContacts: vizez.screeningContactsEnabled,
    }),
  );
  // The status can run out while the page is open, so ownerAway below is worked out against this
  // time.
  const now = useStatusTime(availability.until);
  const { updateContactGroups, updateRoutingSettings } = useVizezActions();
  const saveRouting = useDocumentSaves(routing, updateRoutingSettings);

  const countries = useVizezShallow(countriesOf);
  const favouriteIds = useWorkspaceSelector((workspace) => workspace.favoritesState.ids);
  // Matching contacts to callers is kept apart from the counting, so a new favourite or a changed
  // group recounts without rebuilding the callers.
  const callers = useMemo(
    () => callersOf(contacts, names, countries),
    [contacts, names, countries],
  );
  const { counts, groupCounts } = useMemo(
    () => ruleCounts(callers, favouriteIds, groups),
    [callers, favouriteIds, groups],
  );

  const { overview } = useSharedWorkspaces();
  const lineId = useRouteTexts<{ line?: string }>().line;
  // While there is no account the heading is that empty value, so users of the view must allow for
  // it.
  const heading = useMemo(
    () => account && rulesHeading(account, { lines, overview, lineId }),
    [account, lines, overview, lineId],
  );

  const audience: Audience = shared ? 'members' : 'you';
  return {
    ...access,
    rows: ruleRows({ groups, routing, audience, counts }),
    contactGroups: groups,
    groups: otherStoredGroups(groups),
    groupCounts,
    routing,
    audience,
    shared,
    heading,
    ...state,
    ownerAway: effectiveAvailabilityState(availability, now) !== 'available',
    // ruleChange returns a change for one document at most, so at most one of the two saves runs.
    // For a row that can't be changed neither does, and the promise resolves with nothing saved.
    async choose(rowId: string, option: RuleOption): Promise<void> {
      const change = ruleChange(rowId, option);
      if (change.groups) await updateContactGroups(change.groups);
      if (change.routing) await saveRouting(change.routing);
    },
    chooseForGroup: (groupId: string, option: RuleOption) =>
      updateContactGroups(groupRuleChange(groupId, option)),
    // Uses the same queue as choose, so a switch made right after a choice builds on it and
    // doesn't overwrite it with an older routing document.
    setAssistant: (assistantEnabled: boolean) =>
      saveRouting((stored) => ({ ...stored, assistantEnabled })),
  };
}
