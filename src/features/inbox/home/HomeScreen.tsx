import { Stack } from 'expo-router';
import { View } from 'react-native';
import { HomeNoticeOverlay, MinimizedCallSlot } from '@/features/call';
import { useTokens } from '@/ui';
import { SplashHold } from '@/ui/splash';
import { useVizezState } from '@/workspace';
import { HomeSearchButton } from '../search-bar/HomeSearchButton';
import { useSearchBarPlace } from '../search-bar/SearchPill';
import { HomeSkeleton } from './HomeSkeleton';
import { NativeHome } from './NativeHome';

const options = { title: 'Home', headerShown: false };

export function HomeScreen() {
  const loading = useVizezState((vizez) => vizez.hydrationState === 'loading');
  return (
    <>
      <Stack.Screen options={options} />
      {loading ? <HomeLoading /> : <NativeHome />}
    </>
  );
}

/** Until the device has said what it has saved. */
function HomeLoading() {
  const { colors, space } = useTokens();
  const bar = useSearchBarPlace();
  return (
    <View style={{ flex: 1, paddingTop: bar.top, backgroundColor: colors.groupedBackground }}>
      <SplashHold />
      <HomeSearchButton />
      <MinimizedCallSlot />
      <View style={{ marginTop: space.sm }}>
        <HomeSkeleton />
      </View>
      <HomeNoticeOverlay top={bar.bottom} />
    </View>
  );
}
