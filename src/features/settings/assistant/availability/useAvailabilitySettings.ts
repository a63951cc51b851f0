/*
 * Gathers the stored availability, call settings and contact groups into one view for the page,
 * together with the functions that change them. Changes are passed as functions of the stored
 * document, so they can run on a newer one. Texts and brief items are saved through `queue` with
 * their own failure messages, while status, end and group choices call the workspace's actions
 * directly. A brief item spans two documents, its text in the availability and its grants in the
 * contact groups, so undoing a removal takes two saves in order.
 */
import { requireSettingScope } from '@/data';
import {
  type BriefItem,
  type ContactGroup,
  effectiveAvailabilityState,
  type GroupAwayHandling,
  type OwnerAvailabilityState,
} from '@/domain';
import { useSettingSaveFeedback } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { showSnackbar } from '@/ui';
import { useSettingSaveScope, useVizezActions, useVizezShallow, useVizezStore } from '@/workspace';
import { allowBriefItem, changeGroup, setGroupRule } from '../groups/groupChanges';
import { awayGroups } from '../groups/storedGroups';
import type { Audience } from '../rules/ruleOptions';
import { type QueueSave, useSettingsAccess } from '../saves/useSettingsSave';
import { useStatusTime } from '../summaries/useStatusTime';
import { removeBriefItem, restoreBriefItem, setStatus } from './availabilityChanges';
import {
  type BriefItemOptions,
  type SaveAvailability,
  saveBoth,
  saveBriefItem,
  textSaves,
} from './availabilitySaves';
import {
  awayBriefFootnote,
  statusChoices,
  statusEndChoices,
  statusSummary,
  untilChoice,
} from './availabilityWording';

/**
 * Taken from what the hook returns, so the section builders are checked against it without a
 * second declaration.
 */
export type AvailabilityView = ReturnType<typeof useAvailabilitySettings>;

export function useAvailabilitySettings() {
  const { scope, connected, editable } = useSettingsAccess();
  const { availability, routing, doNotDisturb, contactGroups } = useVizezShallow((vizez) => ({
    availability: vizez.ownerAvailability,
    routing: vizez.routingSettings,
    doNotDisturb: vizez.doNotDisturb,
    contactGroups: vizez.contactGroups,
  }));
  const { updateOwnerAvailability, updateContactGroups, setDoNotDisturb } = useVizezActions();
  const now = useStatusTime(availability.until);
  const audience: Audience = scope.shared ? 'members' : 'you';
  const handling = { audience, routing, doNotDisturb, contactGroups };
  const queue = useSettingSaveFeedback("Couldn't save your availability.").save;
  const save: SaveAvailability = (change, options) =>
    queue(() => updateOwnerAvailability(change), options);

  return {
    availability,
    state: effectiveAvailabilityState(availability, now),
    statusChoices: statusChoices(handling),
    until: untilChoice(availability.until, now),
    summary: statusSummary(availability, { now, connected, ...handling }),
    doNotDisturb,
    briefFootnote: awayBriefFootnote,
    groups: awayGroups(contactGroups),
    editable,
    connected,
    readOnlyNote: scope.readOnlyNote,

    // Passes no end, so setStatus drops the old one: busy until five becomes away with no end.
    chooseState: (state: OwnerAvailabilityState) => updateOwnerAvailability(setStatus({ state })),
    chooseUntil(choice: string) {
      // Reads the clock at the moment of choosing rather than using the rendered `now`, so "A
      // week" counts from the press. For "No end" the result is undefined, which clears the end
      // and keeps the state.
      const until = statusEndChoices(Date.now()).find(({ value }) => value === choice)?.until;
      return updateOwnerAvailability(setStatus({ until }));
    },
    setDoNotDisturb,
    ...textSaves(save),
    addItem(label: string, text: string, options?: BriefItemOptions) {
      haptics.select();
      return saveBriefItem(save, label, text, options);
    },
    removeItem: useBriefItemRemoval(queue),
    chooseHandling: ({ id }: ContactGroup, whenAway: GroupAwayHandling) =>
      updateContactGroups(changeGroup(id, setGroupRule({ whenAway }))),
    allowItem: ({ id }: ContactGroup, key: string, allowed: boolean) =>
      updateContactGroups(changeGroup(id, allowBriefItem(key, allowed))),
  };
}

function useBriefItemRemoval(queue: QueueSave) {
  const { updateOwnerAvailability, updateContactGroups } = useVizezActions();
  const phone = useVizezStore();
  const scope = useSettingSaveScope();

  // Allows the item again for the groups that had it. A group deleted in the meantime matches
  // nothing and is passed over, and the other groups are returned untouched.
  async function grantAgain(key: string, groupIds: readonly string[]): Promise<void> {
    if (groupIds.length === 0) return;
    // Checked here and not at the press: putting the item back takes time, and the scope may no
    // longer be the current one when the second save starts.
    requireSettingScope(scope.isCurrent());
    const allow = allowBriefItem(key, true);
    await updateContactGroups((document) => ({
      ...document,
      groups: document.groups.map((group) => (groupIds.includes(group.id) ? allow(group) : group)),
    }));
  }

  return (item: BriefItem) => {
    const { key, label } = item;
    haptics.select();
    // Noted now: the service withdraws an item's grants along with the item.
    const groupIds = phone
      .get()
      .contactGroups.groups.filter(({ rule }) => rule.disclosure.includes(key))
      .map(({ id }) => id);
    // Filled in by putBack as it runs. If another item has taken `back-on` since the removal, this
    // one returns as `back-on-2`, and the grants must go to that key. That is why the second save
    // is a function that reads the variable late; with the old key, the groups would be allowed to
    // hear the other item.
    let restoredKey = key;
    const putBack = restoreBriefItem(item, (given) => (restoredKey = given));
    const restore = () =>
      saveBoth(
        () => updateOwnerAvailability(putBack),
        () => grantAgain(restoredKey, groupIds),
      );
    const undo = () => void queue(restore, { failure: `Couldn't put back ${label}.` });
    // Undo is offered only once the removal is saved, so putting back can't overtake it.
    return queue(() => updateOwnerAvailability(removeBriefItem(key)), {
      failure: `Couldn't remove ${label}.`,
      onSaved: () =>
        showSnackbar({
          message: `${label} removed from your brief.`,
          action: { label: 'Undo', onPress: undo },
        }),
    });
  };
}
