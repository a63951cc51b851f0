import type { ReactNode } from 'react';
import { View } from 'react-native';
import { T } from '../text';
import { useTokens } from '../theme';

/** Stands where a screen is still to be built; its children lead on to others. */
export function ScreenPlaceholder({ name, children }: { name: string; children?: ReactNode }) {
  const { space } = useTokens();
  return (
    <View
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        gap: space.md,
        padding: space.xxl,
      }}
    >
      <T variant="title2" role="heading">
        {name}
      </T>
      {children}
    </View>
  );
}
