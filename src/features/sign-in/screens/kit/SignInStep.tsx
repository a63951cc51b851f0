/*
 * Lays out one sign-in step: a back button on top, a scrolling page with heading and fields, and
 * the step's main action. The action sits below the scroll view, or at the end of the fields when
 * the keyboard crowds the page. A layout callback records where the fields begin, and a scroll to
 * that point brings them into sight when an error or the keyboard appears.
 */
import { useCallback, useEffect, useRef, type ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AboveKeyboard, useKeyboardShown } from '@/platform/keyboard';
import { useKeyboardCrowds } from '@/platform/keyboardCrowds';
import { GlassIconButton, T, useTokens, type ColorRole } from '@/ui';
import { SystemCallRecovery } from '../SystemCallRecovery';

/**
 * The width without margins. The bar with the action allows 480 + 2 * 24 = 528 and pads 24 on each
 * side, so the button lines up with the column above.
 */
const contentWidth = 480;
const sideMargin = 24;

export const signInStepPage = (platform: string): ColorRole =>
  platform === 'ios' ? 'groupedBackground' : 'background';

export type SignInStepProps = {
  title: string;
  summary: string;
  onBack: () => void;
  backDisabled?: boolean;
  /** What went wrong, as the children tell it. */
  error?: string | null;
  /** The step's main button, in sight above the keyboard wherever there is room for it. */
  action: ReactNode;
  children?: ReactNode;
};

/** The page of one sign-in step. */
export function SignInStep({
  title,
  summary,
  onBack,
  backDisabled = false,
  error,
  action,
  children,
}: SignInStepProps) {
  const { colors, platform, space } = useTokens();
  const insets = useSafeAreaInsets();
  const keyboardShown = useKeyboardShown();
  // The action is rendered in one of two places. Moving between them mounts it anew, so state held
  // inside it would be lost.
  const crowded = useKeyboardCrowds();
  const page = useRef<ScrollView>(null);
  // Measured from the top of the column, which leaves out the scroll content's own top padding.
  // Scrolling here therefore keeps that padding visible above the fields. A ref is enough, as no
  // rendering depends on it.
  const childrenTop = useRef(0);
  // Where a keyboard leaves no room for the whole page, the heading makes way for what is typed and
  // for the error. A field that takes the focus would cut an animation short.
  const keepEntryInSight = useCallback(() => {
    // Without an error or a keyboard the page stays where the person left it.
    if (error || keyboardShown) page.current?.scrollTo({ y: childrenTop.current, animated: false });
  }, [error, keyboardShown]);
  // The callback changes with the error and the keyboard, which runs this again. The scroll view's
  // onLayout calls it as well, since the visible height can change after the effect has run.
  useEffect(keepEntryInSight, [keepEntryInSight]);
  return (
    <AboveKeyboard
      style={{
        flex: 1,
        paddingLeft: insets.left,
        paddingRight: insets.right,
        backgroundColor: colors[signInStepPage(platform)],
      }}
    >
      <View
        style={{
          alignItems: 'flex-start',
          paddingTop: insets.top + space.xs,
          paddingHorizontal: space.sm,
        }}
      >
        <GlassIconButton
          navigation
          glyph="arrow_back"
          label="Back"
          disabled={backDisabled}
          onPress={onBack}
        />
      </View>
      <ScrollView
        ref={page}
        onLayout={keepEntryInSight}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        contentContainerStyle={{
          paddingHorizontal: sideMargin,
          paddingTop: space.xl,
          paddingBottom: space.xxl,
        }}
      >
        <View style={{ width: '100%', maxWidth: contentWidth, alignSelf: 'center' }}>
          <View style={{ gap: space.sm, marginBottom: space.xxxl }}>
            <T variant="headlineMedium" emphasized role="heading">
              {title}
            </T>
            <T variant="bodyMedium" color="labelSecondary">
              {summary}
            </T>
          </View>
          <View
            onLayout={({ nativeEvent }) => {
              childrenTop.current = nativeEvent.layout.y;
            }}
            style={{ gap: space.lg }}
          >
            {children}
            {crowded && action}
          </View>
        </View>
        <SystemCallRecovery />
      </ScrollView>
      {!crowded && (
        <View
          style={{
            width: '100%',
            maxWidth: contentWidth + 2 * sideMargin,
            alignSelf: 'center',
            paddingHorizontal: sideMargin,
            paddingTop: space.sm,
            paddingBottom: keyboardShown ? space.md : Math.max(insets.bottom, space.lg) + space.sm,
          }}
        >
          {action}
        </View>
      )}
    </AboveKeyboard>
  );
}
