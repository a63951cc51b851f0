/*
 * Draws the Home route inside the account switcher and chooses between the loading page and the
 * live list by what nativeWorkspacePresentation returns for 'home'. The loading page also reports
 * a shared account that couldn't be read: the failure then takes the skeleton's place, while the
 * search button and the dock stay where they are.
 */
import { Stack } from 'expo-router';
import { View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSharedWorkspaces } from '@/data';
import { AccountHeading, AccountSwitcher } from '@/features/account-switcher';
import { HomeNoticeOverlay, MinimizedCallSlot } from '@/features/call';
import { nativeWorkspacePresentation } from '@/features/sections';
import { useTokens } from '@/ui';
import { SplashHold } from '@/ui/splash';
import { useVizezState } from '@/workspace';
import { HomeSearchButton } from '../search-bar/HomeSearchButton';
import { useSearchBarPlace } from '../search-bar/SearchPill';
import { HomeDock } from '../toolbar/HomeDock';
import { HomeSkeleton } from './HomeSkeleton';
import { HomeUnreadable, useUnreadableAccount } from './HomeUnreadable';
import { NativeHome } from './NativeHome';

const options = { title: 'Home', headerShown: false };

export function HomeScreen() {
  const presentation = useVizezState((vizez) => nativeWorkspacePresentation(vizez, 'home'));
  return (
    <AccountSwitcher>
      <Stack.Screen options={options} />
      {presentation === 'loading' ? <HomeLoading /> : <NativeHome />}
    </AccountSwitcher>
  );
}

/** Until the device has said what it has saved, or a shared account has been read. */
function HomeLoading() {
  const { colors, space } = useTokens();
  const bar = useSearchBarPlace();
  // Null for the personal account, so the failure branch below is for shared accounts alone. It
  // brings its own heading and notice slot, which is why those of the skeleton branch aren't
  // mounted with it.
  const failure = useUnreadableAccount();
  // Personal comes from the device at once; a shared account may take the service a minute.
  const { selected, hasChoice } = useSharedWorkspaces();
  // The two kinds differ at both ends of the page: personal has the minimized call slot and no
  // dock, a shared account has the dock and no such slot.
  const shared = selected.kind !== 'personal';
  return (
    <View style={{ flex: 1, paddingTop: bar.top, backgroundColor: colors.groupedBackground }}>
      <HomeSearchButton />
      {!shared && <MinimizedCallSlot />}
      {failure ? (
        <HomeUnreadable failure={failure} />
      ) : (
        <View style={{ flex: 1 }}>
          <SplashHold />
          {hasChoice && (
            <View style={{ marginTop: space.sm, paddingHorizontal: space.xxl }}>
              <AccountHeading />
            </View>
          )}
          <View style={{ marginTop: space.sm }}>
            <HomeSkeleton />
          </View>
          <HomeNoticeOverlay top={0} />
        </View>
      )}
      {shared && <StillDock />}
    </View>
  );
}

const ignoreHeight = () => {};

/** The keypad's emergency calls need no account. */
function StillDock() {
  // Nothing scrolls on the loading page, so the dock gets an offset that stays 0 and its reported
  // layout is dropped.
  return <HomeDock offset={useSharedValue(0)} onAccessoryLayout={ignoreHeight} />;
}
