/*
 * Lays a modal with a scrolling, centred column over the screen, as the base for both UpdateCard
 * and RequiredChannelUpdate. It has no way to close itself, so whoever mounts it decides when it
 * goes.
 */
import type { ReactNode } from 'react';
import { ScrollView, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Modal } from '@/platform/modal';
import { useTokens } from '@/ui';

/**
 * `ground` may be see-through or solid. `column` is applied last, so it can override the width,
 * the limit of 440 and the gap.
 */
type Props = { label: string; ground: string; column?: ViewStyle; children: ReactNode };

/** A centred column over the whole app, which stays as it is beneath. Back doesn't close it. */
export function BlockingLayer({ label, ground, column, children }: Props) {
  const { space } = useTokens();
  // The modal reaches under the system bars, so the insets come back as padding to keep the column
  // clear of them.
  const { top, bottom, left, right } = useSafeAreaInsets();
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={label}
      onRequestClose={() => {}}
    >
      <View
        style={{
          flex: 1,
          backgroundColor: ground,
          paddingTop: top,
          paddingBottom: bottom,
          paddingLeft: left,
          paddingRight: right,
        }}
      >
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{
            flexGrow: 1,
            justifyContent: 'center',
            alignItems: 'center',
            padding: space.xxl,
          }}
        >
          <View style={[{ width: '100%', maxWidth: 440, gap: space.lg }, column]}>{children}</View>
        </ScrollView>
      </View>
    </Modal>
  );
}
