/*
 * Shows the settings of the selected account, or a waiting page with a retry until its overview is
 * there. Once loaded, the overview, the phone numbers and the assistant's summaries are turned
 * into sections for the shared settings page. A row opens its menu by handing it up to the screen,
 * which holds the one menu that all rows share.
 */
import { Stack } from 'expo-router';
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import type { WorkspaceOverview } from '@/domain';
import {
  AccountMark,
  AccountPageWait,
  accountMarkSize,
  type AccountSettings,
  useAccountSettings,
} from '@/features/account-switcher';
import {
  type MarkedAccount,
  MaterialSettingsPage,
  type SettingsPageProps,
} from '@/features/settings-kit';
import { accountNumbers } from '@/presentation';
import { ActionMenu, T, useTokens } from '@/ui';
import { useVizezState, type VizezModel } from '@/workspace';
import { recordingSummary } from '../../assistant/summaries/settingSummaries';
import { personaSummary } from '../../assistant/voice/personaWording';
import { type AccountMenu, closedMenu } from './accountMenu';
import { accountSections, openRules } from './accountSections';
import { accountSettingsActions } from './accountSettingsActions';
import { numberMenu } from './numberMenu';
import { useAccountGone } from './useAccountGone';
import { useOwnForwarding } from './useOwnForwarding';

/**
 * Defined outside the component, so that each render passes the same selector.
 */
const selectPersona = (vizez: VizezModel) => vizez.assistantPersona;
const selectRecording = (vizez: VizezModel) => recordingSummary(vizez.callRecording);

/** The selected family or business, as this member sees it. */
export function AccountSettingsScreen() {
  const settings = useAccountSettings();
  const { overview, selected } = settings;
  const { id, name, kind } = selected;
  // `closedMenu` is both the first state and what closing goes back to, so the menu below is
  // always rendered and needs no null check.
  const [menu, setMenu] = useState(closedMenu);
  // Keyed by the three fields, not by `selected`: each call makes a new `headerTitle` function,
  // and the header should get one only when the account's id, name or kind changes.
  const options = useMemo(() => headerOptions({ id, name, kind }), [id, name, kind]);
  // The early return must stay below every hook of this component, or their order would change
  // once the account is gone.
  const gone = useAccountGone(settings.personal);
  if (gone) return gone;
  return (
    <>
      {overview ? (
        <Loaded settings={settings} overview={overview} onMenu={setMenu} options={options} />
      ) : (
        <>
          <Stack.Screen options={options} />
          <AccountPageWait
            name={name}
            error={settings.error}
            retry={settings.accounts.refresh}
            skeleton={{ count: 5, rowHeight: 64, label: `Loading ${name}` }}
          />
        </>
      )}
      <ActionMenu {...menu} onClose={() => setMenu(closedMenu)} />
    </>
  );
}

const headerOptions = (account: MarkedAccount) => ({
  title: account.name,
  headerTitle: () => <AccountTitle {...account} />,
});

/**
 * `accessible` joins the mark and the text into one heading that is read as the name. The mark is
 * given "business" in place of "personal"; other kinds pass unchanged.
 */
function AccountTitle({ id, name, kind }: MarkedAccount) {
  const { space } = useTokens();
  return (
    <View
      accessible
      role="heading"
      aria-label={name}
      style={{ flexDirection: 'row', alignItems: 'center', gap: space.md, flexShrink: 1 }}
    >
      <AccountMark
        account={{ id, name, kind: kind === 'personal' ? 'business' : kind }}
        size={accountMarkSize.bar}
      />
      <T variant="titleLarge" numberOfLines={1} style={{ flexShrink: 1 }}>
        {name}
      </T>
    </View>
  );
}

type LoadedProps = Pick<SettingsPageProps, 'options'> & {
  settings: AccountSettings;
  overview: WorkspaceOverview;
  onMenu: (menu: AccountMenu) => void;
};

/**
 * A component of its own, so that its hooks run only once there is an overview and can take it as
 * present.
 */
function Loaded({ settings, overview, onMenu, options }: LoadedProps) {
  const persona = useVizezState(selectPersona);
  const recording = useVizezState(selectRecording);
  const numbers = useMemo(() => accountNumbers(overview), [overview]);
  const forwarding = useOwnForwarding();
  const sections = accountSections({
    overview,
    numbers,
    actions: accountSettingsActions(settings, overview, forwarding),
    voice: personaSummary(persona),
    recording,
    // The menu is built when a row asks for it, from the settings and overview of the latest
    // render.
    openMenu: (entry) => onMenu(numberMenu(settings, overview, entry, openRules)),
  });
  return <MaterialSettingsPage sections={sections} options={options} />;
}
