import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { useWindowDimensions, View, type Role } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SegmentedSurface } from '../rows';
import { useTokens } from '../theme';
import { ModalBottomSheet } from './ModalBottomSheet';
import { SheetScroller } from './SheetScroller';
import { useSheetExit, type SheetHandle } from './useSheetExit';
import { sheetHandleHeight } from './useSheetMotion';

const widest = 640;

export type MaterialSheetProps = {
  shown: boolean;
  /** The owner dismissed the sheet. */
  onClose: () => void;
  role: Role;
  label: string;
  /** Animates changes of the content's height. */
  animateSize?: boolean;
  /** Notices that come while it is open show above it. Else they wait until it has gone. */
  hostsNotices?: boolean;
  /** The sheet has left the screen. */
  onHidden?: () => void;
  /** Takes the system's back, which else dismisses the sheet. */
  onBack?: () => void;
  /** Stays in view above a body that scrolls. */
  header?: ReactNode;
  /** Stays in view beneath it. */
  footer?: ReactNode;
  /** In a sheet of several pages, names the one shown: each begins scrolled to its top. */
  page?: string;
  children?: ReactNode;
};

/** A bottom sheet that stays on screen until it has hidden itself. */
export function MaterialSheet({
  shown,
  onClose,
  onHidden,
  onBack,
  animateSize,
  hostsNotices,
  ...content
}: MaterialSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const mounted = useSheetExit(shown, sheet);
  useOnceHidden(mounted, onHidden);
  if (!mounted) return null;
  return (
    <ModalBottomSheet
      ref={sheet}
      onDismiss={onClose}
      onBack={onBack}
      animateSize={animateSize}
      hostsNotices={hostsNotices}
    >
      <SheetLayout {...content} />
    </ModalBottomSheet>
  );
}

function useOnceHidden(mounted: boolean, onHidden?: () => void): void {
  const hidden = useEffectEvent(() => onHidden?.());
  const wasMounted = useRef(mounted);
  useEffect(() => {
    if (wasMounted.current && !mounted) hidden();
    wasMounted.current = mounted;
  }, [mounted]);
}

type SheetLayoutProps = Pick<
  MaterialSheetProps,
  'role' | 'label' | 'header' | 'footer' | 'page' | 'children'
>;

export function SheetLayout({ header, footer, page, ...content }: SheetLayoutProps) {
  const { space } = useTokens();
  const { width, height } = useWindowDimensions();
  const { top, bottom, left, right } = useSafeAreaInsets();
  const tallest = (height - top) * 0.95 - sheetHandleHeight;
  const docked = footer != null;
  return (
    <View
      style={[
        {
          width: Math.min(width - left - right, widest),
          paddingBottom: bottom,
          // Makes room for a keyboard.
          flexShrink: 1,
        },
        docked ? { height: tallest } : { maxHeight: tallest },
      ]}
    >
      {header && <View style={{ paddingHorizontal: space.lg }}>{header}</View>}
      <SheetScroller key={page} style={docked && { flexGrow: 1 }}>
        <SheetContent {...content} docked={docked} />
      </SheetScroller>
      {docked && (
        <View
          style={{
            paddingHorizontal: space.lg,
            paddingTop: space.md,
            paddingBottom: space.lg,
          }}
        >
          {footer}
        </View>
      )}
    </View>
  );
}

export function SheetContent({
  role,
  label,
  docked,
  children,
}: Pick<SheetLayoutProps, 'role' | 'label' | 'children'> & { docked: boolean }) {
  const { material, space } = useTokens();
  return (
    <SegmentedSurface value={material.surfaceContainerHigh}>
      <View
        role={role}
        aria-label={label}
        style={{ paddingHorizontal: space.lg, paddingBottom: docked ? 0 : space.lg }}
      >
        {children}
      </View>
    </SegmentedSurface>
  );
}
