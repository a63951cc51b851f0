/*
 * Lays out the kit's pages: a scrolling column whose title serves both as the screen's title and
 * as the heading, with captioned groups of components below it. A route wraps its content in one
 * `KitPage` and puts an `Example` around each group. Spacing comes from the theme's tokens, so
 * both need the theme provider above them.
 */
import { Stack } from 'expo-router';
import type { ReactNode } from 'react';
import { ScrollView, View, type StyleProp, type ViewStyle } from 'react-native';
import { T, useTokens } from '@/ui';

/** One group of components, from top to bottom. */
export function KitPage({ title, children }: { title: string; children: ReactNode }) {
  const { colors, space } = useTokens();
  return (
    <ScrollView
      testID="kit-page"
      tabIndex={0}
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={{ padding: space.lg, paddingBottom: space.xxxl, gap: space.xxl }}
    >
      <Stack.Screen options={{ title }} />
      <T variant="headlineMedium" role="heading">
        {title}
      </T>
      {children}
    </ScrollView>
  );
}

/** A component in one or several of its states, named above them. */
export function Example({
  title,
  style,
  children,
}: {
  title: string;
  /**
   * Stands after the row's own style, so what it sets wins: `column` turns the wrapping row into a
   * stretched column.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}) {
  const { space } = useTokens();
  return (
    <View style={{ gap: space.sm }}>
      <T variant="labelMedium" color="labelSecondary">
        {title}
      </T>
      <View
        style={[
          { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.md },
          style,
        ]}
      >
        {children}
      </View>
    </View>
  );
}
