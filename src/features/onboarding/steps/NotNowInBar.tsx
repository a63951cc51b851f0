/*
 * Draws nothing where it stands, but sets a "Not now" button on the right of the navigation
 * header. The button is set when the component mounts and removed when it unmounts, so a screen
 * controls it by rendering the component or not.
 */
import { useNavigation } from 'expo-router';
import { useLayoutEffect } from 'react';
import { Pressable } from '@/platform/pressable';
import { T, useTokens } from '@/ui';

/** Puts a way out into the header for as long as it is drawn. */
export function NotNowInBar({ onPress }: { onPress: () => void }) {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    // A new `onPress` removes the button and sets it again, so callers do well to pass a stable
    // function.
    navigation.setOptions({ headerRight: () => <NotNow onPress={onPress} /> });
    return () => navigation.setOptions({ headerRight: undefined });
  }, [navigation, onPress]);
  return null;
}

function NotNow({ onPress }: { onPress: () => void }) {
  const { ripple, space, touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label="Not now"
      onPress={onPress}
      android_ripple={{ color: ripple, borderless: true }}
      style={{ minHeight: touchTarget, justifyContent: 'center', paddingHorizontal: space.lg }}
    >
      <T variant="labelLarge" color="tintText">
        Not now
      </T>
    </Pressable>
  );
}
