// No screen places the sign-in on one page: it is asked step by step.

import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dragClosesKeyboard } from '@/platform/dragClosesKeyboard';
import { AboveKeyboard } from '@/platform/keyboard';
import { useTokens } from '@/ui';

/** The frame of a sign-in on one page: one column in the middle. */
export function SignInScreen({ children }: { children: ReactNode }) {
  const { colors, space } = useTokens();
  const { top, bottom, left, right } = useSafeAreaInsets();
  return (
    <AboveKeyboard
      style={{
        flex: 1,
        paddingTop: top,
        paddingBottom: bottom,
        paddingLeft: left,
        paddingRight: right,
        backgroundColor: colors.groupedBackground,
      }}
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        {...dragClosesKeyboard}
        contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: space.xxl }}
      >
        <View style={{ width: '100%', maxWidth: 400, alignSelf: 'center', gap: space.xl }}>
          {children}
        </View>
      </ScrollView>
    </AboveKeyboard>
  );
}
