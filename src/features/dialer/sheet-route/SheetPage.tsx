/*
 * Lays out a scrolling form, and lets a `SheetFooter` anywhere among its children move beneath the
 * scroll view. The page hands its state setter down through context; the footer calls it with its
 * own children and draws nothing in place. Where the page doesn't dock, the context is undefined
 * and the footer stays where it is.
 */
import {
  createContext,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
  type ReactNode,
} from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AboveKeyboard } from '@/platform/keyboard';
import { Foot, T, useReducedMotion, useTheme, useTokens } from '@/ui';
import { useWorkspaceSelector } from '@/workspace';

const FooterDock = createContext<((footer: ReactNode) => void) | undefined>(undefined);

type SheetPageProps = {
  /** For a sheet without a header of its own. */
  title?: string;
  /** Whether a `SheetFooter` stays in view beneath the form. */
  docks: boolean;
  children?: ReactNode;
};

/** A form that scrolls, with the workspace's form error at its end. */
export function SheetPage({ title, docks, children }: SheetPageProps) {
  const { s } = useTheme();
  const { colors, space } = useTokens();
  const paddingBottom = useSafeAreaInsets().bottom + space.lg;
  const formError = useWorkspaceSelector((workspace) => workspace.formError);
  const [footer, setFooter] = useState<ReactNode>(null);
  const scroll = useRef<ScrollView>(null);
  const animated = !useReducedMotion();
  // The error stands at the form's end, which may be out of view, so a new one is scrolled to. An
  // unchanged error doesn't scroll again.
  useEffect(() => {
    if (formError) scroll.current?.scrollToEnd({ animated });
  }, [animated, formError]);
  return (
    <AboveKeyboard style={{ flex: 1 }}>
      <ScrollView
        ref={scroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ padding: space.lg, paddingBottom, gap: space.lg }}
      >
        {title && (
          <>
            <View aria-hidden style={s.sheetHandle} />
            <T variant="titleLarge" role="heading">
              {title}
            </T>
          </>
        )}
        <FooterDock value={docks ? setFooter : undefined}>{children}</FooterDock>
        {formError && (
          <T role="alert" variant="bodyMedium" color="destructive">
            {formError}
          </T>
        )}
      </ScrollView>
      {footer && (
        <View
          style={{
            padding: space.lg,
            paddingBottom,
            borderTopWidth: StyleSheet.hairlineWidth,
            borderTopColor: colors.separator,
          }}
        >
          <Foot />
          {footer}
        </View>
      )}
    </AboveKeyboard>
  );
}

/** Goes into the page's docked footer where there is one, and else stays in its place. */
export function SheetFooter({ children }: { children?: ReactNode }) {
  const dock = useContext(FooterDock);
  // A layout effect docks the footer before the screen is painted, so no frame goes without it.
  // The cleanup empties the dock when the footer unmounts. There is room for one footer: a second
  // on the same page would replace the first.
  useLayoutEffect(() => {
    dock?.(children);
    return () => dock?.(null);
  }, [children, dock]);
  return dock ? null : children;
}
