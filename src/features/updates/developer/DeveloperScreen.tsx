/*
 * Lays out the developer tools as one scrolling column: a heading, a close button, then the
 * entries of a table. The screen holds no state; the host decides whether it is open and passes in
 * `close`, and the sections get no props.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AboveKeyboard } from '@/platform/keyboard';
import { Button, T, useReadableWidth, useTokens } from '@/ui';
import { BuildInfo } from './BuildInfo';
import { CrashTools } from './CrashTools';
import { QaSignIn } from './QaSignIn';
import { ReleaseTools } from './ReleaseTools';

/**
 * The order here is the order on screen. `id` is the React key, so it must be unique, and a new
 * entry's component must work without props.
 */
const sections = [
  { id: 'build', title: 'Build and diagnostics', Content: BuildInfo },
  { id: 'qa-signin', title: 'QA sign-in', Content: QaSignIn },
  { id: 'release', title: 'Release preview', Content: ReleaseTools },
  { id: 'crash', title: 'Test crashes', Content: CrashTools },
];

export function DeveloperScreen({ close }: { close: () => void }) {
  const { colors, space } = useTokens();
  // The top inset pads the outer view, so content never scrolls into it. The bottom inset is added
  // to the scroll content, so the last section can be scrolled clear of it.
  const { top, bottom } = useSafeAreaInsets();
  // Caps the column, which fills a narrow window and stands centred in a wide one.
  const maxWidth = useReadableWidth();
  return (
    <AboveKeyboard style={{ flex: 1, paddingTop: top, backgroundColor: colors.background }}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{
          width: '100%',
          maxWidth,
          alignSelf: 'center',
          padding: space.xl,
          paddingBottom: space.xl + bottom,
          gap: space.xxl,
        }}
      >
        <View style={{ alignItems: 'flex-start' }}>
          <T variant="headlineMedium" role="heading">
            Developer tools
          </T>
          {/* Its label, not its padding, is in line with the heading. */}
          <View style={{ marginStart: -space.lg }}>
            <Button quiet label="Close developer tools" onPress={close} />
          </View>
        </View>
        {sections.map(({ id, title, Content }) => (
          <View key={id} style={{ gap: space.sm }}>
            <T variant="titleLarge" role="heading">
              {title}
            </T>
            <Content />
          </View>
        ))}
      </ScrollView>
    </AboveKeyboard>
  );
}
