import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, type DerivedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Avatar, avatarSize, useFontScale, useTokens } from '@/ui';
import { useVizezState } from '@/workspace';

export function useSearchBarHeight(): number {
  return Math.max(56, Math.round(24 * useFontScale() + 32));
}

/** Where the pill begins and ends, from the top of the screen. */
export function useSearchBarPlace(): { top: number; bottom: number } {
  const top = useSafeAreaInsets().top + useTokens().space.xs;
  return { top, bottom: top + useSearchBarHeight() };
}

/** Home's button and the search's field are both drawn in it, so that one seems to become the other. */
export function SearchPill({ children }: PropsWithChildren) {
  const { material, radius, space } = useTokens();
  return (
    <View
      style={{
        height: useSearchBarHeight(),
        flexDirection: 'row',
        alignItems: 'center',
        marginHorizontal: space.lg,
        borderRadius: radius.capsule,
        overflow: 'hidden',
        backgroundColor: material.surfaceContainerHigh,
      }}
    >
      {children}
    </View>
  );
}

/** A colour that covers its parent, as far as `share` says. */
export function Wash({ color, share }: { color: string; share: DerivedValue<number> }) {
  const fade = useAnimatedStyle(() => ({ opacity: share.value }));
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, { backgroundColor: color, pointerEvents: 'none' }, fade]}
    />
  );
}

export function OwnerAvatar() {
  return <Avatar name={useVizezState(({ account }) => account.name)} size={avatarSize.toolbar} />;
}
