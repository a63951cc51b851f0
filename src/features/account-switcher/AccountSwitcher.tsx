/*
 * Holds the open state of the account menu and draws the menu as a sheet beside its children. The
 * state goes down through `SwitcherState`, so a heading anywhere inside can open the sheet without
 * props. The rows come from `useAccountSwitcher`, which also supplies the actions they run when
 * pressed.
 */
import { createContext, useMemo, useState, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { spokenAccount } from '@/presentation';
import { GroupedRow, GroupedSection, MaterialSheet, useTokens } from '@/ui';
import { AccountMark } from './AccountMark';
import { useAccountSwitcher } from './useAccountSwitcher';

type State = readonly [open: boolean, setOpen: (open: boolean) => void];

/**
 * The default is for a reader outside `AccountSwitcher`: it sees a closed menu, and its setter
 * does nothing.
 */
export const SwitcherState = createContext<State>([false, () => {}]);

/** Lies around all of Home: the heading that opens it is another one once Home has loaded. */
export function AccountSwitcher({ children }: PropsWithChildren) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  // The pair is memoized because a new array on each render would make every reader of the context
  // render again.
  return (
    <SwitcherState value={useMemo(() => [open, setOpen], [open])}>
      {children}
      <MaterialSheet shown={open} onClose={close} role="menu" label="Accounts">
        <SwitcherRows onClose={close} />
      </MaterialSheet>
    </SwitcherState>
  );
}

function SwitcherRows({ onClose }: { onClose: () => void }) {
  const { space } = useTokens();
  // The rows don't call `onClose` themselves; it is handed to the hook along with the work of each
  // press.
  const { entries, invitations, settings, personName, ...switcher } = useAccountSwitcher(onClose);
  // Accounts and invitations form one section, so the last row is counted over both. With 2
  // accounts and 1 invitation it is 2, which the invitation reaches as 2 + 0. Without invitations
  // the last account closes the section.
  const lastRow = entries.length + invitations.length - 1;
  return (
    <View style={{ gap: space.lg }}>
      <GroupedSection>
        {entries.map((entry, index) => (
          <GroupedRow
            key={entry.id}
            role="menuitem"
            first={index === 0}
            last={index === lastRow}
            title={entry.name}
            detail={entry.detail}
            label={spokenAccount(entry)}
            selected={entry.selected}
            leading={<AccountMark account={entry} personName={personName} />}
            onPress={() => switcher.choose(entry.id)}
          />
        ))}
        {invitations.map(({ invite, title, detail }, index) => (
          <GroupedRow
            key={invite.id}
            role="menuitem"
            last={entries.length + index === lastRow}
            title={title}
            detail={detail}
            onceSeen
            leading={
              <AccountMark
                account={{ id: invite.workspaceId, name: invite.workspaceName, kind: invite.kind }}
              />
            }
            onPress={() => void switcher.join(invite)}
          />
        ))}
      </GroupedSection>
      <GroupedSection>
        <GroupedRow
          role="menuitem"
          first
          last={!settings}
          variant="add"
          title="Add a family or business"
          glyph={{ glyph: 'add', tone: 'tint' }}
          onPress={switcher.openNew}
        />
        {settings && (
          <GroupedRow
            {...settings}
            role="menuitem"
            last
            glyph={{ glyph: 'settings', tone: 'labelSecondary' }}
            onPress={switcher.openSettings}
          />
        )}
      </GroupedSection>
    </View>
  );
}
