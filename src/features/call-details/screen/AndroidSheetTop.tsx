/*
 * Forms the top of the details sheet: a handle that closes it and a one-line title. The parent
 * owns the scroll state and passes it in as `scrolled`, which merely switches colours here.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { T, useReadableWidth, useTokens } from '@/ui';
import { useCloseCallDetails } from '../presence/callDetailsNavigation';

/** It sets itself off from the content once that has `scrolled` beneath it. */
export function AndroidSheetTop({ title, scrolled }: { title: string; scrolled: boolean }) {
  const { colors, material, space } = useTokens();
  // Called through arrow functions below because `close` also accepts a function, as `CallAgain`
  // uses it. Handed over directly, it would receive the event as its argument.
  const close = useCloseCallDetails();
  const raised = {
    backgroundColor: material.surfaceContainer,
    borderBottomColor: material.outlineVariant,
  };
  // The border keeps its hairline width throughout and goes from transparent to coloured, so the
  // content doesn't shift when scrolling begins.
  return (
    <View collapsable={false} style={[styles.top, scrolled && raised]}>
      <Pressable
        role="button"
        aria-label="Drag handle"
        accessibilityHint="Closes the call details."
        accessibilityActions={[{ name: 'activate' }]}
        onAccessibilityAction={() => close()}
        // A keyboard's Enter comes as a press.
        onPress={() => close()}
        style={styles.handle}
      >
        <View style={[styles.bar, { backgroundColor: colors.labelSecondary }]} />
      </Pressable>
      <T
        variant="titleLarge"
        role="heading"
        numberOfLines={1}
        style={{
          width: '100%',
          maxWidth: useReadableWidth(),
          paddingHorizontal: space.xl,
          paddingTop: space.xs,
          paddingBottom: space.md,
        }}
      >
        {title}
      </T>
    </View>
  );
}

/**
 * The handle's 48 by 22 area is what takes the press; the bar drawn inside it is just 32 by 4.
 */
const styles = StyleSheet.create({
  top: {
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'transparent',
  },
  handle: { width: 48, height: 22, alignItems: 'center', justifyContent: 'center' },
  bar: { width: 32, height: 4, borderRadius: 2, opacity: 0.4 },
});
