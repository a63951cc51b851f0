/*
 * Turns the workspace overview into the settings page of members, open invitations, role
 * explanations and a privacy note. Rows come from memberRows, and what can be done to a member
 * comes from memberActions. A press on a member hands those actions to onMenu, while cancelling an
 * invitation goes straight to its confirmation.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WorkspaceOverview } from '@/domain';
import type { ChangeOperations } from '@/features/account-switcher';
import {
  MaterialSettingsPage,
  type SettingsItem,
  type SettingsSection,
  TileValue,
} from '@/features/settings-kit';
import { Avatar, Button, Glyph, T, useTokens } from '@/ui';
import type { AccountMenu } from '../account-page/accountMenu';
import { ask, cancellation, memberActions } from './memberChanges';
import {
  type InvitationRow,
  invitationRows,
  type MemberRow,
  memberRows,
  membersPrivacy,
  roleExplainers,
} from './memberRows';

type MembersListProps = {
  changes: ChangeOperations;
  overview: WorkspaceOverview;
  /**
   * The menu itself is drawn by the parent; the list only says what goes in it.
   */
  onMenu: (menu: AccountMenu) => void;
  /** Absent for a user who may invite nobody. */
  onInvite?: () => void;
};

export function MembersList(page: MembersListProps) {
  const { changes, overview, onInvite } = page;
  // The rows are worked out again only when the overview object is replaced.
  const members = useMemo(() => memberRows(overview), [overview]);
  const invitations = useMemo(() => invitationRows(overview), [overview]);
  // A new array on each render, so adding the invite row below doesn't touch the memoized members.
  const people = members.map((row) => memberItem(page, row));
  if (onInvite) {
    people.push({
      id: 'invite',
      kind: 'nav',
      title: 'Invite someone',
      glyph: 'person_add',
      tone: 'tint',
      action: true,
      onPress: onInvite,
    });
  }
  // With no open invitations the whole section is left out, heading included.
  const invited = invitations.map((row) => invitationItem(changes, row));
  return (
    <MaterialSettingsPage
      sections={[
        { id: 'members', items: people },
        ...(invited.length > 0 ? [{ id: 'invited', title: 'Invited', items: invited }] : []),
        rolesSection(overview.workspace.name),
        {
          id: 'privacy',
          gapBefore: 4,
          items: [{ id: 'privacy', kind: 'custom', content: <PrivacyNote /> }],
        },
      ]}
    />
  );
}

/**
 * Whether a row can be pressed follows from its actions: with none it is plain information,
 * otherwise it opens the menu. The presence label shows in both.
 */
function memberItem({ changes, overview, onMenu }: MembersListProps, row: MemberRow): SettingsItem {
  const actions = memberActions(changes, overview, row);
  const item = {
    id: `member:${row.id}`,
    title: row.you ? `${row.name} (you)` : row.name,
    detail: row.roleLine,
    leading: <PresenceAvatar name={row.name} presence={row.presence} />,
  };
  const value = row.presenceLabel;
  // As a `value` it would stand higher than in the rows that can be pressed.
  if (actions.length === 0)
    return { ...item, kind: 'info', trailing: <TileValue>{value}</TileValue> };
  return { ...item, kind: 'nav', value, onPress: () => onMenu({ title: row.name, actions }) };
}

/**
 * The visible label is just "Cancel" on each row, so the accessibility label adds the name.
 * Pressing it asks first; the command goes along to be run after the confirmation.
 */
function invitationItem(changes: ChangeOperations, row: InvitationRow): SettingsItem {
  return {
    id: `invite:${row.id}`,
    kind: 'info',
    title: row.name,
    detail: row.detail,
    glyph: 'schedule',
    tone: 'labelSecondary',
    trailingButton: row.cancellable && (
      <Button
        quiet
        label="Cancel"
        accessibilityLabel={`Cancel the invitation for ${row.name}`}
        onPress={() => ask(changes, cancellation(row))}
      />
    ),
  };
}

/**
 * Looked up for each entry of `roles`, so a new role needs a glyph here too.
 */
const roleGlyphs = { owner: 'key', admin: 'admin_panel_settings', member: 'person' } as const;

function rolesSection(accountName: string): SettingsSection {
  // `role` is taken out because it only makes the id and the glyph; the title and detail pass
  // through as they are.
  const explainers = roleExplainers(accountName).map(({ role, ...texts }): SettingsItem => ({
    ...texts,
    id: `role:${role}`,
    kind: 'info',
    glyph: roleGlyphs[role],
    tone: 'labelSecondary',
  }));
  return { id: 'roles', title: 'Roles', items: explainers };
}

/**
 * Hidden from screen readers, since the row already gives the name and the presence in words. Only
 * 'available' gets the success colour; any other presence is shown in the same muted one.
 */
function PresenceAvatar({ name, presence }: Pick<MemberRow, 'name' | 'presence'>) {
  const { colors } = useTokens();
  const backgroundColor = presence === 'available' ? colors.success : colors.labelTertiary;
  return (
    <View aria-hidden>
      <Avatar name={name} size={40} />
      <View style={[styles.badge, { backgroundColor, borderColor: colors.cell }]} />
    </View>
  );
}

/**
 * The text takes the width left beside the glyph, so long lines wrap there instead of running out
 * of the row.
 */
function PrivacyNote() {
  const { colors } = useTokens();
  return (
    <View style={styles.note}>
      <Glyph name="visibility_off" size={18} color={colors.labelSecondary} />
      <T variant="bodySmall" color="labelSecondary" style={{ flex: 1 }}>
        {membersPrivacy}
      </T>
    </View>
  );
}

/**
 * The badge is 16 wide with a border of 3, which leaves a dot of 10. Its border has the cell's
 * colour and so looks like a gap cut out of the avatar. `end` keeps it on the trailing side in
 * right-to-left layouts too.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    end: -2,
    bottom: -2,
    width: 16,
    height: 16,
    borderRadius: 8,
    borderWidth: 3,
  },
  note: { flexDirection: 'row', gap: 12, padding: 16 },
});
