import { useState, type ReactNode } from 'react';
import { View, type ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFocusedKeyboard } from '@/platform/focusedKeyboard';
import { useKeyboardShown } from '@/platform/keyboard';
import { KeyboardAwareScrollView } from '@/platform/keyboardViews';
import { WorkspaceNoticeSlot } from '@/features/call';
import { CoveredFoot, useTokens } from '@/ui';
import { Heading, type HeadingProps } from './Heading';
import { ScaffoldBar, type BarContent } from './ScaffoldBar';
import { useContentBeneath } from './useContentBeneath';
import { useScaffoldColumn } from './useScaffoldColumn';
import { dragClosesKeyboard } from '@/platform/dragClosesKeyboard';

export type OnboardingScaffoldProps = HeadingProps & BarContent & { children?: ReactNode };

/** A page of a setup: a heading and its content, which scroll, and the actions at the foot. */
export function OnboardingScaffold({
  primary,
  secondary,
  accessory,
  children,
  ...heading
}: OnboardingScaffoldProps) {
  const { colors, space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const column = useScaffoldColumn();
  const keyboardShown = useKeyboardShown();
  // Kept while the keyboard hides the bar, so that the content doesn't jump.
  const [barHeight, setBarHeight] = useState(0);
  const { beneath, listeners } = useContentBeneath(space.xxl);
  const hasBar = Boolean(primary || secondary || accessory);
  const barShown = hasBar && !keyboardShown;
  return (
    <View style={{ flex: 1, backgroundColor: colors.groupedBackground }}>
      <OnboardingScrollView
        {...listeners}
        keyboardShouldPersistTaps="handled"
        {...dragClosesKeyboard}
        scrollEventThrottle={32}
        style={{ flex: 1 }}
      >
        {/* Padded here: a browser doesn't report a change of the scroller's own padding. */}
        <View
          style={{
            ...column,
            gap: space.xl,
            paddingTop: 8,
            paddingBottom: (hasBar ? barHeight : bottom) + space.xxl,
          }}
        >
          <Heading {...heading} />
          <CoveredFoot value={barShown ? barHeight : 0}>
            <WorkspaceNoticeSlot />
            {children}
          </CoveredFoot>
        </View>
      </OnboardingScrollView>
      {barShown && (
        <ScaffoldBar
          primary={primary}
          secondary={secondary}
          accessory={accessory}
          raised={beneath}
          onHeight={setBarHeight}
        />
      )}
    </View>
  );
}

/** Keeps the field that is typed in above the keyboard. */
function OnboardingScrollView(scroller: ScrollViewProps) {
  const { space } = useTokens();
  useFocusedKeyboard();
  return <KeyboardAwareScrollView bottomOffset={space.lg} {...scroller} />;
}
