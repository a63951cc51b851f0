import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MinimizedCallSlot, WorkspaceNoticeSlot } from '@/features/call';
import { useReadableWidth, useTokens } from '@/ui';
import { useWorkspaceSelector } from '@/workspace';

/** A screen's content beneath the workspace's notice and the banner of a call that goes on. */
export function NativeContentInset({ children }: PropsWithChildren) {
  const maxWidth = useReadableWidth();
  return (
    <View style={{ flex: 1 }}>
      <InsetNotice maxWidth={maxWidth} />
      <MinimizedCallSlot />
      {children}
    </View>
  );
}

/** The same for the contacts, which have no header to keep them clear of the status bar. */
export function ContactsFrame({ children }: PropsWithChildren) {
  const { colors } = useTokens();
  const { top } = useSafeAreaInsets();
  return (
    <View style={{ flex: 1, paddingTop: top, backgroundColor: colors.groupedBackground }}>
      <MinimizedCallSlot />
      <InsetNotice />
      {children}
    </View>
  );
}

function InsetNotice({ maxWidth }: { maxWidth?: number }) {
  const { space } = useTokens();
  const visible = useWorkspaceSelector((workspace) => workspace.noticeVisible);
  if (!visible) return null;
  return (
    <View
      style={{
        width: '100%',
        maxWidth,
        alignSelf: 'center',
        paddingHorizontal: space.lg,
        paddingVertical: space.sm,
      }}
    >
      <WorkspaceNoticeSlot />
    </View>
  );
}
