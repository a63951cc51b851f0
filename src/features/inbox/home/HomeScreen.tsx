import { Stack } from 'expo-router';
import { View } from 'react-native';
import { HomeNoticeOverlay, MinimizedCallSlot } from '@/features/call';
import { nativeWorkspacePresentation } from '@/features/sections';
import { useTokens } from '@/ui';
import { SplashHold } from '@/ui/splash';
import { useVizezState } from '@/workspace';
import { HomeSearchButton } from '../search-bar/HomeSearchButton';
import { useSearchBarPlace } from '../search-bar/SearchPill';
import { HomeSkeleton } from './HomeSkeleton';
import { HomeUnreadable, useUnreadableAccount } from './HomeUnreadable';
import { NativeHome } from './NativeHome';

const options = { title: 'Home', headerShown: false };

export function HomeScreen() {
  const presentation = useVizezState((vizez) => nativeWorkspacePresentation(vizez, 'home'));
  return (
    <>
      <Stack.Screen options={options} />
      {presentation === 'loading' ? <HomeLoading /> : <NativeHome />}
    </>
  );
}

/** Until the device has said what it has saved, or a shared account has been read. */
function HomeLoading() {
  const { colors, space } = useTokens();
  const bar = useSearchBarPlace();
  const failure = useUnreadableAccount();
  return (
    <View style={{ flex: 1, paddingTop: bar.top, backgroundColor: colors.groupedBackground }}>
      <HomeSearchButton />
      <MinimizedCallSlot />
      {failure ? (
        <HomeUnreadable failure={failure} />
      ) : (
        <View style={{ flex: 1 }}>
          <SplashHold />
          <View style={{ marginTop: space.sm }}>
            <HomeSkeleton />
          </View>
          <HomeNoticeOverlay top={0} />
        </View>
      )}
    </View>
  );
}
