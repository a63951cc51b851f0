/*
 * Draws what stands above Home's rows, from the account heading to the ownership chips, leaving
 * out the parts that don't apply. useContactsStrip prepares the strip that the header takes as a
 * prop. It gives back the same array while the people in it are unchanged, and the memoised header
 * relies on that to skip renders.
 */
import { router } from 'expo-router';
import { memo, useMemo, useState } from 'react';
import { View } from 'react-native';
import { useSharedWorkspaces } from '@/data';
import { AccountHeading } from '@/features/account-switcher';
import {
  contactsStrip,
  doNotDisturbState,
  shortFilterName,
  type HomeEntry,
  type HomeFilter,
  type StripPerson,
} from '@/presentation';
import { deepEqual } from '@/state';
import { AssistChip, ContentGlyph, Filters, useTokens } from '@/ui';
import {
  useInboxActions,
  useVizezState,
  useWorkspaceActions,
  useWorkspaceSelector,
} from '@/workspace';
import { CallNotificationPrompt } from '../notifications/CallNotificationPrompt';
import { ContactSharingPrompt } from '../notifications/ContactSharingPrompt';
import { HomeContactsStrip } from '../rows/HomeContactsStrip';
import type { OwnershipControl } from './useHomeOwnership';

/** The same list until someone in it moves: most texts and calls leave the strip as it is. */
export function useContactsStrip(rows: readonly HomeEntry[], shown: boolean) {
  const favourites = useWorkspaceSelector((workspace) => workspace.favoriteContacts);
  const names = useVizezState((vizez) => vizez.names);
  // A hidden strip costs no calculation: the list is empty whatever the rows hold. A new rows
  // array does run it again and gives a new array even for the same people, hence the comparison
  // below.
  const strip = useMemo(
    () => (shown ? contactsStrip(rows, favourites, names) : []),
    [favourites, names, rows, shown],
  );
  const [kept, keep] = useState(strip);
  // Set while rendering, not in an effect, so React starts over with the new list before anything
  // is drawn from the old one. It can't loop: on the next pass kept and strip are equal and
  // nothing is set. When a text changes the rows but not the strip, kept stays the earlier array.
  if (!deepEqual(kept, strip)) keep(strip);
  return kept;
}

type Props = {
  filter: HomeFilter;
  strip: readonly StripPerson[];
  ownership?: OwnershipControl;
  /**
   * How many conversations nobody has taken. It is only drawn together with an ownership control.
   */
  unassigned: number;
};

/**
 * memo compares the props by identity, so strip and ownership must keep theirs between renders. A
 * fresh object for either would draw the whole header again with each change in the list.
 */
export const ListHeader = memo(function ListHeader({
  filter,
  strip,
  ownership,
  unassigned,
}: Props) {
  const { space } = useTokens();
  const { showContactById } = useWorkspaceActions();
  return (
    <View style={{ gap: space.xs }}>
      <SwitchableHeading />
      <CallNotificationPrompt>
        <ContactSharingPrompt />
      </CallNotificationPrompt>
      <DoNotDisturbChip />
      {filter !== 'All' && <ActiveFilterChip filter={filter} />}
      {strip.length > 0 && <HomeContactsStrip people={strip} onOpenPerson={showContactById} />}
      {ownership && <OwnershipChips control={ownership} unassigned={unassigned} />}
    </View>
  );
});

function SwitchableHeading() {
  const { space } = useTokens();
  // Without a choice of accounts the padded box goes too, so it leaves no gap above the prompts.
  if (!useSharedWorkspaces().hasChoice) return null;
  return (
    <View style={{ paddingHorizontal: space.xxl }}>
      <AccountHeading />
    </View>
  );
}

/** Someone who forgot it would wait for calls that never ring. */
function DoNotDisturbChip() {
  const { space } = useTokens();
  if (!useVizezState((vizez) => vizez.doNotDisturb)) return null;
  return (
    <View style={{ flexDirection: 'row', paddingHorizontal: space.lg, paddingVertical: space.sm }}>
      <AssistChip
        label={doNotDisturbState}
        accessibilityHint="Opens Availability"
        leading={<ContentGlyph name="do_not_disturb_on" size={18} />}
        onPress={() => router.push('/availability')}
      />
    </View>
  );
}

function ActiveFilterChip({ filter }: { filter: HomeFilter }) {
  // The press resets the named filter alone; a chosen ownership filter stays as it was.
  const { colors, space } = useTokens();
  const { setFilter } = useInboxActions();
  // Shown as it is, but spoken with "filter" after it, because only the icon says so to the eye.
  const label = shortFilterName(filter);
  return (
    <View style={{ flexDirection: 'row', paddingHorizontal: space.lg, paddingVertical: space.sm }}>
      <AssistChip
        label={label}
        accessibilityLabel={`${label} filter`}
        accessibilityHint="Removes the filter and shows everyone"
        colors={{ container: colors.tonal, content: colors.onTonal }}
        leading={<ContentGlyph name="filter_list" size={18} />}
        trailing={<ContentGlyph name="close" size={18} />}
        onPress={() => setFilter('All')}
      />
    </View>
  );
}

function OwnershipChips({
  control,
  unassigned,
}: {
  control: OwnershipControl;
  unassigned: number;
}) {
  const { space } = useTokens();
  // The count goes into the label and never into the value, so onChange still gets the plain
  // filter. With 3 unassigned the chip reads "Unassigned · 3", with 0 just "Unassigned".
  const options = control.options.map((value) => ({
    value,
    label: value === 'Unassigned' && unassigned > 0 ? `Unassigned · ${unassigned}` : value,
  }));
  return (
    <View style={{ paddingStart: space.lg }}>
      <Filters options={options} value={control.value} onChange={control.onChange} />
    </View>
  );
}
