/*
 * Puts the members page together: the list or its waiting state, the menu for a member and the
 * invite sheet. The account settings supply the overview and run the changes. This screen keeps
 * only which menu is open and for which account an invitation was begun.
 */
import { useState } from 'react';
import { AccountPageWait, useAccountSettings } from '@/features/account-switcher';
import { ActionMenu } from '@/ui';
import { closedMenu } from '../account-page/accountMenu';
import { useAccountGone } from '../account-page/useAccountGone';
import { InviteSheet } from './InviteSheet';
import { type InviteRole, inviteRoles } from './memberRows';
import { MembersList } from './MembersList';

const invitationChange = {
  done: 'Invitation sent. It appears in their app.',
  failed: "Couldn't send the invitation. Try again in a moment.",
};

function useMembersPage() {
  const settings = useAccountSettings();
  const { overview } = settings;
  // An invitation begun for one account isn't sent from another that a call has brought up.
  const [invitesFor, setInvitesFor] = useState<string>();
  const { id } = settings.selected;
  // Without an overview there are no roles, so inviting isn't offered until it has loaded.
  const roles = overview ? inviteRoles(overview) : [];
  return {
    settings,
    overview,
    gone: useAccountGone(settings.personal),
    onInvite: roles.length > 0 ? () => setInvitesFor(id) : undefined,
    invite: {
      shown: invitesFor === id,
      roles,
      // Merely switching accounts hides the sheet but keeps the id, so it shows again on return;
      // closing forgets it.
      onClose: () => setInvitesFor(undefined),
      onSend: (recipient: string, role: InviteRole) =>
        settings.attempt({ type: 'invite', recipient, role }, invitationChange),
    },
  };
}

export function MembersScreen() {
  const { settings, gone, overview, onInvite, invite } = useMembersPage();
  const [menu, setMenu] = useState(closedMenu);
  // Stands after the hooks, so they run in the same order on each render. Once the account is
  // gone, this replaces the list, menu and sheet alike.
  if (gone) return gone;
  return (
    <>
      {overview ? (
        <MembersList changes={settings} overview={overview} onMenu={setMenu} onInvite={onInvite} />
      ) : (
        <AccountPageWait
          name={settings.selected.name}
          error={settings.error}
          retry={settings.accounts.refresh}
          skeleton={{ count: 4, rowHeight: 72, label: 'Loading members' }}
        />
      )}
      <ActionMenu {...menu} onClose={() => setMenu(closedMenu)} />
      <InviteSheet {...invite} />
    </>
  );
}
